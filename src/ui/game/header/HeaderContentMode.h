#pragma once

#include <cstdint>

namespace ZOR {

// What the header shows: the player's numbers, or what an event's deal asks for.
enum class HeaderContentMode : int32_t { Stats = 0, Objective = 1 };

}  // namespace ZOR
