#pragma once

#include "engine/core/DateTime.h"

namespace ZOR {

// The time between two dates, both exactly and in calendar days. Between 23:55 and 0:05 lie ten minutes, but one
// calendar day.
class ZORTimeSpan {
 public:
  ZORTimeSpan(engine::DateTime argStartDate, engine::DateTime argEndDate)
      : _spanBetweenTimes(argEndDate - argStartDate), _spanBetweenDates(argEndDate.date() - argStartDate.date()) {}

  engine::TimeSpan spanBetweenTimes() const { return _spanBetweenTimes; }
  engine::TimeSpan spanBetweenDates() const { return _spanBetweenDates; }

 private:
  engine::TimeSpan _spanBetweenTimes;
  engine::TimeSpan _spanBetweenDates;
};

}  // namespace ZOR
