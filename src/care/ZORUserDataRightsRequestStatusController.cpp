#include "care/ZORUserDataRightsRequestStatusController.h"

#include "care/ZORUserDataRightsManager.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORUserDataRightsRequestStatusController)
ENGINE_COMPONENT(ZORUserDataRightsRequestStatusElements)

void ZORUserDataRightsRequestStatusController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORUserDataRightsScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORUserDataRightsRequestStatusElements::urlButton,
             {ZORUserDataRightsManager::instance(), &ZORUserDataRightsManager::GoToPortabilityResultsWebSite});
  WireButton(&ZORUserDataRightsRequestStatusElements::doneButton,
             {this, &ZORUserDataRightsRequestStatusController::Dismiss});
}

void ZORUserDataRightsRequestStatusController::ShowState(ZORUserDataRightsRequestStatusElements& layout) {
  layout.statusText->text(status);
  layout.claimCodeText->text(claimCode);
}

void ZORUserDataRightsRequestStatusElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("statusText", statusText);
  fields.Needs("claimCodeText", claimCodeText);
  fields.Needs("urlButton", urlButton);
  fields.Needs("doneButton", doneButton);
}

}  // namespace ZOR
