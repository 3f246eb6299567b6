#include "daily/streak/ZORDailyStreakHubController.h"

#include "app/ZORGameManagerBase.h"
#include "daily/streak/ZORDailyStreakCalendar.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "foundation/GameObjectExtensions.h"
#include "foundation/ZORTimerManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

namespace {

using Key = LocKey::ZOR;
using enum DailyStreakHubEntryPoint;

constexpr float SECONDS_BEFORE_FREEZE = 1.5f;
constexpr float CAPTION_PULSE_SCALE = 1.1f;
constexpr float CAPTION_PULSE_SECONDS = 0.3f;
constexpr glm::vec3 FULL_SIZE(1.0f);

}  // namespace

ENGINE_COMPONENT(ZORDailyStreakHubController)
ENGINE_COMPONENT(ZORDailyStreakHubElements)

void ZORDailyStreakHubElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("dailyStreakNumNotEarned", dailyStreakNumNotEarned);
  fields.Needs("dailyStreakNumEarned", dailyStreakNumEarned);
  fields.Needs("dailyStreakNotEarned", dailyStreakNotEarned);
  fields.Needs("dailyStreakEarned", dailyStreakEarned);
  fields("closeBtn", closeBtn);
  fields.Needs("textDayStreak", textDayStreak);
  fields.Needs("dailyStreakCalendar", dailyStreakCalendar);
  fields.Needs("freezesUsed", freezesUsed);
  fields.Needs("nextEarnedFreeze", nextEarnedFreeze);
  fields("freezeIconObject", freezeIconObject);
  fields("scaleUpScale", scaleUpScale);
  fields("scaleUpDelay", scaleUpDelay);
  fields("scaleUpDuration", scaleUpDuration);
  fields("scaleUpCurve", scaleUpCurve);
  fields("toPositionYOffset", toPositionYOffset);
  fields("positionTweenDuration", positionTweenDuration);
  fields("positionTweenDelay", positionTweenDelay);
  fields("positionEasing", positionEasing);
  fields("fadeOutDuration", fadeOutDuration);
  fields("fadeOutDelay", fadeOutDelay);
  fields("scaleDownDuration", scaleDownDuration);
  fields("scaleDownDelay", scaleDownDelay);
  fields("scaleDownScale", scaleDownScale);
  fields("freezesUsedTextScale", freezesUsedTextScale);
  fields("freezesUsedTextDuration", freezesUsedTextDuration);
  fields("freezesUsedTextDelay", freezesUsedTextDelay);
  fields("freezesUsedTextEasing", freezesUsedTextEasing);
}

void ZORDailyStreakHubController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  today = ZORDateTime::Today();
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORDailyStreakHubElements::closeBtn, {this, &ZORDailyStreakHubController::Leave});
}

void ZORDailyStreakHubController::Configure(DailyStreakHubEntryPoint argEntryPoint,
                                            engine::Callback<> argOnViewDismiss) {
  entryPoint = argEntryPoint;
  onViewDismissed = std::move(argOnViewDismiss);
  const auto streak = ZORDailyStreakManager::instance();
  if (!streak) return Leave();
  Set(isFreezeToBeShown, entryPoint == Opening);
  if (!std::exchange(streak->hasViewedStreakHub, true)) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::DAILY_STREAK_VIEWED_HUB);
  }
  streak->HideUITrackerBadge();
}

void ZORDailyStreakHubController::Leave() {
  if (!onViewDismissed) return;
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::dailyStreakHubClosed);
  std::exchange(onViewDismissed, nullptr)();
}

// --- What the screen shows ---

