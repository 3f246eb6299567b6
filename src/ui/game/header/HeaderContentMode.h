#pragma once

#include <cstdint>

namespace ZOR {

// What the header shows: score, time and moves, or the objective of an event's deal.
enum class HeaderContentMode : int32_t { Stats = 0, Objective = 1 };

}  // namespace ZOR
