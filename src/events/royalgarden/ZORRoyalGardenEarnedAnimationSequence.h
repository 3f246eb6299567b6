#pragma once

#include <limits>
#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Shows the cans that the win has brought. Its popup goes on by itself, and nothing skips it.
class ZORRoyalGardenEarnedAnimationSequence final : public ZORWinningStep {
 public:
  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override { return std::numeric_limits<float>::max(); }
};

}  // namespace ZOR
