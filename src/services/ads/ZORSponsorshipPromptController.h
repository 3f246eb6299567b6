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

// A prompt with a sponsor's picture, a button that opens the offer, and a button that closes the prompt.
// This game doesn't use the class.
class ZORSponsorshipPromptController final : public ZORMultiLayoutScreen<ZORSponsorshipPromptElements> {
 public:
  void RegisterForCTAButtonPressed(const engine::Callback<>& action);
  void RegisterForCloseButtonPressed(const engine::Callback<>& action);

  void ViewWillBeDismissed() override;  // switches the buttons off, so that only the first tap counts
  bool HandleBackButtonPressed() override { return false; }
};

}  // namespace ZOR
