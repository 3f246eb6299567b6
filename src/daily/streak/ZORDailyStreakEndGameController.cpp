#include "daily/streak/ZORDailyStreakEndGameController.h"

#include <algorithm>
#include <cmath>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "daily/streak/ZORDailyStreakCalendar.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakUITracker.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using Hooks = ZORCoreAudioHooks;

constexpr float CHECKMARK_DELAY = 2.9f;
constexpr float CONFETTI_DELAY = 0.85f;
constexpr float DISMISS_DELAY = 0.2f;
constexpr const char* TRANSITION_CLIP = "dailyStreakTransitionIn";

// One way to celebrate a day. The first entry of CELEBRATIONS whose function isIt returns true is used.
struct Celebration {
  bool (*isIt)(engine::DateTime day);
  ZORAudioHook Hooks::*sound;
  const char* clip;
  bool isSpecial = true;
};
constexpr Celebration CELEBRATIONS[] = {
    {[](engine::DateTime day) {
       return ZORDailyStreakCalendar::IsMilestone(ZORDailyStreakManager::instance()->GetCurrentStreak(day));
     },
     &Hooks::dailyStreakMilestoneCelebration, "ani_daily_streak_reward_month"},
    {[](engine::DateTime day) { return ZORDailyStreakManager::instance()->days().IsPerfectWeek(day); },
     &Hooks::dailyStreakPerfectWeekCelebration, "ani_daily_streak_reward_Week"},
    {[](engine::DateTime) { return true; }, &Hooks::dailyStreakNormalCelebration, "ani_daily_streak_reward_day", false},
};

const Celebration& CelebrationOf(engine::DateTime day) {
  return *std::ranges::find_if(CELEBRATIONS, [day](const Celebration& one) { return one.isIt(day); });
}

bool AreFewerAnimationsWanted() {
  return ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled;
}

}  // namespace

ENGINE_COMPONENT(ZORDailyStreakEndGameController)
ENGINE_COMPONENT(ZORDailyStreakEndGameElements)

void ZORDailyStreakEndGameElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("dayStreakText", dayStreakText);
  fields.Needs("previousStreakNumber", previousStreakNumber);
  fields.Needs("newStreakNumber", newStreakNumber);
  fields("dailyStreakEndGameRewardAnimation", dailyStreakEndGameRewardAnimation);
  fields.Needs("dailyStreakCalendar", dailyStreakCalendar);
  fields("dailyStreakMedal", dailyStreakMedal);
  fields("freezeAward", freezeAward);
  fields("celebrationObject", celebrationObject);
  fields("parentDailyStreakBodyTextfield", parentDailyStreakBodyTextfield);
  fields("dailyStreakBodyTextfield", dailyStreakBodyTextfield);
  fields("scaleUpEnd", scaleUpEnd);
  fields("scaleUpDelay", scaleUpDelay);
  fields("scaleUpDuration", scaleUpDuration);
  fields("scaleUpCurve", scaleUpCurve);
  fields("positionDownTweenDuration", positionDownTweenDuration);
  fields("positionDownTweenDelay", positionDownTweenDelay);
  fields("downPosition", downPosition);
  fields("positionDownEasing", positionDownEasing);
  fields("positionUpTweenDuration", positionUpTweenDuration);
  fields("positionUpTweenDelay", positionUpTweenDelay);
  fields("positionUpEasing", positionUpEasing);
  fields("scaleDownDuration", scaleDownDuration);
  fields("scaleDownDelay", scaleDownDelay);
  fields("scaleDownScale", scaleDownScale);
  fields("fadeOutDuration", fadeOutDuration);
  fields("fadeOutDelay", fadeOutDelay);
  fields("useDunkingAnimation", useDunkingAnimation);
  fields("medalToProgressBarDuration", medalToProgressBarDuration);
  fields("medalPositionCurve", medalPositionCurve);
  fields("medalPositionOffsetCurve", medalPositionOffsetCurve);
  fields("medalScaleCurve", medalScaleCurve);
  fields("medalPositionOffsetValue", medalPositionOffsetValue);
  fields("postDunkDelay", postDunkDelay);
}

