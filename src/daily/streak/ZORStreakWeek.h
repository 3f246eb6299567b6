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

// The week that holds today, or yesterday: on a Sunday that one has just ended.
enum class StreakWeekOf : uint8_t { Today, Yesterday };

// From Sunday to Saturday. Days to come show a gift where their streak will earn a freeze; today's does, too, while it
// is left open and the win has earned one. An award that yesterday's panel didn't come to show is no gift of today.
std::array<StreakDayState, 7> GetStreakWeek(const ZORStreakDays& days, engine::DateTime today, StreakWeekOf week,
                                            StreakWeekGap gap, bool hasEarnedFreeze,
                                            const std::function<bool(int32_t streak)>& earnsFreeze);

}  // namespace ZOR
