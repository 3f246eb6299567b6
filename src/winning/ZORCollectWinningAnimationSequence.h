#pragma once

#include <string>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Tells for a while that a winning animation was seen for the first time.
class ZORCollectWinningAnimationSequence final : public ZORWinningStep {
 public:
  static constexpr float DURATION = 4.0f;

  explicit ZORCollectWinningAnimationSequence(std::string argNewAnimationName)
      : newAnimationName(std::move(argNewAnimationName)) {}

  // Not before the player knows what the collection is.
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
