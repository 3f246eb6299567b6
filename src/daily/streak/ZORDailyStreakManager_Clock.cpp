#include <algorithm>
#include <cstdlib>
#include <utility>

#include "daily/streak/ZORDailyStreakManager.h"
#include "foundation/ClockHistory.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using engine::DateTime;

constexpr int32_t MAX_DAYS_WRONG = 60;

int32_t DaysBetween(DateTime from, DateTime to) {
  return (to.date() - from.date()).days();
}

}  // namespace

// A clock that leaps was wrong, or is wrong now. What it spends until it is back costs nothing.
void ZORDailyStreakManager::FollowClock(DateTime day) {
  const DateTime before = std::exchange(_lastCheckForFreezeUse, day);
  const int32_t numDays = DaysBetween(before, day);
  // The day that it would be without the leap, or a later one: the player may have been away.
  const int32_t numDaysLater = DaysBetween(_dayBeforeLeap, day) - _numDaysSinceLeap;
  const bool isBack = numDaysLater >= -1 && numDaysLater < std::abs(numDays) && std::abs(numDays) > 1;
  if (!isBack && numDays >= -1 && day <= before.AddDays(ClockHistory::MAX_DAYS)) {
    _numDaysSinceLeap += numDays;
    // Who comes back after some weeks, and plays on for longer, was away.
    const bool wasAway = numDaysLater > 0 && numDaysLater <= MAX_DAYS_WRONG;
    if (wasAway && _numDaysSinceLeap > MAX_DAYS_WRONG) _dayBeforeLeap = {};
    return;
  }
  // From one wrong date to the next: nobody is back before the day on which the first one began.
  const bool wasBehind = DaysBetween(_dayBeforeLeap, before) - _numDaysSinceLeap < -ClockHistory::MAX_DAYS;
  if (!isBack && wasBehind && _numDaysSinceLeap <= MAX_DAYS_WRONG) return;
  const int32_t freezes = _streakFreezeInventory.freezesAvailable();
  if (isBack) MakeUpForWrongClock();
  _dayBeforeLeap = isBack || _days.won.empty() ? DateTime() : before;
  _freezesBeforeLeap = freezes;
  _numDaysSinceLeap = _numWinsSinceLeap = 0;
}

// Nobody can tell when the days of a wrong clock began, so each of its wins stands for one that was missed meanwhile:
// the first ones, unless so many are left that freezes can't bridge them. Then the streak has begun anew since.
void ZORDailyStreakManager::MakeUpForWrongClock() {
  const DateTime today = _lastCheckForFreezeUse, leap = _dayBeforeLeap.date();
  std::vector<int32_t> missed;
  ZORStreakDays before = _days;
  for (DateTime day = _days.GetLastWin(leap).value_or(leap); day < today.date(); day = day.AddDays(1)) {
    if (_days.IsWon(day) || (day < leap && _days.IsFrozen(day))) continue;
    missed.push_back(ZORUtil::ConvertDateToInt(day));
    if (day < leap) before.frozen.insert(missed.back());  // a clock that went back may have thawed it
  }
  const auto numWon = std::min<std::ptrdiff_t>(_numWinsSinceLeap, std::ssize(missed));
  const auto numLeft = std::ssize(missed) - numWon;
  const bool isTodayWon = _numWinsSinceLeap > numWon;

  const int32_t streak = before.CountStreak(leap);
  const int32_t freezesNow = _streakFreezeInventory.freezesAvailable();
  _streakFreezeInventory.freezesAvailable(0);  // or there is no room for what the streak would have earned
  int32_t freezes = _freezesBeforeLeap;
  for (int32_t i = 1; i <= numWon + isTodayWon; ++i) freezes += GetRewardForStreak(streak + i).amount;
  freezes = std::max(freezes, freezesNow);

  const bool isBridged = numLeft <= freezes;
  const auto first = missed.begin() + (isBridged ? 0 : numLeft);
  _days.won.insert(first, first + numWon);
  _days.frozen.insert(first + numWon, missed.end());
  freezes -= isBridged ? static_cast<int32_t>(numLeft) : 0;
  _streakFreezeInventory.freezesAvailable(std::min(freezes, _streakFreezeInventory.GetMaximumFreezes()));
  if (isTodayWon) _days.won.insert(ZORUtil::ConvertDateToInt(today));
}

}  // namespace ZOR
