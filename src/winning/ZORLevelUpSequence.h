#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Tells players that they have reached a new level. A tap can't skip this step, because the player may have to choose
// between the female and the male form of a title.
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
