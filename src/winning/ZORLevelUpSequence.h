#pragma once

#include <cstdint>
#include <memory>
#include "winning/ZORWinningStep.h"

namespace ZOR {

// Shows the new level of the player.
class ZORLevelUpSequence : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORLevelUpSequence> Create(uint32_t argNewLevel, uint32_t argPreviousLevel) { return nullptr; }
};

}  // namespace ZOR
