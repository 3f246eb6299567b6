#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace ZOR {

// A stretch of an award: what it adds within one level.
struct ZORProgressionCycle {
  uint32_t level;
  uint32_t expStart;  // within the level
  uint32_t expAward;
  uint32_t expToNextLevel;
  float duration;  // seconds

  bool ReachesNextLevel() const { return expStart + expAward >= expToNextLevel; }

  // The levels share the time by the experience that each gets. An award of nothing is one cycle, too.
  static std::vector<ZORProgressionCycle> Split(uint32_t level, uint32_t expStart, uint32_t award, float duration,
                                                const std::function<uint32_t(uint32_t level)>& expForLevel);
};

}  // namespace ZOR
