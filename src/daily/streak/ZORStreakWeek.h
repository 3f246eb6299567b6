#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "daily/streak/ZORStreakDays.h"

namespace ZOR {

// What a day of the week strip shows.
enum class StreakDayState : int32_t { Empty = 0, Completed = 1, Frozen = 2, Reward = 3, RewardCompleted = 4 };

// What the strip leaves open, because it is about to be shown with some movement.
enum class StreakWeekGap : uint8_t { None, Today, Yesterday };

// The week of today or that of yesterday. On a Sunday, yesterday's week has just ended.
enum class StreakWeekOf : uint8_t { Today, Yesterday };

// From Sunday to Saturday. A day to come shows a gift if its streak will earn a freeze. Today shows one, too, while it
// is left open and today's win has earned a freeze. A freeze from yesterday's win is no gift for today.
std::array<StreakDayState, 7> GetStreakWeek(const ZORStreakDays& days, engine::DateTime today, StreakWeekOf week,
                                            StreakWeekGap gap, bool hasEarnedFreeze,
                                            const std::function<bool(int32_t streak)>& earnsFreeze);

}  // namespace ZOR