void ZORDailyStreakHubController::ShowState(ZORDailyStreakHubElements& layout) {
  const auto streak = ZORDailyStreakManager::instance();
  if (!streak) return;
  const bool isWonToday = streak->IsActivityLogged(today);
  const bool isSaved = entryPoint == Opening && streak->IsDateFrozen(today.AddDays(-1)) && !isWonToday;
  const std::string number = std::to_string(streak->GetCurrentStreak(today));
  layout.dailyStreakNumNotEarned->text(number);
  layout.dailyStreakNumEarned->text(number);
  layout.dailyStreakEarned->SetActive(isWonToday);
  layout.dailyStreakNotEarned->SetActive(!isWonToday);
  layout.textDayStreak->text(ZORLocalization::Get(
      isSaved && !isFreezeToBeShown ? Key::DAILY_STREAK_HUB_DAY_STREAK_PROTECTED : Key::DAILY_STREAK_HUB_DAY_STREAK));
  layout.dailyStreakCalendar->Configure(today, entryPoint == Opening ? StreakWeekOf::Yesterday : StreakWeekOf::Today,
                                        isFreezeToBeShown ? StreakWeekGap::Yesterday : StreakWeekGap::None);
  ShowFreezes(layout);
  ShowNextFreeze(layout);
}

void ZORDailyStreakHubController::ShowFreezes(ZORDailyStreakHubElements& layout) const {
  const auto& freezes = ZORDailyStreakManager::instance()->streakFreezeInventory();
  layout.freezesUsed->text(isFreezeToBeShown ? freezes.GetFreezesAvailableExcludeYesterdayDescription()
                                             : freezes.GetFreezesAvailableDescription());
}

// Says in how many days the player gets the next freeze. Hidden while the screen shows that a freeze was used.
void ZORDailyStreakHubController::ShowNextFreeze(ZORDailyStreakHubElements& layout) const {
  const auto streak = ZORDailyStreakManager::instance();
  const auto& freezes = streak->streakFreezeInventory();
  const int32_t current = streak->GetCurrentStreak(today);
  const int32_t days = freezes.GetNextAwardStreak(current) - current - (streak->IsActivityLogged(today) ? 0 : 1);
  const Key text = !freezes.CanAwardFreeze() ? Key::DAILY_STREAK_NEXT_EARNED_MAX
                   : days == 1               ? Key::DAILY_STREAK_NEXT_EARNED
                                             : Key::DAILY_STREAK_NEXT_EARNED_PLURAL;
  layout.nextEarnedFreeze->text(days >= 1 ? ZORLocalization::Get(text, days) : std::string());
  layout.nextEarnedFreeze->object()->SetActive(entryPoint != Opening && days >= 1);
}

// --- Opening, closing and the flight of a used freeze ---

void ZORDailyStreakHubController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  // When the device is turned, another layout shows, and the freeze's animation ends. If only the size of the screen
  // changes, the animation goes on.
  const bool hasBegun = freezeTimer || freezeSequenceController;  // freezeTimer is null once the freeze flies
  if (hasBegun && GetMatchingLayout(currentLayout) != currentlyDisplayedElement()) {
    CancelAnimationTweeners();
    isFreezeToBeShown = false;
  }
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
}

// Updates the open screen when a new day begins. Also updates the screen when the cloud brings a win of yesterday from
// another device, so that no freeze was needed.
void ZORDailyStreakHubController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  const auto streak = ZORDailyStreakManager::instance();
  if (!streak) return;
  const bool isFreezeNews = entryPoint == Opening && streak->IsDateFrozen(today.AddDays(-1));
  if (streak->lastCheckForFreezeUse().date() == today && (entryPoint == PlayMenu || isFreezeNews)) return;
  CancelAnimationTweeners();
  today = streak->lastCheckForFreezeUse().date();
  entryPoint = PlayMenu;
  Set(isFreezeToBeShown, false);
}

void ZORDailyStreakHubController::ViewWasShown() {
  if (isFreezeToBeShown) {
    freezeTimer = ZORTimerManager::instance()->StartCountdownTimer(SECONDS_BEFORE_FREEZE,
                                                                   {this, [this] { StartFreezeUsedAnimation(); }});
  }
  ZORGameManagerBase::instance()->SavePreferences({});
}

void ZORDailyStreakHubController::ViewWillBeDismissed() {
  CancelAnimationTweeners();
}

