#include "foundation/ZOREventPeriod.h"

#include <algorithm>

namespace ZOR {

namespace {

// A year of months of 32 days each.
constexpr int32_t kDaysInMonth = 32;
constexpr int32_t kDaysInYear = 12 * kDaysInMonth;

int32_t DaysBetween(ZORDayMonth from, ZORDayMonth to) {
  const int32_t days = to.day - from.day + kDaysInMonth * (to.month - from.month);
  return days < 0 ? days + kDaysInYear : days;
}

}  // namespace

void ZOREventPeriod::AddEmbeddedPeriod(const ZOREventPeriod& argPeriod) {
  const int32_t length = DaysBetween(startDate, endDate);
  const int32_t first = DaysBetween(startDate, argPeriod.startDate);
  const int32_t last = DaysBetween(startDate, argPeriod.endDate);
  if (first <= last && last <= length && last - first < length) _embeddedPeriods.push_back(argPeriod);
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
