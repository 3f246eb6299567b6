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

// A sponsor's ad. Its button shows the sponsor's card faces, card backs and backgrounds on the table.
// This game doesn't use the class.
class ZORSponsoredAdController final : public ZORMultiLayoutScreen<ZORSponsoredAdElements> {
 public:
  // Only one of these callbacks runs, once, when the ad closes.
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
