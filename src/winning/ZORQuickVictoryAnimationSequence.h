#pragma once

#include <cstdint>
#include <string>

#include "winning/ZORQuickVictoryAnimation.h"
#include "winning/ZORVictoryAnimationSequence.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORProgressionController;

// A banner with the words, and with the experience that was won. The cards begin to celebrate while it still shows: the
// step is done after a short delay, and the banner leaves by itself.
class ZORQuickVictoryAnimationSequence : public ZORWinningStep {
 public:
  // A winning animation that the player has seen for the first time. Without a name there is none.
  struct Collected {
    std::string animCollectionName;
    float animCollectionDelay = 0.0f;  // seconds that the cards celebrate; the notice comes before the end
  };

  // The bar may be missing.
  ZORQuickVictoryAnimationSequence(engine::Ref<ZORProgressionController> argProgressionUI,
                                   engine::Ref<ZORQuickVictoryAnimation> argVictoryUI, ZORVictoryTexts argTexts,
                                   const ZORIntTuple& argStandardFont, const ZORIntTuple& argSmallFont,
                                   float argCardAnimationDelay, Collected argCollected);

  uint32_t xpEarned = 0;

  // Seconds from the banner to the cards.
  float cardAnimationDelay() const { return _cardAnimationDelay; }
  void cardAnimationDelay(float seconds) { _cardAnimationDelay = seconds; }
  // Leaves the bar on the screen, for a following step that needs it.
  void PreventProgressionUIFromHiding() { hideProgressionUIAfterAnimation = false; }

  bool canBeSkipped() const override { return CanBeSkipped(); }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  bool HidesHUD() const override { return true; }
  float GetDuration() const override;

 protected:
  virtual bool CanBeSkipped() const { return true; }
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
  engine::Ref<ZORTimerBase> winningSequenceTimer;  // closes the notice, should the banner never leave
};

}  // namespace ZOR
