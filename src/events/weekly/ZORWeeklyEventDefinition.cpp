#include "events/weekly/ZORWeeklyEventDefinition.h"

#include "engine/assets/DefinitionType.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZOREventMapTheme)
ENGINE_DEFINITION(ZORWeeklyEventResources)

const std::shared_ptr<engine::Sprite>& ZORWeeklyEventResources::GetBadgeSpriteForStatus(
    ZORWeeklyEventBadgeStatus status) const {
  return grayscaleBadge && status < ZORWeeklyEventBadgeStatus::ThirdBadge ? grayscaleBadge : badge;
}

engine::Color WeeklyEventsSagaMapBadgeConfig::GetBadgeColor(bool isLocked) const {
  const BadgeRecolorMode mode = isLocked ? BadgeRecolorMode::RecolorLocked : BadgeRecolorMode::RecolorUnlocked;
  return badgeRecolorMode == mode || badgeRecolorMode == BadgeRecolorMode::RecolorBoth ? badgeColor
                                                                                       : engine::Color::White;
}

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

void ZORWeeklyEventDefinition::Fields(engine::FieldVisitor& fields) {
  fields("locationName", locationName);
  fields.Needs("mapTheme", mapTheme);
  fields.Needs("eventResources", eventResources);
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

}  // namespace ZOR
