#include "events/core/ZOREventSchedule.h"

#include "engine/core/DayOfWeekNames.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ZOREventSchedule::Period ZOREventSchedule::GetNextPeriod(engine::DateTime date) const {
  engine::DateTime start =
      ZORUtil::FindNextDayAfterDate(date.date().AddDays(-1), eventRefreshDayOfWeek).AddHours(eventRefreshHour);
  if (start <= date) start = start.AddDays(7);
  return {start, start.AddDays(eventDurationInDays)};
}

int32_t ZOREventSchedule::GetWeekIndexForDate(engine::DateTime date) {
  constexpr auto RULE = CalendarWeekRule::FirstFullWeek;
  const int32_t week = ZORUtil::GetWeekOfYear(date, RULE, engine::DayOfWeek::Sunday);
  const int32_t weeks = ZORUtil::GetTotalNumberOfWeeksInYear(date.year(), RULE, engine::DayOfWeek::Sunday);
  return (week - 1) % weeks + 1;
}

engine::DateTime ZOREventSchedule::GetSundayOf(engine::DateTime start) const {
  return start.date().AddDays(-static_cast<int32_t>(start.dayOfWeek()));
}

void ZOREventSchedule::Fields(engine::FieldVisitor& fields) {
  fields("eventRefreshDayOfWeek", eventRefreshDayOfWeek);
  fields("eventRefreshHour", eventRefreshHour);
  fields("eventDurationInDays", eventDurationInDays);
}

}  // namespace ZOR
