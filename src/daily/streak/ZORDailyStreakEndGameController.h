#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "daily/streak/ZORDailyStreakEndGameElements.h"
#include "engine/core/DateTime.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZORDailyStreakUITracker;
class ZORTimerBase;
class ZORTweenSequenceController;
class ZORTweenerBase;

// Celebrates the first win of a day: the streak's number rises, today gets a check mark, and sometimes a gift opens.
// The celebration is for the day of the win, even if it begins after midnight. Players can't close this panel, but a
// tap skips the whole celebration.
class ZORDailyStreakEndGameController final : public ZORMultiLayoutScreen<ZORDailyStreakEndGameElements>,
                                              public virtual ZAVIPopup {
 public:
  // The callback runs once: at the end of the celebration, or when the panel has to close early.
  void Configure(engine::Callback<> argOnViewDismiss);

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  // Ignores the back key, which would otherwise undo a move on the table.
  bool HandleBackButtonPressed() override { return true; }

 protected:
  void ShowState(ZORDailyStreakEndGameElements& layout) override;

 private:
  using Elements = ZORDailyStreakEndGameElements;

  void StartAnimations();
  void PlayClip(std::string_view name, engine::Callback<> onComplete);
  void OnTransitionComplete();
  void After(float seconds, engine::Callback<> work);

  void OpenGift();
  void FlyFreezeToBar();
  void OnFreezeInBar();
  void FinishAward();
  void AnimateMedalToProgressBar();
  void MoveMedal(float factor);
  void OnMedalInBar();
  void EndAward();
  void Finish();
  void CancelAnimations();
  engine::Ref<ZORDailyStreakUITracker> GetUITracker() const;
  bool FrameRateBlocker() const { return true; }

  engine::Callback<> viewDismissCallback;
  engine::DateTime day;
  bool hasGift = false;
  bool isOver = false;  // true once the celebration has ended, while the panel still shows the result

  std::vector<std::shared_ptr<ZORTweenerBase>> tweens;
  std::vector<engine::Ref<ZORTimerBase>> timers;
  std::shared_ptr<ZORTweenSequenceController> awardSequenceController;
  engine::Ref<engine::SceneObject> flyingObject;  // the streak freeze or the medal that flies above all other views
  glm::vec3 medalStart{0.0f};
  glm::vec3 medalScale{1.0f};
};

}  // namespace ZOR
