#pragma once

#include <string>

#include "winning/ZORVictoryAnimation.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

// The words that players see after a win.
struct ZORVictoryTexts {
  std::string headerText;
  std::string subheaderText;
  bool gotNewRecord = false;

  // Whether the words have the colour for a new record. Always false after an event's deal, because events keep
  // separate records.
  bool ShowsNewRecord() const;
};

// Shows the words of victory over the table until their animation ends.
class ZORVictoryAnimationSequence : public ZORWinningStep {
 public:
  ZORVictoryAnimationSequence(engine::Ref<ZORVictoryAnimation> argVictoryUI, ZORVictoryTexts argTexts,
                              const ZORIntTuple& argStandardFont, const ZORIntTuple& argSmallFont);

  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  bool HidesHUD() const override { return true; }
  float GetDuration() const override;

 protected:
  virtual void ShowVictoryUI();
  virtual void StartAnimation();
  void OnAnimationComplete();

  engine::Ref<ZORVictoryAnimation> victoryUI;

 private:
  void MakeRoom();
  void HideVictoryUI();

  ZORVictoryTexts texts;
  ZORIntTuple standardFontSize;
  ZORIntTuple smallFontSize;
};

// Shows the words of victory without moving them, for players who want fewer animations.
class ZORReducedVictoryAnimationSequence final : public ZORVictoryAnimationSequence {
 public:
  using ZORVictoryAnimationSequence::ZORVictoryAnimationSequence;

 protected:
  void ShowVictoryUI() override;
  void StartAnimation() override;
};

}  // namespace ZOR
