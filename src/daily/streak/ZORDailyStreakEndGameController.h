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

// The first win of a day is celebrated: the flame gets its new number, today its check mark, and now and then a gift
// opens. It celebrates the day of the win, also when that has just ended. Players don't close it; a tap ends the step
// that shows it.
class ZORDailyStreakEndGameController final : public ZORMultiLayoutScreen<ZORDailyStreakEndGameElements>,
                                              public virtual ZAVIPopup {
 public:
  // The action runs once, when the celebration is over or the panel has to go.
  void Configure(engine::Callback<> argOnViewDismiss);

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  // Only the end of the celebration closes it, and undo has nothing to take back here.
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
  bool isOver = false;  // shows the end of the celebration, without movement

  std::vector<std::shared_ptr<ZORTweenerBase>> tweens;
  std::vector<engine::Ref<ZORTimerBase>> timers;
  std::shared_ptr<ZORTweenSequenceController> awardSequenceController;
  engine::Ref<engine::SceneObject> flyingObject;  // the freeze or the flame, above everything
  glm::vec3 medalStart{0.0f};
  glm::vec3 medalScale{1.0f};
};

}  // namespace ZOR
