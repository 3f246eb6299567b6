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

// A part of the screen that has one look for an open goal and another for a done one: a goal's card, or its mark in the
// strip above the cards. When the goal is done, the new look fades in and the check mark pulses once.
class ZORGoalCell final : public engine::Component {
 public:
  bool isDone() const { return _isDone; }
  // Shows the new state at once. Does nothing when the cell has this state already or is fading to it.
  void SetDone(bool isDone);
  void FadeTo(bool isDone, float seconds, ZORTweenerBaseTweenEasing easing = ZORTweenerBaseTweenEasing::IOSEaseInOut);
  // The first callback runs when the check mark is largest, the second when the animation has ended.
  void AnimateCompletion(const engine::Callback<>& onPulse, const engine::Callback<>& onCompleted);
  // Lets only the check mark pulse, after a delay in seconds.
  void PulseAfter(float delay, const engine::Callback<>& onPulse = nullptr,
                  const engine::Callback<>& onCompleted = nullptr);
  // Jumps to the end of the animation, without calling the callbacks.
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
