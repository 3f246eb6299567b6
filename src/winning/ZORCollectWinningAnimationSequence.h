#pragma once

#include <string>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Tells players for some seconds that they have collected a new winning animation.
// This game doesn't use the class.
class ZORCollectWinningAnimationSequence final : public ZORWinningStep {
 public:
  static constexpr float DURATION = 4.0f;

  explicit ZORCollectWinningAnimationSequence(std::string argNewAnimationName)
      : newAnimationName(std::move(argNewAnimationName)) {}

  // The step can't be skipped until the player has seen the explanation of the collection.
  bool canBeSkipped() const override;
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override { return DURATION; }

 private:
  std::string newAnimationName;
  bool running = false;
};

}  // namespace ZOR
