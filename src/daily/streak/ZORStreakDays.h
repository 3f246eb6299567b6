#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

// The days that were won, and those that a freeze has bridged. The streak and all that belongs to it follow from them
// and from a day, so no flight can set them at odds. Days are whole numbers such as 20240305, which sort by date and
// know no time zone.
struct ZORStreakDays {
  using Days = std::set<int32_t>;

  Days won;
  Days frozen;

  bool IsWon(engine::DateTime day) const;
  // A day that was won needs no freeze, though another device may have spent one on it.
  bool IsFrozen(engine::DateTime day) const;
  bool IsWonOrFrozen(engine::DateTime day) const { return IsWon(day) || IsFrozen(day); }

  // Won days without a gap, counted back from a day that may still be won: it breaks the streak only once it is over.
  int32_t CountStreak(engine::DateTime today) const;
  // None before the first one. Days after today are left out.
  std::optional<engine::DateTime> GetLastWin(engine::DateTime today) const;
  // Since the last day that was won or frozen; 0 when that is today.
  int32_t GetDaysSinceLastWinOrFreeze(engine::DateTime today) const;
  // Those missed since the last win before today, the first ones first: as many as there are freezes for.
  std::vector<engine::DateTime> GetDaysToFreeze(engine::DateTime today, int32_t numFreezes) const;

  // Those that were frozen before they came need it no more, unless they bridge a gap before a win. Answers how many
  // there were.
  int32_t ThawDaysToCome(engine::DateTime today);

  // From Sunday to Saturday, with more than those seven days behind it or just them.
  bool IsPerfectWeek(engine::DateTime today) const;
  // The next win makes it one.
  bool IsAlmostPerfectWeek(engine::DateTime today) const;

 private:
  bool AreFirstDaysOfWeekWon(engine::DateTime today, int32_t count) const;
};

}  // namespace ZOR
