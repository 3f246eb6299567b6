#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

// The won days, and the missed days for which a freeze was used. The streak is always calculated from these days. Days
// are whole numbers such as 20240305, which sort by date and don't depend on the time zone.
struct ZORStreakDays {
  using Days = std::set<int32_t>;

  Days won;
  Days frozen;

  bool IsWon(engine::DateTime day) const;
  // False for a won day, even if another device has used a freeze for it.
  bool IsFrozen(engine::DateTime day) const;
  bool IsWonOrFrozen(engine::DateTime day) const { return IsWon(day) || IsFrozen(day); }

  // Counts the won days backwards from today until there is a gap. If today isn't won yet, this is no gap.
  int32_t CountStreak(engine::DateTime today) const;
  // Empty if there was no win yet. Ignores days after today.
  std::optional<engine::DateTime> GetLastWin(engine::DateTime today) const;
  // 0 if today is won or frozen.
  int32_t GetDaysSinceLastWinOrFreeze(engine::DateTime today) const;
  // The missed days since the last win before today, the earliest first. Returns at most numFreezes days.
  std::vector<engine::DateTime> GetDaysToFreeze(engine::DateTime today, int32_t numFreezes) const;

  // Removes the freezes of today and later days, which come from a clock that was ahead. Freezes before a won day stay.
  // Returns how many were removed.
  int32_t ThawDaysToCome(engine::DateTime today);

  // Whether all days from Sunday to Saturday are won.
  bool IsPerfectWeek(engine::DateTime today) const;
  // Whether the next win makes the week perfect.
  bool IsAlmostPerfectWeek(engine::DateTime today) const;

 private:
  bool AreFirstDaysOfWeekWon(engine::DateTime today, int32_t count) const;
};

}  // namespace ZOR
