#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "daily/streak/ZORStreakDays.h"

namespace ZOR {

// What one day in the streak's week shows.
enum class StreakDayState : int32_t { Empty = 0, Completed = 1, Frozen = 2, Reward = 3, RewardCompleted = 4 };

// Which day looks empty at first, because an animation is about to fill it.
enum class StreakWeekGap : uint8_t { None, Today, Yesterday };

// Whether to show the week of today or that of yesterday. On Sundays these are different weeks.
enum class StreakWeekOf : uint8_t { Today, Yesterday };

// Returns the state of each day from Sunday to Saturday. A day shows a gift if a win on it brings a freeze, which saves
// the streak on a missed day.
std::array<StreakDayState, 7> GetStreakWeek(const ZORStreakDays& days, engine::DateTime today, StreakWeekOf week,
                                            StreakWeekGap gap, bool hasEarnedFreeze,
                                            const std::function<bool(int32_t streak)>& earnsFreeze);

}  // namespace ZOR
