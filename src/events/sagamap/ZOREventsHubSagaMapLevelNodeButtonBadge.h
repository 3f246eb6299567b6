#pragma once

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

namespace ZOR {

// A level that brings a badge. It shows the badge itself, behind a lock until it is won.
class ZOREventsHubSagaMapLevelNodeButtonBadge final : public ZOREventsHubSagaMapNodeButtonBase {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void UpdateVisualState(NodeState state) override;

 private:
  engine::Ref<engine::SpriteRenderer> outlineSprite;
  engine::Ref<engine::SpriteRenderer> shadowSprite;
  engine::Ref<engine::SpriteRenderer> baseSprite;
  engine::Ref<engine::SpriteRenderer> achievedMarker;  // the border, whether it is won or not
  engine::Ref<engine::SpriteRenderer> lockedBadgeSprite;
};

}  // namespace ZOR
