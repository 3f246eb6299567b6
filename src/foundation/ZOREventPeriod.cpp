#include "foundation/ZOREventPeriod.h"

#include <algorithm>

namespace ZOR {

namespace {

// Every month counts as 32 days. The numbers of days are only compared with each other, so they needn't be exact.
constexpr int32_t kDaysInMonth = 32;
constexpr int32_t kDaysInYear = 12 * kDaysInMonth;

int32_t DaysBetween(ZORDayMonth from, ZORDayMonth to) {
  const int32_t days = to.day - from.day + kDaysInMonth * (to.month - from.month);
  return days < 0 ? days + kDaysInYear : days;
}

// Whether a period starts again on the day after its end.
bool IsYearRound(const ZOREventPeriod& period) {
  static constexpr int32_t kLastDays[] = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
  const auto [day, month] = period.endDate;
  const bool endsMonth = month >= 1 && month <= 12 && day >= kLastDays[month - 1];
  const ZORDayMonth next = endsMonth ? ZORDayMonth(1, month % 12 + 1) : ZORDayMonth(day + 1, month);
  return period.startDate.day == next.day && period.startDate.month == next.month;
}

}  // namespace

void ZOREventPeriod::AddEmbeddedPeriod(const ZOREventPeriod& argPeriod) {
  const int32_t length = DaysBetween(startDate, endDate);
  const int32_t first = DaysBetween(startDate, argPeriod.startDate);
  const int32_t holeLength = DaysBetween(argPeriod.startDate, argPeriod.endDate);
  const bool isShorter = holeLength < length && !IsYearRound(argPeriod);
  if (isShorter && (first + holeLength <= length || IsYearRound(*this))) _embeddedPeriods.push_back(argPeriod);
}

bool ZOREventPeriod::ContainsDayMonth(ZORDayMonth argDayMonth, Embedded argEmbedded) const {
  const auto holds = [argDayMonth](const ZOREventPeriod& hole) { return hole.ContainsDayMonth(argDayMonth); };
  if (argEmbedded == Embedded::CutOut && std::any_of(_embeddedPeriods.begin(), _embeddedPeriods.end(), holds)) {
    return false;
  }
  return DaysBetween(startDate, argDayMonth) <= DaysBetween(startDate, endDate);
}

bool ZOREventPeriod::ContainsDate(engine::DateTime argDate, Embedded argEmbedded) const {
  return ContainsDayMonth(ZORDayMonth(argDate), argEmbedded);
}

bool ZOREventPeriod::ContainsEventPeriod(const ZOREventPeriod& argPeriod) const {
  return ContainsDayMonth(argPeriod.startDate) && ContainsDayMonth(argPeriod.endDate);
}

int32_t ZOREventPeriod::GetStartYearForDate(engine::DateTime argDate) const {
  if (!ContainsDate(argDate)) return 1;
  return argDate.month() < startDate.month ? argDate.year() - 1 : argDate.year();
}

}  // namespace ZOR
