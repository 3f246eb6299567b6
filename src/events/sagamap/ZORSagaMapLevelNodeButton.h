#pragma once

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

namespace ZOR {

// The button of a normal level or a challenge. Shows the number of the level, or a lock while the level is locked.
class ZORSagaMapLevelNodeButton : public ZOREventsHubSagaMapNodeButtonBase {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void UpdateVisualState(NodeState state) override;
  void UpdateLevelNumberText(int32_t level) override;

  // Set in the template. Only baseSprite must be there.
  engine::Ref<engine::Label> levelNumberText;
  engine::Ref<engine::SpriteRenderer> outlineSprite;
  engine::Ref<engine::SpriteRenderer> shadowSprite;
  engine::Ref<engine::SpriteRenderer> baseSprite;
  engine::Ref<engine::SpriteRenderer> ringSprite;  // round the level to play next
  engine::Ref<engine::SpriteRenderer> centerSprite;
  engine::Ref<engine::SpriteRenderer> achievedMarker;
};

}  // namespace ZOR
