#include "events/weekly/ZORSagaMapWeeklyEventsConfigData.h"

#include "engine/render/Sprite.h"
#include "events/weekly/ZORWeeklyEventDefinition.h"

namespace ZOR {

void ZORSagaMapWeeklyEventsConfigData::SetWeek(const ZORWeeklyEventDefinition& week,
                                               const std::vector<WeeklyEventsSagaMapBadgeConfig>& badges) {
  const ZOREventMapTheme& theme = *week.mapTheme;
  const ZORWeeklyEventResources& art = *week.eventResources;
  ownLook = engine::Make<ZORSagaMapLook>();
  look = ownLook;
  look->marker = art.markerSprite;
  look->background = theme.mapBackgroundSprite;
  look->cards = art.decorationRevealed;
  look->path = {theme.mapPathColor, theme.mapPathFilledColor};
  look->bars = {.headerColor = theme.mapBackgroundColor,
                .footerColor = theme.mapBackgroundColor,
                .subHeaderColor = theme.subheaderColor,
                .homeButtonColor = theme.buttonColor,
                .progressionBarColor = theme.progressionColor,
                .dividerColor = theme.dividerColor};
  look->levels = {.nodeBaseColor = theme.nodeBaseColor,
                  .nodeRingColor = theme.nodeOuterCircleColor,
                  .nodeShadowColor = theme.nodeDarkColor,
                  .nodeLockColor = theme.nodeDarkColor,
                  .nodeOutlineLockedColor = theme.nodeOutlineColor,
                  .nodeOutlineAchievedColor = theme.nodeOutlineFilledColor,
                  .nodeOutlineInProgressColor = theme.StartColor};
  look->picture = {.centerSpriteColor = theme.decorationNodeCenterColor,
                   .baseColor = theme.nodeBaseColor,
                   .ringColor = theme.nodeOuterCircleColor,
                   .shadowColor = theme.nodeDarkColor,
                   .lockColor = theme.nodeDarkColor,
                   .outlineLockedColor = theme.nodeOutlineColor,
                   .outlineAchievedColor = theme.nodeOutlineFilledColor,
                   .outlineInProgressColor = theme.StartColor,
                   .nodeInCompleteIconColor = theme.decorationNodeIconLockedColor,
                   .cardBackSpriteColor = theme.decorationCardBackColor,
                   .cardBackOutlineColor = theme.decorationCardBackOutlineColor};
  for (const WeeklyEventsSagaMapBadgeConfig& badge : badges) {
    look->badges.push_back({.badgeSprite = art.GetBadgeSpriteForStatus(badge.badgeStatus),
                            .badgeFillSprite = badge.mapBadgePathFillSprite,
                            .badgeLockedColor = badge.GetBadgeColor(true),
                            .badgeUnlockedColor = badge.GetBadgeColor(false),
                            .badgeLockedSprite = badge.mapBadgeLockedSprite,
                            .borderSprite = badge.mapBadgeBorderSprite,
                            .borderColor = badge.GetBorderColor(),
                            .shadowSprite = badge.mapBadgeBorderShadow});
  }
  mapPathConfigData = look->path;
  UpdateSpecialNodeLocations();
}

}  // namespace ZOR
