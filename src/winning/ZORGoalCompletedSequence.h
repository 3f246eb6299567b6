#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Shows the goals that the win completed.
class ZORGoalCompletedSequence : public ZORWinningStep, public virtual ZAVITapToSkip {
 public:
  static std::shared_ptr<ZORGoalCompletedSequence> Create() { return nullptr; }
};

}  // namespace ZOR
