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

// Finds open days in a range: first the days after "from" in their order, then the earlier days, the latest first. If
// "from" lies before the range, the search starts today.
std::vector<engine::DateTime> FindOpenDays(const ZORDayRange& range, engine::DateTime from, engine::DateTime today,
                                           int32_t count, const std::function<bool(engine::DateTime)>& isOpen);

}  // namespace ZOR
