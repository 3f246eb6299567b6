#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZAVTMPButton;

class ZORSponsorshipPromptElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> ctaButton;
  engine::Ref<ZAVTMPButton> closeButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// A sponsor's offer: a picture, a button that leads to it and one that closes. The back key isn't for it.
class ZORSponsorshipPromptController final : public ZORMultiLayoutScreen<ZORSponsorshipPromptElements> {
 public:
  void RegisterForCTAButtonPressed(const engine::Callback<>& action);
  void RegisterForCloseButtonPressed(const engine::Callback<>& action);

  void ViewWillBeDismissed() override;  // switches the buttons off: only the first answer counts
  bool HandleBackButtonPressed() override { return false; }
};

}  // namespace ZOR
