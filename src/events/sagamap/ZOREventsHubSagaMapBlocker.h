#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "tween/ZORRunningTweens.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class ClipPlayer;
class Label;
class SpriteRenderer;
}  // namespace engine

namespace ZOR {

class ZOREventsHubSagaMapConfigData;
class ZOREventsHubSagaMapLevelNode;

// A barrier that closes the road for a while. The barrier shows how long the player has to wait, and then breaks apart.
class ZOREventsHubSagaMapBlocker final : public engine::Component {
 public:
  using Node = engine::Ref<ZOREventsHubSagaMapLevelNode>;

  // The barrier stays hidden until OnSegmentUpdated gives it a place on the map.
  void ConfigureBlocker(const engine::Callback<>& onTimerReachedZero);
  void UpdateBlockerFromConfig(const ZOREventsHubSagaMapConfigData& config);
  // Called when the tiles of the map have changed. blockedNode is the node of the barrier's level, or missing when that
  // level is out of view.
  void OnSegmentUpdated(const Node& blockedNode);

  void SetUnblockTime(engine::DateTime time);
  void CancelUnblockTimer();
  // Called in each frame, even while the barrier is out of view.
  void UpdateTimer();

  void PlayUnblockAnimation(const engine::Callback<>& onCompleted);
  void PlayBlockAnimation();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ResetBlocker();

  // Set in the template. blockerAnimation may be missing.
  engine::Ref<engine::Label> timerText;
  engine::Ref<engine::SceneObject> timerObjectContainer;
  engine::Ref<engine::ClipPlayer> blockerAnimation;  // shows how the barrier breaks
  std::vector<engine::Ref<engine::SpriteRenderer>> blockerSprites;
  ZORTweenerBaseTweenEasing blockAnimationEasing = ZORTweenerBaseTweenEasing::Linear;
  float blockAnimationDuration = 0.5f;

  glm::vec3 blockerScale{1.0f};  // the barrier's full size, set in the template

  engine::Callback<> onBlockerTimerReachedZero;
  engine::DateTime unblockTime;
  int32_t shownSeconds = -1;
  std::string timerString;  // a field, so that its memory is used again
  ZORRunningTweens running;
};

}  // namespace ZOR
