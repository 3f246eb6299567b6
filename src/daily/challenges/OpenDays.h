#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/core/DateTime.h"

namespace ZOR {

struct ZORDayRange {
  engine::DateTime first;
  engine::DateTime last;
};

// Finds days in a range for which isOpen is true: first "from" and the days after it, then the earlier days, the latest
// first. If "from" lies before the range, the search starts today.
std::vector<engine::DateTime> FindOpenDays(const ZORDayRange& range, engine::DateTime from, engine::DateTime today,
                                           int32_t count, const std::function<bool(engine::DateTime)>& isOpen);

}  // namespace ZOR
