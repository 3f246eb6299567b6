#include "events/braintraining/ZORBrainTrainingPointsController.h"

#include <algorithm>

#include "app/AreAnimationsReduced.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "events/braintraining/ZORBrainTrainingAnimationConfig.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/braintraining/ZORBrainTrainingMemory.h"
#include "events/braintraining/ZORBrainTrainingPointIcon.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZORBezierCurveTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORShakeTween.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr glm::vec3 FULL_SIZE(1.0f);

const ZORBrainTrainingAnimationConfig& Times() {
  return ZORBrainTrainingEventsManager::instance()->animationConfig();
}

}  // namespace

ENGINE_COMPONENT(ZORBrainTrainingPointsController)

// Each point of a deal sounds higher than the point before.
void ZORBrainTrainingPointsController::HandleCardPointAwarded(glm::vec2 argCanvasPosition, bool argWasAwarded,
                                                              engine::Callback<> argOnLanded) {
  const auto manager = ZORBrainTrainingEventsManager::instance();
  const auto event = manager->activeEvent();
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub || !hub->eventsPlayfieldButton()) {
    ZORLogger::LogError("Unable to animate brain training points - playfield button is null");
    return;
  }
  const auto button = hub->GetPlayfieldButtonRectTransform();
  if (!event || !button) return;
  StopDismissalTimer();
  hub->BringEventsPlayfieldButtonToFront();
  isButtonInFront = true;
  const auto flight = std::make_shared<Flight>();
  const auto& root = ZAVUIManagerBase::instance()->uiRoot;
  flight->icon =
      ZORBrainTrainingPointIcon::Create(root, root->TransformPoint({root->rect().center() + argCanvasPosition, 0.0f}),
                                        event->brainTrainingDefinition().theme().playfieldPointSprite);
  flight->target = button;
  flight->isCounted = argWasAwarded;
  const auto hooks = ZORCoreAudioHooks::instance();
  if (argWasAwarded) {
    flight->arrivalSound =
        &ZORAudioManager::GetRising(hooks->cardGameCelebrationPoints, manager->cardPointsCollectedInCurrentDeal() - 1);
  }
  flight->onLanded = std::move(argOnLanded);
  Start(flight);
}

void ZORBrainTrainingPointsController::HandleMiniGamePointAwarded(glm::vec2 argWorldPosition,
                                                                  engine::Ref<engine::RectTransform> argTarget,
                                                                  engine::Callback<> argOnLanded) {
  const auto manager = ZORBrainTrainingEventsManager::instance();
  const auto flight = std::make_shared<Flight>();
  if (const auto event = manager->activeEvent()) {
    const auto& root = ZAVUIManagerBase::instance()->uiRoot;
    flight->icon = ZORBrainTrainingPointIcon::Create(root, {argWorldPosition, root->position().z},
                                                     event->brainTrainingDefinition().theme().miniGamePointSprite);
  }
  flight->target = argTarget;
  flight->arrivalSound = manager->GetMiniGame()->GetBrainPointAnimationEndedSound();
  flight->onLanded = std::move(argOnLanded);
  Start(flight);
}

