#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class CanvasGroup;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORTweenerBase;

// Something that is open or done, with a look for each: a card of the goals screen, its place in the strip above them,
// their likes in the tutorial. Done fades in over the open look, and its check mark pulses once.
class ZORGoalCell final : public engine::Component {
 public:
  bool isDone() const { return _isDone; }
  // Shows the new state at once, without fading. Does nothing when the cell has it already or is fading to it.
  void SetDone(bool isDone);
  void FadeTo(bool isDone, float seconds, ZORTweenerBaseTweenEasing easing = ZORTweenerBaseTweenEasing::IOSEaseInOut);
  // The first callback runs when the check mark is largest, the second when all is still.
  void AnimateCompletion(const engine::Callback<>& onPulse, const engine::Callback<>& onCompleted);
  // Only the check mark, after some seconds.
  void PulseAfter(float delay, const engine::Callback<>& onPulse = nullptr,
                  const engine::Callback<>& onCompleted = nullptr);
  // As if it had arrived. Nobody is called.
  void StopAnimation();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override { StopAnimation(); }

 private:
  void Show();
  void PulseBack(const engine::Callback<>& onPulse, const engine::Callback<>& onCompleted);

  engine::Ref<engine::RectTransform> open;
  engine::Ref<engine::CanvasGroup> done;
  engine::Ref<engine::RectTransform> checkmark;

  bool _isDone = false;
  std::shared_ptr<ZORTweenerBase> fade;
  std::shared_ptr<ZORTweenerBase> pulse;
};

}  // namespace ZOR
