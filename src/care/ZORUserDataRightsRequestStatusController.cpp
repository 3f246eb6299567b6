#include "care/ZORUserDataRightsRequestStatusController.h"

#include "care/ZORUserDataRightsManager.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

using Controller = ZORUserDataRightsRequestStatusController;
using Elements = ZORUserDataRightsRequestStatusElements;

ENGINE_COMPONENT(ZORUserDataRightsRequestStatusController)
ENGINE_COMPONENT(ZORUserDataRightsRequestStatusElements)

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORUserDataRightsScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::urlButton,
             {ZORUserDataRightsManager::instance(), &ZORUserDataRightsManager::GoToPortabilityResultsWebSite});
  WireButton(&Elements::doneButton, {this, &Controller::Dismiss});
}

void Controller::ShowState(Elements& layout) {
  layout.statusText->text(status);
  layout.claimCodeText->text(claimCode);
}

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("statusText", statusText);
  fields.Needs("claimCodeText", claimCodeText);
  fields.Needs("urlButton", urlButton);
  fields.Needs("doneButton", doneButton);
}

}  // namespace ZOR
