#include "daily/streak/ZORDailyStreakManager.h"

#include <algorithm>
#include <iterator>

#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "care/ZORNotificationManager.h"
#include "care/ZORSmartNotificationScheduler.h"
#include "daily/streak/ZORDailyStreakNotificationData.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using engine::DateTime;

constexpr float SECONDS_BETWEEN_CHECKS_FOR_FREEZE_USE = 2.0f;

void RefreshNotifications() {
  if (const auto notifications = ZORNotificationManager::instance()) notifications->RefreshLocalNotifications();
}

engine::Ref<ZORProgressionController> ProgressionBar() {
  const auto ui = ZAVUIManager::instance();
  return ui ? ui->progressionBarController : nullptr;
}

}  // namespace

ENGINE_COMPONENT(ZORDailyStreakManager)

void ZORDailyStreakManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("defaultDailyStreakEnabled", defaultDailyStreakEnabled);
  fields("defaultStreakRewardFrequency", defaultStreakRewardFrequency);
  fields("defaultStreakFreezeOffset", defaultStreakFreezeOffset);
  fields("defaultStreakFreezeUnlock", defaultStreakFreezeUnlock);
  fields("defaultStreakFreezeCapacity", defaultStreakFreezeCapacity);
  fields("notificationData", notificationData);
  fields("dailyStreakPopupConfig", dailyStreakPopupConfig);
}

void ZORDailyStreakManager::DoFirstUpdate() {
  ActivateRemoteConfigValues();
  const auto app = ZORGameManagerBase::instance();
  if (app->isFreshInstall() && IsFeatureEnabled()) shouldShowDailyStreakNewFeaturePopup = false;
  TryUseAvailableStreakFreezes();
  RaiseHighestStreak();
  const auto notifications = ZORNotificationManager::instance();
  if (notifications && IsFeatureEnabled()) notifications->RegisterNotificationProvider(this);
  // Today's win isn't celebrated again after a restart of the game.
  if (IsActivityLogged(ZORDateTime::Now())) SetLastSeenWinAnimationsDay(ZORDateTime::Now());
}

void ZORDailyStreakManager::ActivateRemoteConfigValues() {
  firebaseDailyStreakEnabled = isInAppDefaultValueDailyStreakEnabled();
  _streakFreezeInventory.Configure(defaultStreakRewardFrequency, defaultStreakFreezeOffset, defaultStreakFreezeUnlock,
                                   defaultStreakFreezeCapacity);
  if (const auto bar = ProgressionBar()) bar->UpdateDailyStreakUITracker();
}

void ZORDailyStreakManager::DoUpdate(ZORTimeVals argTimeVals) {
  checkForUsingFreezeTimer += argTimeVals.deltaRealTime();
  if (checkForUsingFreezeTimer <= SECONDS_BETWEEN_CHECKS_FOR_FREEZE_USE) return;
  checkForUsingFreezeTimer -= SECONDS_BETWEEN_CHECKS_FOR_FREEZE_USE;
  UseFreezesOnNewDay();
}

// Uses streak freezes for missed days, once a day. Today's date in lastDayAttemptedShowStreakHubStartup keeps the game
// from announcing these freezes at its next start.
void ZORDailyStreakManager::UseFreezesOnNewDay() {
  if (ZORDateTime::Today() == _lastCheckForFreezeUse.date()) return;
  if (TryUseAvailableStreakFreezes()) lastDayAttemptedShowStreakHubStartup = ZORDateTime::Now();
  if (const auto bar = ProgressionBar()) bar->UpdateDailyStreakUITracker();
}

// --- Wins ---

bool ZORDailyStreakManager::ShouldAvoidLoggingStreakForCurrentDeal() const {
  const auto deal = DealInPlay();
  return !deal || deal->type() == ZORDealBaseType::Multi;
}

void ZORDailyStreakManager::LogDailyWinStreak(DateTime argDate, bool argAwardRewards, bool argRefreshNotifications) {
  UseFreezesOnNewDay();  // before the first win of a new day counts
  const int32_t day = ZORUtil::ConvertDateToInt(argDate);
  const bool isNewDay = _days.won.insert(day).second;
  shouldShowDailyStreakNewFeaturePopup = false;
  lastWinDate = ZORDateTime::Now();
  if (!isNewDay) return;

  // Gives back the freeze if the day was won after all. This happens when a win is only recorded after midnight.
  if (_days.frozen.erase(day) > 0) _streakFreezeInventory.AwardFreezes(1);
  const int32_t streak = GetCurrentStreak(argDate);
  _highestWinStreak = std::max(_highestWinStreak, streak);
  if (argAwardRewards) AwardRewardsForStreak(streak);
  // After a win that counts for an earlier day, uses freezes for the missed days since then.
  if (argDate.date() < ZORDateTime::Today()) TryUseAvailableStreakFreezes();
  if (ZORSmartNotificationScheduler::Static_IsCapabilityEnabled()) {
    ZORSmartNotificationScheduler::instance()->IncrementHistoryForTag(ZORSmartNotificationTag::Streak);
  }
  if (argRefreshNotifications) RefreshNotifications();
  if (std::ssize(_days.won) >= ACTIVITY_DATES_SIZE_LIMIT) {
    _days.won.erase(_days.won.begin(), std::next(_days.won.begin(), ACTIVITY_DATES_DAYS_TO_REMOVE_ON_LIMIT));
  }
}

