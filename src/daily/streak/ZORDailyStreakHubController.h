#pragma once

#include <memory>

#include "daily/streak/ZORDailyStreakHubElements.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZORTimerBase;
class ZORTweenSequenceController;

// The streak's own screen: its number, its week, the freezes and the next one. It comes by itself when a freeze has
// saved the streak, and then shows how it did.
class ZORDailyStreakHubController final : public ZORMultiLayoutScreen<ZORDailyStreakHubElements> {
 public:
  // For when the cloud has brought the days of another device.
  void RefreshViews() { StateChanged(); }
  // The action has to dismiss the screen.
  void Configure(DailyStreakHubEntryPoint argEntryPoint, engine::Callback<> argOnViewDismiss);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;

 protected:
  void ShowState(ZORDailyStreakHubElements& layout) override;
  // Once, however often the button is pressed on its way out.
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
  bool isFreezeToBeShown = false;  // yesterday shows as open until the freeze has flown there
  engine::Ref<ZORTimerBase> freezeTimer;
  std::shared_ptr<ZORTweenSequenceController> freezeSequenceController;
  engine::Ref<engine::SceneObject> flyingFreeze;
};

}  // namespace ZOR
