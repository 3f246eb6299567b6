#include "daily/multiplayer/ZORCountdownView.h"

#include <utility>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCountdownView)

engine::Ref<ZORPresentationParams> ZORCountdownView::GetPresentationParams() {
  return nullptr;
}

engine::Ref<engine::Transform> ZORCountdownView::GetPresentationTarget() {
  return nullptr;
}

void ZORCountdownView::InitializeCountdownSounds(std::vector<ZORAudioHook> argAudioHooks) {
  countdownSounds = std::move(argAudioHooks);
}

void ZORCountdownView::StartCountdown(int32_t argNumSecondsToCountDown, engine::Callback<> argOnCountdownComplete) {
  if (clipTweener) clipTweener->Remove(false, false);  // stops an earlier countdown
  onCountDownComplete = std::move(argOnCountdownComplete);
  numCountDownSeconds = totalCountDownSeconds = argNumSecondsToCountDown;
  goAnimator->object()->SetActive(false);
  countdownAnimator->object()->SetActive(true);
  Step();
}

void ZORCountdownView::Step() {
  const auto sound = static_cast<size_t>(totalCountDownSeconds - numCountDownSeconds);
  if (sound < countdownSounds.size()) countdownSounds[sound].Play();
  if (numCountDownSeconds < 1) {
    goAnimator->object()->SetActive(true);
    countdownAnimator->object()->SetActive(false);
    return PlayForASecond(goAnimator, {this, &ZORCountdownView::Complete});
  }
  countdownLabel->text(std::to_string(numCountDownSeconds--));
  PlayForASecond(countdownAnimator, {this, &ZORCountdownView::Step});
}

void ZORCountdownView::PlayForASecond(const engine::Ref<engine::ClipPlayer>& player, engine::Callback<> onComplete) {
  clipTweener = ZOREngineAnimationTweener::GetPooledTween(player, nullptr,
                                                          {.duration = 1.0f, .onComplete = std::move(onComplete)});
  if (clipTweener) clipTweener->Start();
}

void ZORCountdownView::Complete() {
  clipTweener = nullptr;
  std::exchange(onCountDownComplete, nullptr)();
}

void ZORCountdownView::ViewWasDismissed() {
  if (clipTweener) clipTweener->Remove(false, false);
  Complete();
  object()->Destroy();
}

void ZORCountdownView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("countdownAnimator", countdownAnimator);
  fields.Needs("countdownLabel", countdownLabel);
  fields.Needs("goAnimator", goAnimator);
}

}  // namespace ZOR
