#pragma once

#include <utility>

#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// Shows how the things that a win has brought for an event, such as jigsaw pieces, fly to the events' button. The
// flight ends at once when the device is turned or the screen closes.
template <class Elements>
class ZORSupplyEarnedScreen : public ZORMultiLayoutScreen<Elements> {
 public:
  bool isTransitioning() const { return _isTransitioning; }  // true until the screen has opened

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
  // onLeft is called once and must close the screen.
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
  // Shows everything that the player has won as if it had landed already. Returns for how many seconds the screen then
  // stays open.
  virtual float ShowAllCollected() = 0;

  ZORRunningTweens running;
  bool _isTransitioning = false;

 private:
  engine::Callback<> viewDismissCallback;
};

}  // namespace ZOR
