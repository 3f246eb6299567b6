#include "services/ads/ZORSponsorshipPromptController.h"

#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSponsorshipPromptElements)
ENGINE_COMPONENT(ZORSponsorshipPromptController)

void ZORSponsorshipPromptElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("ctaButton", ctaButton);
  fields.Needs("closeButton", closeButton);
}

void ZORSponsorshipPromptController::RegisterForCTAButtonPressed(const engine::Callback<>& action) {
  WireButton(&ZORSponsorshipPromptElements::ctaButton, action);
}

void ZORSponsorshipPromptController::RegisterForCloseButtonPressed(const engine::Callback<>& action) {
  WireButton(&ZORSponsorshipPromptElements::closeButton, action);
}

void ZORSponsorshipPromptController::ViewWillBeDismissed() {
  ForEachLayout([](ZORSponsorshipPromptElements& layout) {
    layout.ctaButton->onClick.Clear();
    layout.closeButton->onClick.Clear();
  });
}

}  // namespace ZOR
