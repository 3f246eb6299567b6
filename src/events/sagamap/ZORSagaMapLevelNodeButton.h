#pragma once

#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"

namespace ZOR {

// A plain level, or a challenge, of any map: its number, or a lock as long as it is ahead. Templates add what else
// marks a kind of level.
class ZORSagaMapLevelNodeButton : public ZOREventsHubSagaMapNodeButtonBase {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void UpdateVisualState(NodeState state) override;
  void UpdateLevelNumberText(int32_t level) override;

  // Set in the template. All but the base may be missing.
  engine::Ref<engine::Label> levelNumberText;
  engine::Ref<engine::SpriteRenderer> outlineSprite;
  engine::Ref<engine::SpriteRenderer> shadowSprite;
  engine::Ref<engine::SpriteRenderer> baseSprite;
  engine::Ref<engine::SpriteRenderer> ringSprite;  // round the level to play next
  engine::Ref<engine::SpriteRenderer> centerSprite;
  engine::Ref<engine::SpriteRenderer> achievedMarker;
};

}  // namespace ZOR
