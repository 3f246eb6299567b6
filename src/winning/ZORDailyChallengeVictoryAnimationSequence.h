#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "foundation/ZORTuple.h"
#include "tween/ZORTweenerBaseEnums.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORDailyChallengeVictoryAnimation;
class ZORDealBase;

// Shows over the table what a daily challenge has earned. Only a tap ends it early.
class ZORDailyChallengeVictoryAnimationSequence : public ZORWinningStep, public virtual ZAVITapToSkip {
 public:
  ZORDailyChallengeVictoryAnimationSequence(std::shared_ptr<ZORDealBase> argDeal,
                                            engine::Ref<ZORDailyChallengeVictoryAnimation> argUI);

  bool canBeSkipped() const override { return false; }
  bool canBeAutoSkipped() const override { return false; }
  bool HidesHUD() const override;
  bool PerformTapToSkip() override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;

 protected:
  // Of the victory view, once.
  void PlayClip(const char* name, engine::Callback<> onComplete);
  void Finish();

  const std::shared_ptr<ZORDealBase> completedDeal;
  void ShowVictoryUI();

  const engine::Ref<ZORDailyChallengeVictoryAnimation> victoryUI;

 private:
  void HideVictoryUI();
};

// The crown appears, flies to its day in the calendar, on to the number of the month's crowns and along the bar to the
// trophies. The calendar may change its layout at any moment: flights head for wherever they are to land by then.
class ZORCrownVictoryAnimationSequence final : public ZORDailyChallengeVictoryAnimationSequence {
 public:
  using ZORDailyChallengeVictoryAnimationSequence::ZORDailyChallengeVictoryAnimationSequence;

  void StartSequence(engine::Callback<> argOnComplete) override;
  float GetDuration() const override;

 private:
  // In the world.
  struct Landing {
    glm::vec3 place{};
    float height = 0.0f;  // none where there is nothing to land on
  };
  struct Flight {
    engine::Function<Landing()> landing;
    float duration = 0.5f;
    float delay = 0.0f;
    ZORTweenerBaseTweenEasing easing;
  };

  void ShowCalendar();
  void FlyToDay();
  void LandOnDay();
  void FlyToMeter();
  void LandOnMeter();
  void FlyToEndOfBar();
  void LandOnBar();
  void FillMeter();
  void DismissCalendar();
  void PlayIconClip(const char* name, engine::Callback<> onComplete);
  void FadeIcon();
  // Takes the crown to a place, and to the size that it has there.
  void Fly(const Flight& flight, engine::Callback<> onLanded);
};

// The month's new trophy, with words.
class ZORTrophyVictoryAnimationSequence final : public ZORDailyChallengeVictoryAnimationSequence {
 public:
  ZORTrophyVictoryAnimationSequence(std::shared_ptr<ZORDealBase> argDeal,
                                    engine::Ref<ZORDailyChallengeVictoryAnimation> argUI,
                                    const ZORIntTuple& argStandardFont, const ZORIntTuple& argSmallFont)
      : ZORDailyChallengeVictoryAnimationSequence(std::move(argDeal), argUI),
        standardFont(argStandardFont),
        smallFont(argSmallFont) {}

  void StartSequence(engine::Callback<> argOnComplete) override;
  float GetDuration() const override;

 private:
  const ZORIntTuple standardFont;
  const ZORIntTuple smallFont;
};

}  // namespace ZOR