void ZORDailyStreakHubController::CancelAnimationTweeners() {
  if (freezeTimer) freezeTimer->Stop();
  // Skips to the end of the animation, so that the number of freezes gets back its normal size.
  if (freezeSequenceController) std::exchange(freezeSequenceController, nullptr)->CancelSequence(false, false, true);
  if (flyingFreeze) flyingFreeze->Destroy();
}

void ZORDailyStreakHubController::StartFreezeUsedAnimation() {
  const auto view = currentlyDisplayedElement();
  const auto yesterday = view->dailyStreakCalendar->GetYesterday();
  if (!yesterday || !view->freezeIconObject) return;
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::dailyStreakFreezeUsedStart);

  const auto icon = view->freezeIconObject->transform();
  const glm::vec3 start = icon->position();
  flyingFreeze = engine::Instantiate(view->freezeIconObject, view->transform());
  const auto freeze = flyingFreeze->transform();
  freeze->position(start);
  const auto group = GameObjectExtensions::AddOrGetComponentIfExists<engine::CanvasGroup>(*flyingFreeze);
  // toPositionYOffset is in units of the screen's template.
  const glm::vec3 end =
      yesterday->transform()->position() + view->transform()->TransformVector({0.0f, view->toPositionYOffset, 0.0f});

  const auto label = view->freezesUsed;
  const auto pulse =
      ZORScaleTweener::GetPooledTween(FULL_SIZE, FULL_SIZE * view->freezesUsedTextScale, label->transform(), false,
                                      {.duration = view->freezesUsedTextDuration,
                                       .delay = view->freezesUsedTextDelay,
                                       .easing = view->freezesUsedTextEasing,
                                       .playStyle = ZORTweenerBasePlayStyle::PingPongOnce});
  pulse->onTweenBegan += {this, [this] {
                            isFreezeToBeShown = false;
                            ShowFreezes(*currentlyDisplayedElement());
                          }};

  freezeSequenceController = engine::Make<ZORTweenSequenceController>();
  freezeSequenceController->AddTweeners(
      {ZORScaleTweener::GetPooledTween(
           FULL_SIZE, view->scaleUpScale, freeze, false,
           {.duration = view->scaleUpDuration, .delay = view->scaleUpDelay, .animCurve = view->scaleUpCurve}),
       ZORScaleTweener::GetPooledTween(view->scaleUpScale, view->scaleDownScale, freeze, false,
                                       {.duration = view->scaleDownDuration, .delay = view->scaleDownDelay}),
       ZORPositionTweener::GetPooledTween(start, end, freeze, true,
                                          {.duration = view->positionTweenDuration,
                                           .delay = view->positionTweenDelay,
                                           .easing = view->positionEasing,
                                           .onComplete = {this, &ZORDailyStreakHubController::OnFreezeLanded}}),
       ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, group,
                                                  {.duration = view->fadeOutDuration, .delay = view->fadeOutDelay}),
       pulse});
  freezeSequenceController->onSequenceCompleted += {this, [this](bool, bool) {
                                                      if (flyingFreeze) flyingFreeze->Destroy();
                                                    }};
  freezeSequenceController->StartSequence();
}

void ZORDailyStreakHubController::OnFreezeLanded() {
  const auto view = currentlyDisplayedElement();
  view->dailyStreakCalendar->MarkYesterdayFrozenDay();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::dailyStreakFreezeUsedLands);
  // The caption now says that the streak is protected, unless the player has already won today.
  if (ZORDailyStreakManager::instance()->IsActivityLogged(today)) return;
  const auto caption = view->textDayStreak;
  const auto pulse =
      ZORScaleTweener::GetPooledTween(FULL_SIZE, FULL_SIZE * CAPTION_PULSE_SCALE, caption->transform(), false,
                                      {.duration = CAPTION_PULSE_SECONDS,
                                       .easing = view->freezesUsedTextEasing,
                                       .playStyle = ZORTweenerBasePlayStyle::PingPongOnce});
  caption->text(ZORLocalization::Get(Key::DAILY_STREAK_HUB_DAY_STREAK_PROTECTED));
  pulse->Start();
}

}  // namespace ZOR