void ZORDailyStreakEndGameController::Configure(engine::Callback<> argOnViewDismiss) {
  viewDismissCallback = std::move(argOnViewDismiss);
  const auto streak = ZORDailyStreakManager::instance();
  if (!streak) return Finish();
  const engine::DateTime today = ZORDateTime::Today();
  hasGift = streak->pendingFreezeAward();
  Set(day, streak->days().GetLastWin(today).value_or(today));
}

void ZORDailyStreakEndGameController::ShowState(ZORDailyStreakEndGameElements& layout) {
  const auto streak = ZORDailyStreakManager::instance();
  if (!streak || day == engine::DateTime()) return;
  const int32_t count = streak->GetCurrentStreak(day);
  layout.dayStreakText->text(ZORLocalization::Get(LocKey::ZOR::DAILY_STREAK_END_GAME_FLOW));
  if (layout.dailyStreakMedal) {  // null once the medal has flown into the bar
    layout.newStreakNumber->text(std::to_string(count));
    layout.previousStreakNumber->text(std::to_string(count - 1));
  }
  layout.dailyStreakCalendar->Configure(day, StreakWeekOf::Today, isOver ? StreakWeekGap::None : StreakWeekGap::Today);
  if (layout.freezeAward) layout.freezeAward->object()->SetActive(false);
  if (layout.parentDailyStreakBodyTextfield && layout.dailyStreakBodyTextfield) {
    layout.parentDailyStreakBodyTextfield->SetActive(streak->shouldShowDailyStreakEndResultText());
    layout.dailyStreakBodyTextfield->text(streak->dailyStreakEndResultText());
  }
  const auto player = layout.dailyStreakEndGameRewardAnimation;
  if (isOver) {
    player->PoseNormalized(TRANSITION_CLIP, 1.0f);
    player->PoseNormalized(CelebrationOf(day).clip, 1.0f);
  } else {
    player->PoseNormalized(TRANSITION_CLIP, 0.0f);
  }
}

// --- Coming and going ---

void ZORDailyStreakEndGameController::ViewWillBeShown() {
  const auto ui = ZAVUIManager::instance();
  ui->DismissWinAnimationCollectionPopup();
  ui->ShowProgressionUI(false);
  // Shows the experience bar above the panel, since the streak's medal will fly into the bar.
  if (ui->progressionBarController) ui->progressionBarController->BringToFront();
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker(
      {this, &ZORDailyStreakEndGameController::FrameRateBlocker});
  StartAnimations();
}

void ZORDailyStreakEndGameController::ViewWillBeDismissed() {
  CancelAnimations();
  if (const auto streak = ZORDailyStreakManager::instance()) streak->pendingFreezeAward(false);
  const auto ui = ZAVUIManager::instance();
  if (ui->progressionBarController) ui->progressionBarController->UpdateDailyStreakUITracker();
  if (ui->CanHideProgressionUIBetweenWinningSequences()) ui->HideProgressionUI();
  // The callback runs no matter what has closed the panel, since the steps after a win must go on.
  std::exchange(viewDismissCallback, nullptr)();
}

void ZORDailyStreakEndGameController::ViewWasDismissed() {
  ZORGameManagerBase::instance()->RemoveFrameRateLimiterBlocker(
      {this, &ZORDailyStreakEndGameController::FrameRateBlocker});
  ZORMultiLayoutScreen::ViewWasDismissed();
}

// Turning the device ends the celebration, and the panel closes after a short wait. If a message about a new freeze is
// open, the panel waits until the player closes this message.
void ZORDailyStreakEndGameController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  const auto before = currentlyDisplayedElement();
  const bool isTurned = GetMatchingLayout(currentLayout) != before;
  if (isTurned && !isOver) {
    isOver = true;
    CancelAnimations();
    if (!ZAVUIManager::instance()->rewardPromptMessageBox)
      After(DISMISS_DELAY, {this, &ZORDailyStreakEndGameController::Finish});
  }
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
}

void ZORDailyStreakEndGameController::Finish() {
  std::exchange(viewDismissCallback, nullptr)();
}

void ZORDailyStreakEndGameController::CancelAnimations() {
  for (const auto& timer : std::exchange(timers, {})) {
    if (timer) timer->Stop();
  }
  for (const auto& tween : std::exchange(tweens, {})) tween->Remove(true, false);
  if (awardSequenceController) std::exchange(awardSequenceController, nullptr)->CancelSequence();
  if (const auto tracker = GetUITracker()) tracker->StopAwardParticles();
  if (flyingObject) flyingObject->Destroy();
}

