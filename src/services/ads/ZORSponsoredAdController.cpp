#include "services/ads/ZORSponsoredAdController.h"

#include <utility>

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSponsoredAdElements)
ENGINE_COMPONENT(ZORSponsoredAdController)

void ZORSponsoredAdController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORSponsoredAdElements::closeButton, {this, [this] { LeaveWith(&ZORSponsoredAdController::onClosed); }});
  WireButton(&ZORSponsoredAdElements::actionButton,
             {this, [this] { LeaveWith(&ZORSponsoredAdController::onActionTaken); }});
}

void ZORSponsoredAdController::LeaveWith(engine::Callback<> ZORSponsoredAdController::*outcome) {
  const engine::Callback<> tell = this->*outcome;
  if (!tell) return;
  onClosed = onActionTaken = nullptr;
  DismissView();
  tell();
}

// Calls back even if the ad was closed by other code, since the game waits for the end of the ad.
void ZORSponsoredAdController::ViewWasDismissed() {
  std::exchange(onClosed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORSponsoredAdElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("closeButton", closeButton);
  fields.Needs("actionButton", actionButton);
}

}  // namespace ZOR
