#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZAVTMPButton;

class ZORSponsoredAdElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> closeButton;
  engine::Ref<ZAVTMPButton> actionButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// The ad of a sponsor, with a button that shows what the sponsor gives.
class ZORSponsoredAdController final : public ZORMultiLayoutScreen<ZORSponsoredAdElements> {
 public:
  // One of them runs, once, when the ad goes.
  engine::Callback<> onClosed;
  engine::Callback<> onActionTaken;

  ZORSponsoredAdController() { _onlyDimTablet = true; }
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool HandleBackButtonPressed() override { return false; }
  void ViewWasDismissed() override;

 private:
  void LeaveWith(engine::Callback<> ZORSponsoredAdController::*outcome);
};

}  // namespace ZOR
