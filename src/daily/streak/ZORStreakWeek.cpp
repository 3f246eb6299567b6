#include "daily/streak/ZORStreakWeek.h"

namespace ZOR {

std::array<StreakDayState, 7> GetStreakWeek(const ZORStreakDays& days, engine::DateTime today, StreakWeekOf week,
                                            StreakWeekGap gap, bool hasEarnedFreeze,
                                            const std::function<bool(int32_t streak)>& earnsFreeze) {
  using enum StreakDayState;
  std::array<StreakDayState, 7> states{};
  const int32_t weekday = static_cast<int32_t>(today.dayOfWeek());
  const int32_t todayIndex = weekday == 0 && week == StreakWeekOf::Yesterday ? 7 : weekday;
  int32_t streak = days.CountStreak(today) + (days.IsWon(today) ? 0 : 1);
  for (int32_t i = 0; i < 7; ++i) {
    const engine::DateTime day = today.AddDays(i - todayIndex);
    const bool isOpen =
        (gap == StreakWeekGap::Yesterday && i == todayIndex - 1) || (gap == StreakWeekGap::Today && i == todayIndex);
    StreakDayState& state = states[static_cast<size_t>(i)];
    if (i <= todayIndex && days.IsWon(day) && !isOpen) {
      state = Completed;
    } else if (i < todayIndex) {
      state = days.IsFrozen(day) && !isOpen ? Frozen : Empty;
    } else if ((i == todayIndex && hasEarnedFreeze && days.IsWon(day)) || earnsFreeze(streak)) {
      state = Reward;
    }
    if (i >= todayIndex) ++streak;
  }
  return states;
}

}  // namespace ZOR
