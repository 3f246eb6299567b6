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

// The days of a range that a player is offered next: the open ones from a day on, then those before it, the latest
// first. A day before the range gives way to today.
std::vector<engine::DateTime> FindOpenDays(const ZORDayRange& range, engine::DateTime from, engine::DateTime today,
                                           int32_t count, const std::function<bool(engine::DateTime)>& isOpen);

}  // namespace ZOR
