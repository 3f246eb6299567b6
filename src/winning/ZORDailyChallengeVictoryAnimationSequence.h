#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "foundation/ZORTuple.h"
#include "tween/ZORTweenerBaseEnums.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORDailyChallengeVictoryAnimation;
class ZORDealBase;

// Shows over the table what the player has earned by a daily challenge. Only a tap can end this step early.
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
  // Plays a clip of the victory view once.
  void PlayClip(const char* name, engine::Callback<> onComplete);
  void Finish();

  const std::shared_ptr<ZORDealBase> completedDeal;
  void ShowVictoryUI();

  const engine::Ref<ZORDailyChallengeVictoryAnimation> victoryUI;

 private:
  void HideVictoryUI();
};

// A crown appears and flies to its day in the calendar, to the number of the month's crowns, and along the bar to the
// trophies. The calendar's layout can change during a flight, so each frame asks again where the crown will land.
class ZORCrownVictoryAnimationSequence final : public ZORDailyChallengeVictoryAnimationSequence {
 public:
  using ZORDailyChallengeVictoryAnimationSequence::ZORDailyChallengeVictoryAnimationSequence;

  void StartSequence(engine::Callback<> argOnComplete) override;
  float GetDuration() const override;

 private:
  // Where the crown lands, and how large the crown is then.
  struct Landing {
    glm::vec3 place{};
    float height = 0.0f;  // 0 when there is no place to land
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
  // Moves the crown to its landing place. On the way, the crown grows or shrinks to the size that fits there.
  void Fly(const Flight& flight, engine::Callback<> onLanded);
};

// Shows the trophy that the player has just won for the month's daily challenges, and a text about it.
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
