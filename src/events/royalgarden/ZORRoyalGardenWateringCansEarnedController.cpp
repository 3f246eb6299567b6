#include "events/royalgarden/ZORRoyalGardenWateringCansEarnedController.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORLogger.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {
namespace {

using Hooks = ZORRoyalGardenAudioHooks;

constexpr float SECONDS_TO_LEAVE = 0.3f;
constexpr float BUTTON_PULSE = 1.2f;
constexpr float CAPTION_SECONDS = 1.0f;
constexpr float CAPTION_RISE = 400.0f;

engine::Ref<ZORRoyalGardenEventsManager> Manager() {
  return ZORRoyalGardenEventsManager::instance();
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenWateringCansEarnedElements)
ENGINE_COMPONENT(ZORRoyalGardenWateringCansEarnedController)

void ZORRoyalGardenWateringCansEarnedElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("wateringCanObjects", wateringCanObjects);
  fields.Needs("cansEarnedText", cansEarnedText);
  fields.Needs("doubleText", doubleText);
}

void ZORRoyalGardenWateringCansEarnedController::Configure(engine::Callback<> argCallback) {
  const auto manager = Manager();
  if (!manager || !manager->HasActiveEvent()) return argCallback();
  Begin(std::move(argCallback));
  bonusWateringCans = manager->GetNumExtraWateringCansToAward();
  numberOfAwardedWateringCans = manager->NumberOfAwardedWateringCansPending() - bonusWateringCans;
}

void ZORRoyalGardenWateringCansEarnedController::ShowState(ZORRoyalGardenWateringCansEarnedElements& layout) {
  for (const auto& can : layout.wateringCanObjects) can->object()->SetActive(false);
  layout.cansEarnedText->SetActive(true);
  layout.doubleText->alpha(0.0f);
}

void ZORRoyalGardenWateringCansEarnedController::ViewWillBeShown() {
  ZORSupplyEarnedScreen::ViewWillBeShown();
  Hooks::Play(&Hooks::royalGardenWateringCansEarnedSequenceStart);
}

void ZORRoyalGardenWateringCansEarnedController::ViewWasShown() {
  _isTransitioning = false;
  Manager()->hasSeenEarnedCansAnimation = true;
  const auto hub = Available<ZOREventsHubManager>();
  const auto button = hub ? hub->eventsPlayfieldButton() : nullptr;
  if (!button || !hub->ShouldShowPlayfieldButton()) return OnCollectedFinished();
  button->SetButtonVisible(true);
  hub->BringEventsPlayfieldButtonToFront();
  Manager()->SetBadgeNumberOffset(-numberOfAwardedWateringCans - bonusWateringCans);
  Hooks::Play(&Hooks::royalGardenWateringCanDunk);
  FlyCans(numberOfAwardedWateringCans, {this, &ZORRoyalGardenWateringCansEarnedController::FlyBonusCans});
}

// The cans appear and fly one after the other. After its flight, a can goes back to its place, so that it can fly
// again.
void ZORRoyalGardenWateringCansEarnedController::FlyCans(int32_t count, const engine::Callback<>& onAllLanded) {
  const auto layout = currentlyDisplayedElement();
  const auto button = ZOREventsHubManager::GetShownPlayfieldButtonRectTransform();
  if (!button || !Manager()->HasActiveEvent()) return OnCollectedFinished();
  const ZORRoyalGardenScreenAnimationParameters& times = Manager()->screenAnimationParams();
  const int32_t shown = std::min(count, static_cast<int32_t>(layout->wateringCanObjects.size()));
  if (shown < count) {
    ZORLogger::LogError("[RoyalGardenWateringCansEarnedElement] - too many watering cans to display");
  }
  Hooks::Play(&Hooks::royalGardenWateringCansEarnedAppear);
  const glm::vec3 target = button->TransformPoint({button->rect().center(), 0.0f});
  for (int32_t i = 0; i < shown; i++) {
    const auto can = layout->wateringCanObjects[i];
    const glm::vec3 home = can->position();
    const float turn = times.delayBetweenCansToMove * static_cast<float>(i);
    running.After(turn, {this, [can] { can->object()->SetActive(true); }});
    running.Play(ZORPositionTweener::GetPooledTween(
        home, {target.x, target.y, home.z}, can, true,
        {.duration = times.awardedCanToBadgeDuration,
         .delay = turn + times.delayToMoveAwardedCan,
         .easing = times.awardedCanToBadgeTweening,
         .onComplete = {this, [this, can, home, isLast = i + 1 == shown, onAllLanded] {
                          can->object()->SetActive(false);
                          can->position(home);
                          OnCanLanded(isLast ? onAllLanded : nullptr);
                        }}}));
  }
  if (shown == 0) onAllLanded();
}

// The events' button pulses for each can. The pulse ends before the next can lands.
void ZORRoyalGardenWateringCansEarnedController::OnCanLanded(engine::Callback<> onPulsed) {
  Hooks::PlayWateringCanEarnedHit(wateringCanCount++);
  Manager()->SetBadgeNumberOffset(std::min(wateringCanCount - numberOfAwardedWateringCans - bonusWateringCans, 0));
  const auto button = ZOREventsHubManager::GetShownPlayfieldButtonRectTransform();
  if (!button) return DelegateExtensions::InvokeNullCheck(onPulsed);
  const float halfPulse = Manager()->screenAnimationParams().delayBetweenCansToMove * 0.5f;
  running.Play(ZORScaleTweener::GetPooledTween(
      glm::vec3(1.0f), glm::vec3(BUTTON_PULSE), button, false,
      {.duration = halfPulse, .onComplete = std::move(onPulsed), .playStyle = ZORTweenerBasePlayStyle::PingPongOnce}));
}

void ZORRoyalGardenWateringCansEarnedController::FlyBonusCans() {
  if (isOver()) return;
  const auto layout = currentlyDisplayedElement();
  layout->cansEarnedText->SetActive(false);
  const auto caption = layout->doubleText->object()->rectTransform();
  const glm::vec2 place = caption->anchoredPosition();
  layout->doubleText->alpha(1.0f);
  running.Play(ZORAnchoredPositionTweener::GetPooledTween(place, place + glm::vec2(0.0f, CAPTION_RISE), caption,
                                                          {.duration = CAPTION_SECONDS}));
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, layout->doubleText,
                                                          {.duration = CAPTION_SECONDS, .delay = CAPTION_SECONDS}));
  FlyCans(bonusWateringCans, {this, &ZORRoyalGardenWateringCansEarnedController::OnCollectedFinished});
}

float ZORRoyalGardenWateringCansEarnedController::ShowAllCollected() {
  const auto caption = currentlyDisplayedElement()->doubleText;
  running.Play(
      ZORCanvasGroupAlphaTweener::GetPooledTween(caption->alpha(), 0.0f, caption, {.duration = SECONDS_TO_LEAVE}));
  Manager()->SetBadgeNumberOffset(0);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ResetPlayfieldButtonVisualState();
  return SECONDS_TO_LEAVE;
}

}  // namespace ZOR
