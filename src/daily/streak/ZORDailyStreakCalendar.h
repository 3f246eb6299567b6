#pragma once

#include <cstdint>
#include <vector>

#include "daily/streak/ZORDailyStreakCalendarDay.h"
#include "engine/core/DateTime.h"

namespace ZOR {

// The week of the streak, from Sunday to Saturday: won, frozen and open days, and those that will bring a gift. It
// keeps the day that it was made for, so a celebration ends well after midnight, too.
class ZORDailyStreakCalendar final : public engine::Component {
 public:
  // At once, without movement.
  void Configure(engine::DateTime argToday, StreakWeekOf week, StreakWeekGap gap);

  // Today's day, or missing.
  engine::Ref<ZORDailyStreakCalendarDay> GetToday() const { return GetDay(0); }
  void MarkCurrentCompletedStreakDay(bool argRewardEarned, const engine::Callback<>& argOnComplete = nullptr);
  engine::Ref<ZORDailyStreakCalendarDay> GetYesterday() const { return GetDay(-1); }
  void MarkYesterdayFrozenDay();
  // Whether a streak of this length is a special one.
  static bool IsMilestone(int32_t streak);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORDailyStreakCalendarDay> GetDay(int32_t daysFromToday) const;

  std::vector<engine::Ref<ZORDailyStreakCalendarDay>> streakDays;  // from Sunday

  engine::DateTime today;
};

}  // namespace ZOR
