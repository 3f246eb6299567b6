#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace ZOR {

// The part of an award of experience that falls into one level.
struct ZORProgressionCycle {
  uint32_t level;
  uint32_t expStart;  // experience since the start of the level
  uint32_t expAward;
  uint32_t expToNextLevel;
  float duration;  // in seconds

  bool ReachesNextLevel() const { return expStart + expAward >= expToNextLevel; }

  // Splits an award of experience at each new level, and the duration in the same proportions. An award of 0 gives one
  // part.
  static std::vector<ZORProgressionCycle> Split(uint32_t level, uint32_t expStart, uint32_t award, float duration,
                                                const std::function<uint32_t(uint32_t level)>& expForLevel);
};

}  // namespace ZOR
