#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

struct ZORDayMonth {
  int32_t day = 0;
  int32_t month = 0;

  ZORDayMonth() = default;
  ZORDayMonth(int32_t argDay, int32_t argMonth) : day(argDay), month(argMonth) {}
  explicit ZORDayMonth(engine::DateTime date) : day(date.day()), month(date.month()) {}
};

// A season that comes back every year, such as 20 December to 5 January, both days included. Shorter periods inside the
// season can be cut out.
class ZOREventPeriod {
 public:
  enum class Embedded { CutOut, Ignored };

  std::string title;
  int32_t yearLastHandled = 0;
  ZORDayMonth startDate;
  ZORDayMonth endDate;

  ZOREventPeriod() = default;
  ZOREventPeriod(int32_t argStartMonth, int32_t argStartDay, int32_t argEndMonth, int32_t argEndDay)
      : startDate(argStartDay, argStartMonth), endDate(argEndDay, argEndMonth) {}

  const std::vector<ZOREventPeriod>& embeddedPeriods() const { return _embeddedPeriods; }
  // Cuts a shorter period out of this one. A period that isn't shorter, or doesn't lie completely inside this one, is
  // ignored.
  void AddEmbeddedPeriod(const ZOREventPeriod& argPeriod);

  bool ContainsDayMonth(ZORDayMonth argDayMonth, Embedded argEmbedded = Embedded::CutOut) const;
  bool ContainsDate(engine::DateTime argDate, Embedded argEmbedded = Embedded::CutOut) const;
  // Whether both ends of the other period lie inside this one.
  bool ContainsEventPeriod(const ZOREventPeriod& argPeriod) const;
  // The year in which the season around a date began; 1 when the date is in no season.
  int32_t GetStartYearForDate(engine::DateTime argDate) const;

 private:
  std::vector<ZOREventPeriod> _embeddedPeriods;
};

}  // namespace ZOR
