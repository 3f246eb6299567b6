#pragma once

#include <memory>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// The step after a win in which the header celebrates that the event's objective was reached. A tap speeds up this
// celebration, but can't skip it.
class ZORObjectiveAchievedSequence final : public ZORWinningStep {
 public:
  explicit ZORObjectiveAchievedSequence(float argDelaySeconds) : delaySeconds(argDelaySeconds) {}
  static std::shared_ptr<ZORObjectiveAchievedSequence> Create(float argDelaySeconds = 0.0f) {
    return engine::Make<ZORObjectiveAchievedSequence>(argDelaySeconds);
  }

  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  bool HidesHUD() const override { return false; }  // the header shows the objective
  float GetDuration() const override { return 0.0f; }

 private:
  void PlayAnimation();

  float delaySeconds;
};

}  // namespace ZOR
