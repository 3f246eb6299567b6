#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// The header celebrates that an event's deal reached what it asked for.
class ZORObjectiveAchievedSequence : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORObjectiveAchievedSequence> Create(float argDelaySeconds = 0.0f) { return nullptr; }
};

}  // namespace ZOR
