#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "daily/streak/ZORStreakDays.h"

namespace ZOR {

// What one day in the streak's week shows.
enum class StreakDayState : int32_t { Empty = 0, Completed = 1, Frozen = 2, Reward = 3, RewardCompleted = 4 };

// A day that shows as open at first, because an animation is about to fill it.
enum class StreakWeekGap : uint8_t { None, Today, Yesterday };

// Whether to show the week of today or that of yesterday. On Sundays these are different weeks.
enum class StreakWeekOf : uint8_t { Today, Yesterday };

// Returns the state of each day from Sunday to Saturday. A future day shows a gift if its streak will bring a freeze.
// Today shows a gift if today's win has brought one that is still to be opened.
std::array<StreakDayState, 7> GetStreakWeek(const ZORStreakDays& days, engine::DateTime today, StreakWeekOf week,
                                            StreakWeekGap gap, bool hasEarnedFreeze,
                                            const std::function<bool(int32_t streak)>& earnsFreeze);

}  // namespace ZOR
