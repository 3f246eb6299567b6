#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/ZORTuple.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORGameWonExpResult;
class ZORProgressionController;
class ZORVictoryExperienceAnimation;

// Shows how much experience the win brought, and lets the experience fly into the bar.
class ZORVictoryExperienceAnimationSequence final : public ZORWinningStep {
 public:
  // argProgressionUI may be missing.
  ZORVictoryExperienceAnimationSequence(engine::Ref<ZORVictoryExperienceAnimation> argVictoryUI,
                                        engine::Ref<ZORProgressionController> argProgressionUI, uint32_t argXpEarned,
                                        bool argShouldHideProgressionUIAtEnd, const ZORIntTuple& argStandardFont,
                                        std::shared_ptr<ZORGameWonExpResult> argResult);

  // Returns a line of text for each special bonus.
  static std::string GetBonusXPString(const ZORGameWonExpResult& argResults);

  bool canBeAutoSkipped() const override { return false; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  float GetDuration() const override;

 private:
  bool HasExtraBonus() const;
  void OnAnimationComplete();
  void HideAll();

  engine::Ref<ZORVictoryExperienceAnimation> victoryUI;
  engine::Ref<ZORProgressionController> progressionUI;
  uint32_t xpEarned;
  bool shouldHideProgressionUIAtEnd;
  ZORIntTuple standardFontSize;
  std::shared_ptr<ZORGameWonExpResult> result;
};

}  // namespace ZOR
