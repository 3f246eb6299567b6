#pragma once

#include <cstdint>
#include <vector>

#include "daily/streak/ZORDailyStreakCalendarDay.h"
#include "engine/core/DateTime.h"

namespace ZOR {

// One week of the streak, from Sunday to Saturday. Days are won, frozen or open, or have a gift. The calendar keeps the
// day for which it was made, so that a celebration can go on after midnight.
class ZORDailyStreakCalendar final : public engine::Component {
 public:
  // Shows the week without an animation.
  void Configure(engine::DateTime argToday, StreakWeekOf week, StreakWeekGap gap);

  // Null if the template has too few days.
  engine::Ref<ZORDailyStreakCalendarDay> GetToday() const { return GetDay(0); }
  void MarkCurrentCompletedStreakDay(bool argRewardEarned, const engine::Callback<>& argOnComplete = nullptr);
  engine::Ref<ZORDailyStreakCalendarDay> GetYesterday() const { return GetDay(-1); }
  void MarkYesterdayFrozenDay();
  // Whether a streak of this length gets a special celebration.
  static bool IsMilestone(int32_t streak);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORDailyStreakCalendarDay> GetDay(int32_t daysFromToday) const;

  std::vector<engine::Ref<ZORDailyStreakCalendarDay>> streakDays;  // the first one is Sunday

  engine::DateTime today;
};

}  // namespace ZOR
