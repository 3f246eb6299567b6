#pragma once

#include "engine/core/DateTime.h"

namespace ZOR {

// The time between two dates, exactly and in calendar days. From 23:55 to 0:05 the two are ten minutes and one day.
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
