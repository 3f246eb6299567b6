#include "goals/screens/ZORGoalCell.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {

namespace {

constexpr float FADE_SECONDS = 0.33f;
constexpr float PULSE_SECONDS = 0.16f;
constexpr glm::vec3 USUAL{1.0f};
constexpr glm::vec3 LARGEST{1.5f, 1.5f, 1.0f};

void End(std::shared_ptr<ZORTweenerBase>& tween) {
  if (const auto running = std::exchange(tween, nullptr)) running->Remove(true, false);
}

}  // namespace

ENGINE_COMPONENT(ZORGoalCell)

void ZORGoalCell::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("open", open);
  fields.Needs("done", done);
  fields("checkmark", checkmark);
}

void ZORGoalCell::SetDone(bool isDone) {
  if (_isDone == isDone) return;
  _isDone = isDone;
  StopAnimation();
}

void ZORGoalCell::Show() {
  open->object()->SetActive(!_isDone);
  done->object()->SetActive(_isDone);
  done->alpha(_isDone ? 1.0f : 0.0f);
  if (checkmark) checkmark->localScale(USUAL);
}

void ZORGoalCell::StopAnimation() {
  End(fade);
  End(pulse);
  Show();
}

void ZORGoalCell::FadeTo(bool isDone, float seconds, ZORTweenerBaseTweenEasing easing) {
  if (_isDone == isDone) return;
  StopAnimation();
  _isDone = isDone;
  open->object()->SetActive(true);
  done->object()->SetActive(true);
  fade = engine::Make<ZORCanvasGroupAlphaTweener>(
      isDone ? 0.0f : 1.0f, isDone ? 1.0f : 0.0f, done,
      ZORTweenTiming{.duration = seconds, .easing = easing, .onComplete = {this, [this] {
                                                                             fade = nullptr;
                                                                             open->object()->SetActive(!_isDone);
                                                                             done->object()->SetActive(_isDone);
                                                                           }}});
  fade->Start();
}

void ZORGoalCell::AnimateCompletion(const engine::Callback<>& onPulse, const engine::Callback<>& onCompleted) {
  FadeTo(true, FADE_SECONDS, ZORTweenerBaseTweenEasing::Linear);
  PulseAfter(FADE_SECONDS, onPulse, onCompleted);
}

void ZORGoalCell::PulseAfter(float delay, const engine::Callback<>& onPulse, const engine::Callback<>& onCompleted) {
  if (!checkmark) return onCompleted();
  End(pulse);
  pulse = engine::Make<ZORScaleTweener>(
      USUAL, LARGEST, checkmark, false,
      ZORTweenTiming{.duration = PULSE_SECONDS, .delay = delay, .onComplete = {this, [this, onPulse, onCompleted] {
                                                                                 PulseBack(onPulse, onCompleted);
                                                                               }}});
  pulse->Start();
}

void ZORGoalCell::PulseBack(const engine::Callback<>& onPulse, const engine::Callback<>& onCompleted) {
  pulse =
      engine::Make<ZORScaleTweener>(LARGEST, USUAL, checkmark, false,
                                    ZORTweenTiming{.duration = PULSE_SECONDS, .onComplete = {this, [this, onCompleted] {
                                                                                               pulse = nullptr;
                                                                                               onCompleted();
                                                                                             }}});
  pulse->Start();
  onPulse();
}

}  // namespace ZOR
