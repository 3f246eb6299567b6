#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Another day is added to the streak.
class ZORDailyStreakAnimationSequence : public ZORWinningStep {
 public:
  static std::shared_ptr<ZORDailyStreakAnimationSequence> Create() { return nullptr; }
};

}  // namespace ZOR
