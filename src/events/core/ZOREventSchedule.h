#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/scene/Fields.h"

namespace ZOR {

// When a kind of event takes place: each week from the same day and hour on, for some days.
struct ZOREventSchedule {
  engine::DayOfWeek eventRefreshDayOfWeek = engine::DayOfWeek::Sunday;
  int32_t eventRefreshHour = 10;
  int32_t eventDurationInDays = 7;

  struct Period {
    engine::DateTime start;
    engine::DateTime end;
  };

  // GetNextPeriod returns the first period that begins after the date. GetLatestPeriod returns the last period that has
  // begun by the date.
  Period GetNextPeriod(engine::DateTime date) const;
  Period GetLatestPeriod(engine::DateTime date) const { return GetNextPeriod(date.AddDays(-7)); }

  // The week of the year, from 1 to 53, which decides the event that takes place. Days before the year's first Sunday
  // belong to the last week of the year before. If that was a 53rd week, they count as week 1.
  static int32_t GetWeekIndexForDate(engine::DateTime date);
  engine::DateTime GetSundayOf(engine::DateTime start) const;
  // The id of a definition that was made for one week of one year. The id is the date of the week's Sunday, as in
  // 20261220.
  static int32_t GetIdOfSunday(engine::DateTime sunday) {
    return sunday.year() * 10'000 + sunday.month() * 100 + sunday.day();
  }

  void Fields(engine::FieldVisitor& fields);
};

}  // namespace ZOR
