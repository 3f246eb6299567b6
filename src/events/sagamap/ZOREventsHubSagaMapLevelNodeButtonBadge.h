#pragma once

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

namespace ZOR {

// The button of a level that brings a badge. The button shows the badge, behind a lock until the badge is won.
class ZOREventsHubSagaMapLevelNodeButtonBadge final : public ZOREventsHubSagaMapNodeButtonBase {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void UpdateVisualState(NodeState state) override;

 private:
  engine::Ref<engine::SpriteRenderer> outlineSprite;
  engine::Ref<engine::SpriteRenderer> shadowSprite;
  engine::Ref<engine::SpriteRenderer> baseSprite;
  engine::Ref<engine::SpriteRenderer> achievedMarker;  // the border of the badge, visible even before the badge is won
  engine::Ref<engine::SpriteRenderer> lockedBadgeSprite;
};

}  // namespace ZOR
