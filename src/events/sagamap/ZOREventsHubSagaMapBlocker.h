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

// The barrier that closes the road for a while. It shows how long the player has to wait, and breaks apart.
class ZOREventsHubSagaMapBlocker final : public engine::Component {
 public:
  using Node = engine::Ref<ZOREventsHubSagaMapLevelNode>;

  // Hidden, until it gets a node.
  void ConfigureBlocker(const engine::Callback<>& onTimerReachedZero);
  void UpdateBlockerFromConfig(const ZOREventsHubSagaMapConfigData& config);
  // The map was laid out anew. The barrier stands before the node that has its level now, if there is one.
  void OnSegmentUpdated(const Node& blockedNode);

  void SetUnblockTime(engine::DateTime time);
  void CancelUnblockTimer();
  // In each frame, also while it is out of view.
  void UpdateTimer();

  void PlayUnblockAnimation(const engine::Callback<>& onCompleted);
  void PlayBlockAnimation();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ResetBlocker();

  // Set in the template. Only the container must be there.
  engine::Ref<engine::Label> timerText;
  engine::Ref<engine::SceneObject> timerObjectContainer;
  engine::Ref<engine::ClipPlayer> blockerAnimation;  // its clip breaks the barrier
  std::vector<engine::Ref<engine::SpriteRenderer>> blockerSprites;
  ZORTweenerBaseTweenEasing blockAnimationEasing = ZORTweenerBaseTweenEasing::Linear;
  float blockAnimationDuration = 0.5f;

  glm::vec3 blockerScale{1.0f};  // that of its template

  engine::Callback<> onBlockerTimerReachedZero;
  engine::DateTime unblockTime;
  int32_t shownSeconds = -1;
  std::string timerString;  // kept, so that its memory is used again
  ZORRunningTweens running;
};

}  // namespace ZOR