// The point flies in a curve: first sideways, then towards its target.
void ZORBrainTrainingPointsController::Start(const FlightRef& flight) {
  flights.push_back(flight);
  if (!flight->icon) return End(flight);
  if (AreAnimationsReduced()) {
    std::exchange(flight->icon, nullptr)->object()->Destroy();
    return Arrive(flight);
  }
  const ZORBrainTrainingAnimationConfig& times = Times();
  const auto icon = flight->icon->transform();
  const glm::vec3 normal = FULL_SIZE * times.defaultScale, large = FULL_SIZE * times.scaleUpScale;
  const glm::vec3 from = icon->position();
  const glm::vec3 to = {glm::vec2(flight->target->TransformPoint({flight->target->rect().center(), 0.0f})), from.z};
  const float start = times.spawnScaleUp.GetDurationDelaySum() + times.spawnScaleDown.GetDurationDelaySum();
  const auto after = [](ZORTweenTiming timing, float seconds) {
    timing.delay += seconds;
    return timing;
  };
  const std::weak_ptr<Flight> flying = flight;
  ZORRunningTweens& running = flight->running;
  running.Play(
      ZORScaleTweener::GetPooledTween(normal, large, icon, false, times.spawnScaleUp.Timing(engine::Callback<>([] {
        ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::brainPointAnimatingToBrain);
      }))));
  running.Play(ZORScaleTweener::GetPooledTween(
      large, normal, icon, false, after(times.spawnScaleDown.Timing(), times.spawnScaleUp.GetDurationDelaySum())));
  running.Play(ZORBezierCurvePositionTweener::GetPooledTween(
      from, {to.x, from.y, to.z}, to, icon, true,
      after(times.iconToPlayfieldButtonPosition.Timing({this, [this, flying] { Arrive(flying.lock()); }}), start)));
  running.Play(ZORScaleTweener::GetPooledTween(normal, glm::vec3(0.0f), icon, false,
                                               after(times.outroScaleDown.Timing(), start)));
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, flight->icon->GetIconCanvasGroup(),
                                                          after(times.outroFadeOut.Timing(), start)));
}

void ZORBrainTrainingPointsController::Arrive(const FlightRef& flight) {
  if (std::find(flights.begin(), flights.end(), flight) == flights.end()) return;  // the flight was cancelled
  if (!flight->target) return End(flight);
  const ZORBrainTrainingAnimationConfig& times = Times();
  const engine::Callback<> end{this, [this, flying = std::weak_ptr<Flight>(flight)] { End(flying.lock()); }};
  if (!flight->isCounted) {
    flight->running.Play(ZAVUIShakeTween::GetPooledTween(times.playfieldButtonShakeNumTimes,
                                                         glm::vec2(times.playfieldButtonShakeDistance, 0.0f),
                                                         flight->target, times.playfieldButtonShake.Timing(end)));
    return;
  }
  if (flight->arrivalSound) flight->arrivalSound->Play();
  ZORTweenTiming timing = times.playfieldButtonPulse.Timing(end);
  timing.playStyle = ZORTweenerBasePlayStyle::PingPongOnce;
  flight->running.Play(ZORScaleTweener::GetPooledTween(FULL_SIZE, FULL_SIZE * times.playfieldButtonScaleUpScale,
                                                       flight->target, false, timing));
}

void ZORBrainTrainingPointsController::End(FlightRef flight) {
  if (!flight || std::erase(flights, flight) == 0) return;
  flight->running.Finish();  // moves a target that still shakes back to its place
  if (flight->icon) flight->icon->object()->Destroy();
  if (flight->target) flight->target->localScale(FULL_SIZE);
  if (flights.empty()) DismissPlayfieldButton();
  std::exchange(flight->onLanded, nullptr)();
}

// After the event's last point, the events' button disappears. A short wait lets the player see where the point went.
void ZORBrainTrainingPointsController::DismissPlayfieldButton() {
  const auto hub = Available<ZOREventsHubManager>();
  if (!isButtonInFront || !hub) return;
  if (hub->ShouldShowPlayfieldButton()) return ResetPlayfieldButtonState();
  playfieldButtonDismissalTimer = ZORTimerManager::instance()->StartCountdownTimer(
      Times().playfieldButtonResetDelay, {this, &ZORBrainTrainingPointsController::ResetPlayfieldButtonState});
}

void ZORBrainTrainingPointsController::StopDismissalTimer() {
  if (const auto timer = std::exchange(playfieldButtonDismissalTimer, nullptr)) timer->Stop();
}

void ZORBrainTrainingPointsController::ResetPlayfieldButtonState() {
  StopDismissalTimer();
  const auto hub = Available<ZOREventsHubManager>();
  if (!std::exchange(isButtonInFront, false) || !hub) return;
  hub->ResetPlayfieldButtonVisualState();
  hub->SendEventsPlayfieldButtonToBack();
  hub->UpdatePlayfieldButton();
}

void ZORBrainTrainingPointsController::CancelAllAnimations() {
  while (!flights.empty()) End(flights.front());
  ResetPlayfieldButtonState();
}

}  // namespace ZOR
