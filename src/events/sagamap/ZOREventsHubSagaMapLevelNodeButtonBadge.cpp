#include "events/sagamap/ZOREventsHubSagaMapLevelNodeButtonBadge.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapLevelNodeButtonBadge)

void ZOREventsHubSagaMapLevelNodeButtonBadge::UpdateVisualState(NodeState state) {
  const auto* look = sagaMapConfigData->GetBadgeNodeConfigIfAny(displayedLevelNumber());
  if (!look) return;
  const bool isWon = state == NodeState::Achieved;
  ShowLock(!isWon, state == NodeState::Unlocked, look->badgeLockedColor);
  lockedBadgeSprite->sprite(look->badgeLockedSprite);
  baseSprite->object()->SetActive(isWon);
  baseSprite->sprite(look->badgeSprite);
  baseSprite->color(look->badgeUnlockedColor);
  outlineSprite->object()->SetActive(isWon);
  outlineSprite->sprite(look->badgeFillSprite);
  outlineSprite->color(look->borderColor);
  achievedMarker->sprite(look->borderSprite);
  achievedMarker->color(look->borderColor);
  shadowSprite->sprite(look->shadowSprite);
}

void ZOREventsHubSagaMapLevelNodeButtonBadge::Fields(engine::FieldVisitor& fields) {
  ZOREventsHubSagaMapNodeButtonBase::Fields(fields);
  fields.Needs("outlineSprite", outlineSprite);
  fields.Needs("shadowSprite", shadowSprite);
  fields.Needs("baseSprite", baseSprite);
  fields.Needs("achievedMarker", achievedMarker);
  fields.Needs("lockedBadgeSprite", lockedBadgeSprite);
}

}  // namespace ZOR
