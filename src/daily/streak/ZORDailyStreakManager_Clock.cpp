#include <algorithm>
#include <cstdlib>
#include <utility>

#include "daily/streak/ZORDailyStreakManager.h"
#include "foundation/ClockHistory.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using engine::DateTime;

constexpr int32_t MAX_LEAPS = 8;
constexpr int32_t MAX_DAYS_WRONG = 60;

int32_t DaysBetween(DateTime from, DateTime to) {
  return (to.date() - from.date()).days();
}

}  // namespace

// A clock that leaps was wrong, or is wrong now: which one shows only when it leaps again. So how the streak stood is
// kept with each leap, and it goes on from there when the clock is back to what it would say by now.
void ZORDailyStreakManager::FollowClock(DateTime day) {
  const DateTime before = std::exchange(_lastCheckForFreezeUse, day);
  if (before == DateTime()) return;
  Leap here{.dayBefore = before.date(),
            .lastWin = _days.GetLastWin(before).value_or(before.date().AddDays(-1)),
            .streak = _days.CountStreak(before),
            .numDaysBefore = _numDaysWithoutLeap};
  // Where another device's days are still to come, this clock is behind, and they stay.
  if (day < before) _streakFreezeInventory.AwardFreezes(_days.ThawDaysToCome(day));
  here.freezes = _streakFreezeInventory.freezesAvailable();

  const int32_t numDays = DaysBetween(before, day);
  const auto getDaysLater = [day](const Leap& leap) { return DaysBetween(leap.dayBefore, day) - leap.numDays; };
  int32_t numDaysLater = numDays;  // than without the leap: the player may have been away
  auto nearest = _leaps.end();
  for (auto leap = _leaps.begin(); leap != _leaps.end(); ++leap) {
    const int32_t later = getDaysLater(*leap);
    if (later < -ClockHistory::MAX_DAYS || std::abs(later) >= std::abs(numDaysLater)) continue;
    numDaysLater = later;
    nearest = leap;
  }
  if (nearest != _leaps.end()) {
    MakeUpForWrongClock(*nearest);
    const bool isExact = numDaysLater >= -1 && numDaysLater <= ClockHistory::MAX_DAYS;
    if (isExact && nearest->numDaysBefore >= _numDaysWithoutLeap) {  // else this one may be wrong as well
      _numDaysWithoutLeap = nearest->numDaysBefore + nearest->numDays;
      _leaps.erase(nearest, _leaps.end());
      return;
    }
  } else if (numDays >= -1 && day <= before.AddDays(ClockHistory::MAX_DAYS)) {
    _numDaysWithoutLeap += numDays;
    for (Leap& leap : _leaps) leap.numDays += numDays;
    // A clock by which the player goes on for so long is right, unless its date is out of all reason.
    std::erase_if(_leaps, [&](const Leap& leap) {
      return leap.numDays > MAX_DAYS_WRONG && std::abs(getDaysLater(leap)) <= MAX_DAYS_WRONG;
    });
    return;
  }
  _leaps.push_back(here);
  _numDaysWithoutLeap = 0;
  if (std::ssize(_leaps) > MAX_LEAPS) _leaps.erase(_leaps.begin());
}

// Nobody can tell when the days of a wrong clock began, so each of its wins stands for one that was missed meanwhile:
// the first ones, unless so many are left that freezes can't bridge them. Then the streak has begun anew since.
void ZORDailyStreakManager::MakeUpForWrongClock(const Leap& leap) {
  const DateTime today = _lastCheckForFreezeUse.date();
  std::vector<int32_t> missed;
  int32_t numDays = 0;
  for (DateTime day = leap.lastWin.AddDays(1); day < today; day = day.AddDays(1)) {
    if (day < leap.dayBefore && _days.IsFrozen(day)) continue;
    ++numDays;
    if (!_days.IsWon(day)) missed.push_back(ZORUtil::ConvertDateToInt(day));
  }
  const auto numWon = std::min<std::ptrdiff_t>(leap.numWins, std::ssize(missed));
  const auto numLeft = std::ssize(missed) - numWon;
  const bool isTodayWon = leap.numDaysWon > numDays;
  _highestWinStreak = std::max(_highestWinStreak, leap.streak + leap.numDaysWon);

  int32_t freezes = leap.freezes;
  _streakFreezeInventory.freezesAvailable(0);  // or there is no room for what the streak would have earned
  for (int32_t i = 1; i <= numWon + isTodayWon; ++i) freezes += GetRewardForStreak(leap.streak + i).amount;
  _streakFreezeInventory.freezesAvailable(std::min(freezes, _streakFreezeInventory.GetMaximumFreezes()));

  const auto first = missed.begin() + (numLeft <= freezes ? 0 : numLeft);
  _days.won.insert(first, first + numWon);
  _days.frozen.insert(first + numWon, missed.end());
  if (isTodayWon) _days.won.insert(ZORUtil::ConvertDateToInt(today));
  _dayOfReturn = leap.numWins > 0 ? today : DateTime();
}

}  // namespace ZOR
