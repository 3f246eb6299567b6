#pragma once

#include <memory>

#include "daily/streak/ZORDailyStreakHubElements.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZORTimerBase;
class ZORTweenSequenceController;

// The screen of the daily streak: its length, its week, the player's freezes, and when the next freeze comes. The
// screen opens by itself when a freeze has saved the streak, and shows what has happened.
class ZORDailyStreakHubController final : public ZORMultiLayoutScreen<ZORDailyStreakHubElements> {
 public:
  // Called when the cloud has brought won days from another device.
  void RefreshViews() { StateChanged(); }
  // The callback has to dismiss this screen.
  void Configure(DailyStreakHubEntryPoint argEntryPoint, engine::Callback<> argOnViewDismiss);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;

 protected:
  void ShowState(ZORDailyStreakHubElements& layout) override;
  // Works only once, even if the player presses the button again while the screen closes.
  void Leave() override;

 private:
  void ShowFreezes(ZORDailyStreakHubElements& layout) const;
  void ShowNextFreeze(ZORDailyStreakHubElements& layout) const;
  void StartFreezeUsedAnimation();
  void OnFreezeLanded();
  void CancelAnimationTweeners();

  DailyStreakHubEntryPoint entryPoint = DailyStreakHubEntryPoint::PlayMenu;
  engine::Callback<> onViewDismissed;
  engine::DateTime today;
  bool isFreezeToBeShown = false;  // while true, yesterday looks like a missed day; then a freeze flies there
  engine::Ref<ZORTimerBase> freezeTimer;
  std::shared_ptr<ZORTweenSequenceController> freezeSequenceController;
  engine::Ref<engine::SceneObject> flyingFreeze;
};

}  // namespace ZOR