void ZORDailyStreakManager::RaiseHighestStreak() {
  _highestWinStreak = std::max(_highestWinStreak, GetCurrentStreak());
}

int32_t ZORDailyStreakManager::GetLastStreakDayIndex() const {
  const auto lastWin = _days.GetLastWin(ZORDateTime::Now());
  return lastWin ? static_cast<int32_t>(lastWin->dayOfWeek()) : -1;
}

// --- Freezes ---

ZORDailyStreakManager::Reward ZORDailyStreakManager::GetRewardForStreak(int32_t argStreak) const {
  const bool isFreeze = _streakFreezeInventory.ShouldAwardStreakFreeze(argStreak) && CanReceiveStreakFreezeRewards();
  return isFreeze ? Reward{RewardType::Freeze, 1} : Reward{};
}

bool ZORDailyStreakManager::ShouldShowGiftBoxForStreak(int32_t argStreak) const {
  return GetRewardForStreak(argStreak).type == RewardType::Freeze;
}

void ZORDailyStreakManager::AwardRewardsForStreak(int32_t argStreak) {
  const Reward reward = GetRewardForStreak(argStreak);
  _pendingFreezeAward = reward.type == RewardType::Freeze && _streakFreezeInventory.AwardFreezes(reward.amount);
  if (_pendingFreezeAward) showUiTrackerBadge = true;
}

bool ZORDailyStreakManager::TryUseAvailableStreakFreezes() {
  _lastCheckForFreezeUse = ZORDateTime::Now();
  _streakFreezeInventory.AwardFreezes(_days.ThawDaysToCome(_lastCheckForFreezeUse));
  const auto missed = _days.GetDaysToFreeze(_lastCheckForFreezeUse, _streakFreezeInventory.freezesAvailable());
  if (missed.empty()) return false;
  for (const DateTime day : missed) {
    _days.frozen.insert(ZORUtil::ConvertDateToInt(day));
    _streakFreezeInventory.UseFreeze();
  }
  RefreshNotifications();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::DAILY_STREAK_FREEZE_USED);
  if (_streakFreezeInventory.freezesAvailable() == 0) HideUITrackerBadge();
  return true;
}

// --- What players have seen ---

void ZORDailyStreakManager::HideUITrackerBadge() {
  showUiTrackerBadge = false;
  if (const auto bar = ProgressionBar()) bar->RemoveUITrackerBadge();
}

bool ZORDailyStreakManager::HasSeenDailyStreakAnimationsToday() const {
  return lastSeenWinAnimationsDate.date() == ZORDateTime::Today();
}

bool ZORDailyStreakManager::ShouldShowStreakHubStartup() const {
  const DateTime today = ZORDateTime::Today();
  return IsFeatureEnabled() && IsDateFrozen(today.AddDays(-1)) && GetCurrentStreak() > 0 &&
         lastDayAttemptedShowStreakHubStartup.date() != today;
}

// --- Customer support ---

void ZORDailyStreakManager::AttemptRestoreStreakFromUrl(const std::string& argRestoreStreak,
                                                        const std::string& argRestoreHash) {
  if (!STREAK_RESTORE_MD5_SALT.Accepts(argRestoreStreak, argRestoreHash,
                                       "Streak restore hash code does not match. Restore streak = {0}.")) {
    return;
  }
  int32_t streak = 0;
  if (!engine::ParseWhole(argRestoreStreak, streak) || streak < 1) {
    ZORLogger::LogErrorFormat("A streak of {0} can't be restored", argRestoreStreak);
    return;
  }
  const int32_t current = GetCurrentStreak();
  if (current < streak) SetStreakManually(streak, current);
}

void ZORDailyStreakManager::SetStreakManually(int32_t argNewStreak, int32_t argOldStreak) {
  const DateTime now = ZORDateTime::Now();
  const int32_t streak = std::min(argNewStreak, ACTIVITY_DATES_SIZE_LIMIT - 1);
  // The streak ends today or, without a win today, yesterday.
  const DateTime lastDay = IsActivityLogged(now) ? now : now.AddDays(-1);
  _days = {};
  int32_t numFreezes = 0;
  for (int32_t i = 1; i <= streak; ++i) {
    _days.won.insert(_days.won.begin(), ZORUtil::ConvertDateToInt(lastDay.AddDays(1 - i)));
    if (i > argOldStreak) numFreezes += GetRewardForStreak(i).amount;
  }
  _streakFreezeInventory.AwardFreezes(numFreezes);
  RaiseHighestStreak();
  shouldShowDailyStreakNewFeaturePopup = false;
  lastWinDate = lastSeenWinAnimationsDate = lastDay;
  RefreshNotifications();
}

}  // namespace ZOR
