#pragma once

#include <limits>
#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Celebrates the first win of a day, which adds to the streak. The step ends together with its panel; a tap ends both.
class ZORDailyStreakAnimationSequence final : public ZORWinningStep {
 public:
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override { return std::numeric_limits<float>::max(); }
};

}  // namespace ZOR
