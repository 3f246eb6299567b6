#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/sagamap/ZORSagaMapPropsDefinitions.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

std::string ZOREventsHubSagaMapConfigData::GetShownEvent() const {
  return ZORAnalyticsKeys::EVENT_SAGA_MAP_SHOWN;
}

int32_t ZOREventsHubSagaMapConfigData::GetNextNodeOfType(int32_t level, ZORSagaMapNodeType type,
                                                         bool isInclusive) const {
  int32_t next = -1;
  for (const auto& [special, itsType] : specialNodeLocations) {
    const bool isAhead = isInclusive ? special >= level : special > level;
    if (itsType == type && isAhead && (next < 0 || special < next)) next = special;
  }
  return next;
}

ZORSagaMapNodeType ZOREventsHubSagaMapConfigData::GetNodeType(int32_t level) const {
  const ZORSagaMapNodeType* special = specialNodeLocations.Find(level);
  return special ? *special : ZORSagaMapNodeType::Normal;
}

void ZOREventsHubSagaMapConfigData::PlayMarkerMoveSound(int32_t level) const {
  ZORCoreAudioHooks::Play(IsChallengeLevel(level) ? &ZORCoreAudioHooks::challengeLevelUnlockMovement
                                                  : &ZORCoreAudioHooks::sagaMapUnlockMovement);
}

void ZOREventsHubSagaMapConfigData::PlayUnlockSound(int32_t level) const {
  ZORCoreAudioHooks::Play(IsChallengeLevel(level) ? &ZORCoreAudioHooks::challengeLevelUnlockOpen
                                                  : &ZORCoreAudioHooks::sagaMapUnlockOpen);
}

void MapPathConfigData::Fields(engine::FieldVisitor& fields) {
  fields("pathBaseColor", pathBaseColor);
  fields("pathFillColor", pathFillColor);
}

void ZORSagaMapNodeColors::Fields(engine::FieldVisitor& fields) {
  fields("nodeBaseColor", nodeBaseColor);
  fields("nodeRingColor", nodeRingColor);
  fields("nodeShadowColor", nodeShadowColor);
  fields("nodeLockColor", nodeLockColor);
  fields("nodeOutlineLockedColor", nodeOutlineLockedColor);
  fields("nodeOutlineAchievedColor", nodeOutlineAchievedColor);
  fields("nodeOutlineInProgressColor", nodeOutlineInProgressColor);
}

void ZOREventsHubSagaMapBadgeNodeConfigData::Fields(engine::FieldVisitor& fields) {
  fields("badgeSprite", badgeSprite);
  fields("badgeFillSprite", badgeFillSprite);
  fields("badgeLockedColor", badgeLockedColor);
  fields("badgeUnlockedColor", badgeUnlockedColor);
  fields("badgeLockedSprite", badgeLockedSprite);
  fields("borderSprite", borderSprite);
  fields("borderColor", borderColor);
  fields("shadowSprite", shadowSprite);
}

void SagaMapDecorationNodeConfigData::Fields(engine::FieldVisitor& fields) {
  fields("centerSpriteColor", centerSpriteColor);
  fields("baseColor", baseColor);
  fields("ringColor", ringColor);
  fields("shadowColor", shadowColor);
  fields("lockColor", lockColor);
  fields("outlineLockedColor", outlineLockedColor);
  fields("outlineAchievedColor", outlineAchievedColor);
  fields("outlineInProgressColor", outlineInProgressColor);
  fields("cardFrontSprite", cardFrontSprite);
  fields("nodeInCompleteIconColor", nodeInCompleteIconColor);
  fields("cardBackSprite", cardBackSprite);
  fields("cardBackSpriteColor", cardBackSpriteColor);
  fields("cardBackOutlineColor", cardBackOutlineColor);
}

}  // namespace ZOR
