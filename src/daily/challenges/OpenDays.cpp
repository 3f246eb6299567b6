#include "daily/challenges/OpenDays.h"

#include <algorithm>

namespace ZOR {

std::vector<engine::DateTime> FindOpenDays(const ZORDayRange& range, engine::DateTime from, engine::DateTime today,
                                           int32_t count, const std::function<bool(engine::DateTime)>& isOpen) {
  std::vector<engine::DateTime> found;
  const engine::DateTime start = from.date() < range.first ? today.date() : from.date();
  const auto isFull = [&found, count] { return static_cast<int32_t>(found.size()) >= count; };
  for (engine::DateTime day = start; day <= range.last && !isFull(); day = day.AddDays(1)) {
    if (isOpen(day)) found.push_back(day);
  }
  // Looks at the days before the start day, the latest first.
  for (engine::DateTime day = std::min(start.AddDays(-1), range.last); day >= range.first && !isFull();
       day = day.AddDays(-1)) {
    if (isOpen(day)) found.push_back(day);
  }
  return found;
}

}  // namespace ZOR