engine::Ref<ZORDailyStreakUITracker> ZORDailyStreakEndGameController::GetUITracker() const {
  const auto bar = ZAVUIManager::instance()->progressionBarController;
  return bar ? bar->GetDailyStreakUITracker() : nullptr;
}

void ZORDailyStreakEndGameController::After(float seconds, engine::Callback<> work) {
  timers.push_back(ZORTimerManager::instance()->StartCountdownTimer(seconds, {this, [work] { work(); }}));
}

// --- The celebration ---

void ZORDailyStreakEndGameController::StartAnimations() {
  if (day == engine::DateTime()) return;
  Hooks::Play(CelebrationOf(day).sound);
  PlayClip(TRANSITION_CLIP, {this, &ZORDailyStreakEndGameController::OnTransitionComplete});
  ZORDailyStreakManager::instance()->SetLastSeenWinAnimationsDay(day);
}

void ZORDailyStreakEndGameController::PlayClip(std::string_view name, engine::Callback<> onComplete) {
  const auto player = currentlyDisplayedElement()->dailyStreakEndGameRewardAnimation;
  const auto clip = player->GetClip(name);
  if (!clip) return onComplete();
  tweens.push_back(ZOREngineAnimationTweener::GetPooledTween(player, clip, {.onComplete = std::move(onComplete)}));
  tweens.back()->Start();
}

void ZORDailyStreakEndGameController::OnTransitionComplete() {
  const auto& confetti = currentlyDisplayedElement()->celebrationObject;
  if (confetti) confetti->SetActive(CelebrationOf(day).isSpecial && !AreFewerAnimationsWanted());
  After(CHECKMARK_DELAY, {this, [this] {
                            if (hasGift) return OpenGift();
                            currentlyDisplayedElement()->dailyStreakCalendar->MarkCurrentCompletedStreakDay(false);
                          }});
  PlayClip(CelebrationOf(day).clip, {this, [this] {
                                       if (!hasGift) FinishAward();
                                     }});
}

void ZORDailyStreakEndGameController::OpenGift() {
  const auto today = currentlyDisplayedElement()->dailyStreakCalendar->GetToday();
  const auto player = today ? today->giftBoxAnimation() : nullptr;
  if (!player || !player->clip()) return FinishAward();
  Hooks::Play(&Hooks::dailyStreakGiftOpen);
  After(CONFETTI_DELAY, {today, &ZORDailyStreakCalendarDay::StartConfettiParticles});
  tweens.push_back(ZOREngineAnimationTweener::GetPooledTween(
      player, nullptr, {.onComplete = {this, &ZORDailyStreakEndGameController::FlyFreezeToBar}}));
  tweens.back()->Start();
}

void ZORDailyStreakEndGameController::FlyFreezeToBar() {
  const auto view = currentlyDisplayedElement();
  const auto tracker = GetUITracker();
  if (!view->freezeAward || !tracker) return OnFreezeInBar();
  // Flies a copy above all other views, since the panel lies below the experience bar.
  flyingObject = engine::Instantiate(view->freezeAward->object(), ZAVUIManager::instance()->uiRoot);
  flyingObject->SetActive(true);
  const auto freeze = flyingObject->transform();
  freeze->SetAsLastSibling();
  const auto group = flyingObject->GetComponent<engine::CanvasGroup>();
  const glm::vec3 start = view->dailyStreakCalendar->GetToday()->transform()->position();
  const glm::vec3 middle = view->downPosition ? view->downPosition->position() : start;
  freeze->position(start);

  awardSequenceController = engine::Make<ZORTweenSequenceController>();
  awardSequenceController->AddTweeners(
      {ZORScaleTweener::GetPooledTween(
           glm::vec3(1.0f), view->scaleUpEnd, freeze, false,
           {.duration = view->scaleUpDuration, .delay = view->scaleUpDelay, .animCurve = view->scaleUpCurve}),
       ZORPositionTweener::GetPooledTween(start, middle, freeze, true,
                                          {.duration = view->positionDownTweenDuration,
                                           .delay = view->positionDownTweenDelay,
                                           .easing = view->positionDownEasing}),
       ZORPositionTweener::GetPooledTween(middle, tracker->transform()->position(), freeze, true,
                                          {.duration = view->positionUpTweenDuration,
                                           .delay = view->positionUpTweenDelay,
                                           .easing = view->positionUpEasing,
                                           .onComplete = {tracker,
                                                          [tracker] {
                                                            Hooks::Play(&Hooks::dailyStreakRewardEarn);
                                                            tracker->PlayAwardParticles();
                                                          }}}),
       ZORScaleTweener::GetPooledTween(view->scaleUpEnd, view->scaleDownScale, freeze, false,
                                       {.duration = view->scaleDownDuration, .delay = view->scaleDownDelay}),
       ZORCanvasGroupAlphaTweener::GetPooledTween(
           1.0f, 0.0f, group,
           {.duration = view->fadeOutDuration,
            .delay = view->fadeOutDelay,
            .onComplete = {this, &ZORDailyStreakEndGameController::OnFreezeInBar}})});
  awardSequenceController->StartSequence();
}

