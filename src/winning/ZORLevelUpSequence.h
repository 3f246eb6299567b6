#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Tells the player of a new level, and asks for the wording of titles when one needs it for the first time. It waits
// for the player, so a tap beside it skips nothing.
class ZORLevelUpSequence : public ZORWinningStep {
 public:
  ZORLevelUpSequence(uint32_t argNewLevel, uint32_t argPreviousLevel)
      : newLevel(argNewLevel), previousLevel(argPreviousLevel) {}
  static std::shared_ptr<ZORLevelUpSequence> Create(uint32_t argNewLevel, uint32_t argPreviousLevel) {
    return engine::Make<ZORLevelUpSequence>(argNewLevel, argPreviousLevel);
  }

  bool hideProgressionUIAfterClose = true;

  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool, bool) override {}
  float GetDuration() const override { return std::numeric_limits<float>::max(); }

 private:
  void HandleLevelUpDonePressed();

  uint32_t newLevel;
  uint32_t previousLevel;
};

}  // namespace ZOR
