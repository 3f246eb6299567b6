#include <algorithm>
#include <cstdlib>
#include <utility>

#include "daily/streak/ZORDailyStreakManager.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using engine::DateTime;

constexpr int32_t MAX_LEAPS = 5;
constexpr int32_t MAX_DAYS_STEP = 2;  // from one evening to the next, also for who has missed one
constexpr int32_t MAX_DAYS_AWAY = 8;  // for whom the streak may go on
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
  const int32_t numDays = DaysBetween(before, day);
  if (numDays >= 0 && numDays <= MAX_DAYS_STEP) {
    for (Leap& leap : _leaps) leap.numDays += numDays;
    // A clock by which the player goes on for so long is right, unless its date is out of all reason.
    std::erase_if(_leaps, [day](const Leap& leap) {
      return leap.numDays > MAX_DAYS_WRONG && std::abs(leap.GetDaysLater(day)) <= MAX_DAYS_WRONG;
    });
  } else {
    Leap here{before, _days, _streakFreezeInventory.freezesAvailable(), _highestWinStreak};
    here.hasSeemedWrong = GoOnByRightClock(here);
    _leaps.push_back(here);
    if (std::ssize(_leaps) > MAX_LEAPS) _leaps.erase(_leaps.begin());
  }
  // Where another device's days are still to come, this clock is behind, and they stay.
  if (day < before) _streakFreezeInventory.AwardFreezes(_days.ThawDaysToCome(day));
}

int32_t ZORDailyStreakManager::Leap::GetDaysLater(DateTime day) const {
  return DaysBetween(dayBefore, day) - numDays;
}

// Nobody can tell which one was right, so it is the one by which the player has missed the least: this clock, or one of
// those before.
bool ZORDailyStreakManager::GoOnByRightClock(const Leap& here) {
  const DateTime today = _lastCheckForFreezeUse;
  const auto stay = [&, dayOfReturn = _dayOfReturn, hasWonDayOfReturn = _hasWonDayOfReturn] {
    _days = here.days;
    _streakFreezeInventory.freezesAvailable(here.freezes);
    _highestWinStreak = here.highestWinStreak;
    _dayOfReturn = dayOfReturn;
    _hasWonDayOfReturn = hasWonDayOfReturn;
  };
  ZORStreakDays asItIs = _days;
  for (const DateTime missed : GetDaysToFreeze()) asItIs.frozen.insert(ZORUtil::ConvertDateToInt(missed));
  int32_t longest = asItIs.CountStreak(today);

  // Whoever is back may have been away meanwhile, so a clock that was ahead seems to go back by less.
  const int32_t numDays = here.GetDaysLater(today);
  const int32_t limit = numDays < 0 ? std::max(-numDays - 1, MAX_DAYS_AWAY) : numDays - 1;
  const Leap* right = nullptr;
  for (const Leap& leap : _leaps) {
    const int32_t later = leap.GetDaysLater(today);
    if (later < -1 || later > limit) continue;
    GoOnFrom(leap);
    const int32_t streak = _days.CountStreak(today);
    const bool isNearer = !right || std::abs(later) <= std::abs(right->GetDaysLater(today));
    if (streak > longest || (streak == longest && isNearer)) {
      longest = streak;
      right = &leap;
    }
    stay();
  }
  if (!right) return false;
  GoOnFrom(*right);
  lastDayAttemptedShowStreakHubStartup = today;  // no freeze was used
  return true;
}

// Nobody can tell when the days of a wrong clock began, so each of its wins stands for one that was missed meanwhile:
// the first ones, and if freezes can't bridge the others, also the last ones, on which the streak has begun anew.
void ZORDailyStreakManager::GoOnFrom(const Leap& leap) {
  const DateTime today = _lastCheckForFreezeUse;
  const ZORStreakDays now = std::exchange(_days, leap.days);
  if (leap.hasSeemedWrong) _days.won.insert(now.won.begin(), now.won.end());  // and what was won since may be right
  std::vector<int32_t> missed;
  for (DateTime day = leap.dayBefore.date(); day < today.date(); day = day.AddDays(1)) {
    if (!_days.IsWonOrFrozen(day)) missed.push_back(ZORUtil::ConvertDateToInt(day));
  }
  const auto numWon = std::min<std::ptrdiff_t>(leap.numWins, std::ssize(missed));
  const bool isTodayWon = leap.numDaysWon > std::ssize(missed);

  const int32_t streak = _days.CountStreak(leap.dayBefore);
  _highestWinStreak = std::max(leap.highestWinStreak, streak + leap.numDaysWon);
  _streakFreezeInventory.freezesAvailable(0);  // or there is no room for what the streak would have earned
  int32_t earned = 0, earnedAnew = 0;
  for (int32_t i = leap.days.CountStreak(leap.dayBefore) + 1; i <= streak; ++i) earned += GetRewardForStreak(i).amount;
  for (int32_t i = 1; i <= numWon + isTodayWon; ++i) {
    earned += GetRewardForStreak(streak + i).amount;
    earnedAnew += GetRewardForStreak(i).amount;
  }
  const int32_t freezes = leap.freezes + std::max(earned, earnedAnew);
  _streakFreezeInventory.freezesAvailable(std::min(freezes, _streakFreezeInventory.GetMaximumFreezes()));

  const auto numLeft = std::ssize(missed) - numWon;
  const bool isBridged = numLeft <= freezes;
  const auto afterFirst = missed.begin() + (isBridged ? numWon : std::min(numWon, numLeft - 1));  // they don't touch
  _days.won.insert(missed.begin(), afterFirst);
  if (isBridged) {
    _days.frozen.insert(afterFirst, missed.end());
  } else {
    _days.won.insert(missed.end() - numWon, missed.end());
  }
  if (isTodayWon) _days.won.insert(ZORUtil::ConvertDateToInt(today));
  _dayOfReturn = leap.numWins > 0 ? today : DateTime();
  _hasWonDayOfReturn = leap.numWins > std::ssize(missed);
}

// Nobody knows whether the wrong clock's last win was that day's. Who wins once more needs no answer, and for the
// others the day is no missed one.
void ZORDailyStreakManager::FillDayOfReturn(DateTime today) {
  if (_dayOfReturn == DateTime() || _dayOfReturn.date() >= today.date()) return;
  const DateTime day = std::exchange(_dayOfReturn, {});
  if (_days.IsWonOrFrozen(day)) return;
  (_hasWonDayOfReturn ? _days.won : _days.frozen).insert(ZORUtil::ConvertDateToInt(day));
  if (_hasWonDayOfReturn) _streakFreezeInventory.AwardFreezes(GetRewardForStreak(_days.CountStreak(day)).amount);
  lastDayAttemptedShowStreakHubStartup = today;  // no freeze was used
}

}  // namespace ZOR