void ZORDailyStreakEndGameController::OnFreezeInBar() {
  if (flyingObject) flyingObject->Destroy();
  const auto ui = ZAVUIManager::instance();
  const auto streak = ZORDailyStreakManager::instance();
  if (ui->progressionBarController) ui->progressionBarController->AttachBadgeToUITracker();
  streak->pendingFreezeAward(false);
  if (streak->seenFreezePrompt) return After(DISMISS_DELAY, {this, &ZORDailyStreakEndGameController::FinishAward});
  ui->ShowDailyStreakFreezePopup({this, [this] {
                                    if (isOver) return Finish();
                                    FinishAward();
                                  }});
}

void ZORDailyStreakEndGameController::FinishAward() {
  if (!currentlyDisplayedElement()->useDunkingAnimation || !GetUITracker()) return EndAward();
  AnimateMedalToProgressBar();
}

void ZORDailyStreakEndGameController::AnimateMedalToProgressBar() {
  const auto view = currentlyDisplayedElement();
  view->dayStreakText->object()->SetActive(false);
  // Moves the medal above the experience bar, which covers the panel.
  view->dailyStreakMedal->SetParent(ZAVUIManager::instance()->uiRoot);
  view->dailyStreakMedal->SetAsLastSibling();
  flyingObject = view->dailyStreakMedal->object();
  medalStart = view->dailyStreakMedal->position();
  medalScale = view->dailyStreakMedal->localScale();
  const ZORGenericTweener::PerformTweenFunction move(this, [this](float factor) { MoveMedal(factor); });
  tweens.push_back(engine::Make<ZORGenericTweener>(
      move, ZORTweenTiming{.duration = view->medalToProgressBarDuration,
                           .onComplete = {this, &ZORDailyStreakEndGameController::OnMedalInBar}}));
  tweens.back()->Start();
}

void ZORDailyStreakEndGameController::MoveMedal(float factor) {
  const auto tracker = GetUITracker();
  if (!flyingObject || !tracker || factor > 1.0f) return;
  const auto view = currentlyDisplayedElement();
  const auto medal = flyingObject->transform();
  const float way = std::clamp(view->medalPositionCurve.Evaluate(factor), 0.0f, 1.0f);
  const float bend = view->medalPositionOffsetCurve.Evaluate(factor) * view->medalPositionOffsetValue;
  medal->position(glm::mix(medalStart, tracker->transform()->position(), way) +
                  view->transform()->TransformVector({bend, 0.0f, 0.0f}));
  medal->localScale(medalScale * view->medalScaleCurve.Evaluate(factor));
}

void ZORDailyStreakEndGameController::OnMedalInBar() {
  if (flyingObject) flyingObject->Destroy();
  ZAVUIManager::instance()->progressionBarController->UpdateDailyStreakUITracker();
  After(currentlyDisplayedElement()->postDunkDelay, {this, &ZORDailyStreakEndGameController::EndAward});
}

// If the day brought a gift, the day's check mark appears only at the end, after the gift.
void ZORDailyStreakEndGameController::EndAward() {
  if (!hasGift) return Finish();
  currentlyDisplayedElement()->dailyStreakCalendar->MarkCurrentCompletedStreakDay(
      true, {this, &ZORDailyStreakEndGameController::Finish});
}

}  // namespace ZOR
