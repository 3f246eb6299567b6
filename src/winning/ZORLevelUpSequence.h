#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "winning/ZORWinningStep.h"

namespace ZOR {

// Tells players that they have reached a new level. With their first title that has a female and a male form, players
// also choose the form. The step waits for an answer, so a tap can't skip it.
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
