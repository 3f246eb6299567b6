#pragma once

#include <cstdint>

namespace ZOR {

// Experience that was earned at one time, with the player's level before and after it.
struct ZORProgressionDelta {
  uint32_t expAdded = 0;
  uint32_t startingLevel = 0;
  uint32_t startingExp = 0;  // within the level
  uint32_t endingLevel = 0;
  uint32_t endingExp = 0;

  bool operator==(const ZORProgressionDelta&) const = default;
};

}  // namespace ZOR
