#pragma once

#include <limits>
#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Opens the goals screen, which celebrates the goals that the win completed, and waits until the player leaves this
// screen. When the player starts a deal for a goal there, the remaining steps and the results are left out.
class ZORGoalCompletedSequence final : public ZORWinningStep, public virtual ZAVITapToSkip {
 public:
  static std::shared_ptr<ZORGoalCompletedSequence> Create() { return engine::Make<ZORGoalCompletedSequence>(); }

  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  bool HidesHUD() const override { return true; }  // the toolbar would replace the hint about skipping
  float GetDuration() const override { return std::numeric_limits<float>::max(); }
  bool PerformTapToSkip() override;
};

}  // namespace ZOR
