#pragma once

#include <cstdint>
#include <string>

#include "winning/ZORQuickVictoryAnimation.h"
#include "winning/ZORVictoryAnimationSequence.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORProgressionController;

// Shows a banner with words and with the experience that was won. The step is done after a short delay, so that the
// cards begin to celebrate while the banner still shows. The banner leaves by itself.
class ZORQuickVictoryAnimationSequence : public ZORWinningStep {
 public:
  // A winning animation that the player sees for the first time. The name is empty when there is none.
  struct Collected {
    std::string animCollectionName;
    float animCollectionDelay = 0.0f;  // how long the cards celebrate in seconds; a popup shows the name near the end
  };

  // argProgressionUI may be missing.
  ZORQuickVictoryAnimationSequence(engine::Ref<ZORProgressionController> argProgressionUI,
                                   engine::Ref<ZORQuickVictoryAnimation> argVictoryUI, ZORVictoryTexts argTexts,
                                   const ZORIntTuple& argStandardFont, const ZORIntTuple& argSmallFont,
                                   float argCardAnimationDelay, Collected argCollected);

  uint32_t xpEarned = 0;

  // Seconds between the start of the banner and the start of the cards' celebration.
  float cardAnimationDelay() const { return _cardAnimationDelay; }
  void cardAnimationDelay(float seconds) { _cardAnimationDelay = seconds; }
  // Leaves the experience bar on the screen, for a later step that needs the bar.
  void PreventProgressionUIFromHiding() { hideProgressionUIAfterAnimation = false; }

  bool canBeSkipped() const override { return CanBeSkipped(); }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  bool HidesHUD() const override { return true; }
  float GetDuration() const override;

 protected:
  virtual bool CanBeSkipped() const { return true; }  // always in this game
  virtual const char* clipIntro() const { return "Anim_Quick_Victory_Intro"; }
  virtual const char* clipOutro() const { return "Anim_Quick_Victory_Outro"; }

 private:
  void ShowVictoryUI();
  void MakeRoom();
  void ShowExperience();
  void HideExperience();
  void TakeProgressionDelta();
  void FinishHiding();
  void PlayClip(const char* name, engine::Callback<> onComplete);

  engine::Ref<ZORProgressionController> progressionUI;
  engine::Ref<ZORQuickVictoryAnimation> victoryUI;
  ZORVictoryTexts texts;
  ZORIntTuple standardFontSize;
  ZORIntTuple smallFontSize;
  float _cardAnimationDelay;
  Collected collected;
  bool hideProgressionUIAfterAnimation = true;
  bool hasTakenDelta = false;
  // Closes the popup about a new winning animation if the banner is still there after MAX_SEQUENCE_TIME.
  engine::Ref<ZORTimerBase> winningSequenceTimer;
};

}  // namespace ZOR
