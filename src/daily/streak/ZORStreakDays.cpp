#include "daily/streak/ZORStreakDays.h"

#include <algorithm>

#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using engine::DateTime;
using enum engine::DayOfWeek;

constexpr int32_t DAYS_IN_WEEK = 7;

// The latest of these days, not counting days after today.
std::optional<DateTime> GetLast(const ZORStreakDays::Days& days, DateTime today) {
  const auto next = days.upper_bound(ZORUtil::ConvertDateToInt(today));
  if (next == days.begin()) return {};
  return ZORUtil::ConvertIntToDate(*std::prev(next));
}

}  // namespace

bool ZORStreakDays::IsWon(DateTime day) const {
  return won.contains(ZORUtil::ConvertDateToInt(day));
}

bool ZORStreakDays::IsFrozen(DateTime day) const {
  return frozen.contains(ZORUtil::ConvertDateToInt(day)) && !IsWon(day);
}

int32_t ZORStreakDays::CountStreak(DateTime today) const {
  int32_t count = 0;
  DateTime day = today;
  do {
    if (IsWon(day)) ++count;
    day = day.AddDays(-1);
  } while (IsWonOrFrozen(day));
  return count;
}

std::optional<DateTime> ZORStreakDays::GetLastWin(DateTime today) const {
  return GetLast(won, today);
}

int32_t ZORStreakDays::GetDaysSinceLastWinOrFreeze(DateTime today) const {
  const DateTime last = std::max(GetLast(won, today).value_or(DateTime()), GetLast(frozen, today).value_or(DateTime()));
  return (today.date() - last).days();
}

std::vector<DateTime> ZORStreakDays::GetDaysToFreeze(DateTime today, int32_t numFreezes) const {
  std::vector<DateTime> days;
  const auto lastWin = GetLastWin(today.AddDays(-1));
  if (!lastWin) return days;
  for (DateTime day = lastWin->AddDays(1); day < today.date() && std::ssize(days) < numFreezes; day = day.AddDays(1)) {
    if (!IsFrozen(day)) days.push_back(day);
  }
  return days;
}

int32_t ZORStreakDays::ThawDaysToCome(DateTime today) {
  const int32_t lastWin = won.empty() ? 0 : *won.rbegin();
  const auto first = frozen.lower_bound(std::max(ZORUtil::ConvertDateToInt(today), lastWin));
  const auto count = static_cast<int32_t>(std::distance(first, frozen.end()));
  frozen.erase(first, frozen.end());
  return count;
}

bool ZORStreakDays::AreFirstDaysOfWeekWon(DateTime today, int32_t count) const {
  const DateTime sunday = today.AddDays(-static_cast<int32_t>(today.dayOfWeek()));
  for (int32_t i = 0; i < count; ++i) {
    if (!IsWon(sunday.AddDays(i))) return false;
  }
  return true;
}

bool ZORStreakDays::IsPerfectWeek(DateTime today) const {
  return AreFirstDaysOfWeekWon(today, DAYS_IN_WEEK) && CountStreak(today) >= DAYS_IN_WEEK;
}

bool ZORStreakDays::IsAlmostPerfectWeek(DateTime today) const {
  return today.dayOfWeek() == (IsWon(today) ? Friday : Saturday) && AreFirstDaysOfWeekWon(today, DAYS_IN_WEEK - 1);
}

}  // namespace ZOR
