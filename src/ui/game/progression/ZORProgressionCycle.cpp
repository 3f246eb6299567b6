#include "ui/game/progression/ZORProgressionCycle.h"

#include <algorithm>

namespace ZOR {

std::vector<ZORProgressionCycle> ZORProgressionCycle::Split(
    uint32_t level, uint32_t expStart, uint32_t award, float duration,
    const std::function<uint32_t(uint32_t level)>& expForLevel) {
  std::vector<ZORProgressionCycle> cycles;
  uint32_t remaining = award;
  do {
    const uint32_t threshold = expForLevel(level + 1);
    const uint32_t part = std::min(remaining, threshold - std::min(expStart, threshold));
    const float share = award == 0 ? 1.0f : static_cast<float>(part) / static_cast<float>(award);
    cycles.push_back({level, expStart, part, threshold, duration * share});
    remaining -= part;
    ++level;
    expStart = 0;
  } while (remaining > 0);
  return cycles;
}

}  // namespace ZOR
