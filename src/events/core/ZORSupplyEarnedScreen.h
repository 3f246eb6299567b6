#pragma once

#include <utility>

#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// What a win has brought for an event flies to the events' button, whose number counts it. The player only watches.
// Turning the device or closing the screen ends the flight at once, as if all had landed.
template <class Elements>
class ZORSupplyEarnedScreen : public ZORMultiLayoutScreen<Elements> {
 public:
  bool isTransitioning() const { return _isTransitioning; }  // still on its way in

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override {
    ZORMultiLayoutScreen<Elements>::HandleScreenSizeChanged(currentLayout);
    if (running.isRunning()) OnCollectedFinished();
  }
  void ViewWillBeShown() override {
    const auto ui = ZAVUIManager::instance();
    ui->BringBackgroundCameraToFront();
    ui->DismissWinAnimationCollectionPopup();
  }
  void ViewWillBeDismissed() override {
    OnCollectedFinished();
    running.Finish();
  }

 protected:
  // The callback has to dismiss the screen; it runs once.
  void Begin(engine::Callback<> onLeft) {
    viewDismissCallback = std::move(onLeft);
    _isTransitioning = true;
  }
  bool isOver() const { return !viewDismissCallback; }

  void OnCollectedFinished() {
    if (isOver()) return;
    const engine::Callback<> onLeft = std::exchange(viewDismissCallback, nullptr);
    running.Stop();
    _isTransitioning = false;
    running.After(ShowAllCollected(), {this, [onLeft] {
                                         ZAVUIManager::instance()->SendBackgroundCameraToBack();
                                         const auto hub = Available<ZOREventsHubManager>();
                                         if (hub) hub->SendEventsPlayfieldButtonToBack();
                                         onLeft();
                                       }});
  }
  // Shows everything as landed. Answers for how many seconds that stays.
  virtual float ShowAllCollected() = 0;

  ZORRunningTweens running;
  bool _isTransitioning = false;

 private:
  engine::Callback<> viewDismissCallback;
};

}  // namespace ZOR
