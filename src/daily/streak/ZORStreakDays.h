#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

// The days that were won, and those that a freeze has bridged. The streak and everything about it are worked out from
// these days, so they agree even after a flight to another time zone. Days are whole numbers such as 20240305, which
// sort by date and know no time zone.
struct ZORStreakDays {
  using Days = std::set<int32_t>;

  Days won;
  Days frozen;

  bool IsWon(engine::DateTime day) const;
  // A day that was won needs no freeze, though another device may have spent one on it.
  bool IsFrozen(engine::DateTime day) const;
  bool IsWonOrFrozen(engine::DateTime day) const { return IsWon(day) || IsFrozen(day); }

  // Counts the won days back from today until there is a gap. Today may still be won, so it is no gap yet.
  int32_t CountStreak(engine::DateTime today) const;
  // None before the first one. Days after today are left out.
  std::optional<engine::DateTime> GetLastWin(engine::DateTime today) const;
  // Since the last day that was won or frozen; 0 when that is today.
  int32_t GetDaysSinceLastWinOrFreeze(engine::DateTime today) const;
  // The days missed since the last win before today, the earliest first, one for each freeze at most.
  std::vector<engine::DateTime> GetDaysToFreeze(engine::DateTime today, int32_t numFreezes) const;

  // Takes the freeze off days that aren't over, unless a later day is won already. Such freezes come from a clock that
  // was ahead. Answers how many there were.
  int32_t ThawDaysToCome(engine::DateTime today);

  // Whether all days from Sunday to Saturday are won.
  bool IsPerfectWeek(engine::DateTime today) const;
  // Whether the next win makes the week perfect.
  bool IsAlmostPerfectWeek(engine::DateTime today) const;

 private:
  bool AreFirstDaysOfWeekWon(engine::DateTime today, int32_t count) const;
};

}  // namespace ZOR
