#include "events/weekly/ZORWeeklyEventDefinition.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZORSagaMapLook.h"

namespace ZOR {

ENGINE_DEFINITION(ZOREventMapTheme)
ENGINE_DEFINITION(ZORWeeklyEventResources)
ENGINE_DEFINITION(WeeklyEventsSagaMapBadgeNodeConfig)
ENGINE_DEFINITION(ZORWeeklyEventDefinition)

const std::shared_ptr<engine::Sprite>& ZORWeeklyEventResources::GetBadgeSpriteForStatus(
    ZORWeeklyEventBadgeStatus status) const {
  return grayscaleBadge && status < ZORWeeklyEventBadgeStatus::ThirdBadge ? grayscaleBadge : badge;
}

engine::Color WeeklyEventsSagaMapBadgeConfig::GetBadgeColor(bool isLocked) const {
  const BadgeRecolorMode mode = isLocked ? BadgeRecolorMode::RecolorLocked : BadgeRecolorMode::RecolorUnlocked;
  return badgeRecolorMode == mode || badgeRecolorMode == BadgeRecolorMode::RecolorBoth ? badgeColor
                                                                                       : engine::Color::White;
}

const WeeklyEventsSagaMapBadgeConfig* WeeklyEventsSagaMapBadgeNodeConfig::GetBadgeConfigForBadgeStatus(
    ZORWeeklyEventBadgeStatus status) const {
  const auto found = std::ranges::find(sagaMapBadgeConfigs, status, &WeeklyEventsSagaMapBadgeConfig::badgeStatus);
  return found == sagaMapBadgeConfigs.end() ? nullptr : &*found;
}

// --- The map ---

engine::Ref<ZORSagaMapLook> ZORWeeklyEventDefinition::GetMapLook() const {
  if (!look) look = CreateMapLook();
  return look;
}

std::shared_ptr<ZORSagaMapLook> ZORWeeklyEventDefinition::CreateMapLook() const {
  const ZOREventMapTheme& theme = *mapTheme;
  const ZORWeeklyEventResources& art = *eventResources;
  const auto look = engine::Make<ZORSagaMapLook>();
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
  using enum ZORWeeklyEventBadgeStatus;
  for (const auto status : {FirstBadge, SecondBadge, ThirdBadge, FourthBadge, FifthBadge}) {
    // A badge without its own configuration has the frame of the first badge, the filling of the fifth badge, and no
    // colour.
    static const WeeklyEventsSagaMapBadgeConfig PLAIN;
    const auto find = [this](ZORWeeklyEventBadgeStatus other) {
      return sagaMapBadgeNodeConfig ? sagaMapBadgeNodeConfig->GetBadgeConfigForBadgeStatus(other) : nullptr;
    };
    const auto orPlain = [](const auto* config) -> const auto& {
      return config ? *config : PLAIN;
    };
    const auto* const own = find(status);
    const auto& frame = orPlain(own ? own : find(FirstBadge));
    look->badges.push_back({.badgeSprite = art.GetBadgeSpriteForStatus(status),
                            .badgeFillSprite = orPlain(own ? own : find(FifthBadge)).mapBadgePathFillSprite,
                            .badgeLockedColor = orPlain(own).GetBadgeColor(true),
                            .badgeUnlockedColor = orPlain(own).GetBadgeColor(false),
                            .badgeLockedSprite = frame.mapBadgeLockedSprite,
                            .borderSprite = frame.mapBadgeBorderSprite,
                            .borderColor = orPlain(own).GetBorderColor(),
                            .shadowSprite = frame.mapBadgeBorderShadow});
  }
  return look;
}

// --- Reading files ---

void ZOREventMapTheme::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("mapBackgroundColor", mapBackgroundColor);
  fields("mapPathColor", mapPathColor);
  fields("mapPathFilledColor", mapPathFilledColor);
  fields("StartColor", StartColor);
  fields("mapBackgroundSprite", mapBackgroundSprite);
  fields("nodeBaseColor", nodeBaseColor);
  fields("nodeDarkColor", nodeDarkColor);
  fields("nodeOuterCircleColor", nodeOuterCircleColor);
  fields("nodeOutlineColor", nodeOutlineColor);
  fields("nodeOutlineFilledColor", nodeOutlineFilledColor);
  fields("decorationNodeCenterColor", decorationNodeCenterColor);
  fields("decorationNodeIconLockedColor", decorationNodeIconLockedColor);
  fields("decorationNodeIconUnlockedColor", decorationNodeIconUnlockedColor);
  fields("decorationCardBackColor", decorationCardBackColor);
  fields("decorationCardBackOutlineColor", decorationCardBackOutlineColor);
  fields("subheaderColor", subheaderColor);
  fields("dividerColor", dividerColor);
  fields("progressionColor", progressionColor);
  fields("buttonColor", buttonColor);
}

void ZORWeeklyEventResources::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields.Needs("badge", badge);
  fields("grayscaleBadge", grayscaleBadge);
  fields.Needs("markerSprite", markerSprite);
  fields("decorationRevealed", decorationRevealed);
}

void WeeklyEventsSagaMapBadgeConfig::Fields(engine::FieldVisitor& fields) {
  fields("badgeStatus", badgeStatus);
  fields("mapBadgeBorderSprite", mapBadgeBorderSprite);
  fields("mapBadgePathFillSprite", mapBadgePathFillSprite);
  fields("mapBadgeLockedSprite", mapBadgeLockedSprite);
  fields("mapBadgeBorderShadow", mapBadgeBorderShadow);
  fields("badgeColor", badgeColor);
  fields("badgeRecolorMode", badgeRecolorMode);
  fields("shouldRecolorBorder", shouldRecolorBorder);
}

void WeeklyEventsSagaMapBadgeNodeConfig::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("sagaMapBadgeConfigs", sagaMapBadgeConfigs);
}

void ZORWeeklyEventDefinition::Fields(engine::FieldVisitor& fields) {
  ZORHolidayEventDefinition::Fields(fields);
  fields.Needs("mapTheme", mapTheme);
  fields.Needs("eventResources", eventResources);
  fields("sagaMapBadgeNodeConfig", sagaMapBadgeNodeConfig);
}

}  // namespace ZOR
