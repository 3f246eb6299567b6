#include "ui/framework/popups/ZORTextBlockMenuController.h"

#include "app/ZORGameManagerBase.h"
#include "engine/ui/Label.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTextBlockMenuController)
ENGINE_COMPONENT(ZORTextBlockMenuElements)

void ZORTextBlockMenuController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORTextBlockMenuElements::doneButton, {this, &ZORTextBlockMenuController::OnDoneButtonPressed});
}

void ZORTextBlockMenuController::PopulateText(const std::string& argTitle, const std::string& argDescription) {
  title = argTitle;
  Set(description, argDescription);
}

void ZORTextBlockMenuController::ShowState(ZORTextBlockMenuElements& layout) {
  layout.titleLabel->text(title);
  layout.descriptionLabel->text(description);
}

void ZORTextBlockMenuController::OnDoneButtonPressed() {
  DismissView({.onComplete = {ZORGameManagerBase::instance(), &ZORGameManagerBase::OnBlockingViewDismissed}});
  onDoneButtonPressed();
}

bool ZORTextBlockMenuController::clickingDimmerDismissesView() const {
  return ZAVUIManagerBase::isTablet();
}

void ZORTextBlockMenuElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("doneButton", doneButton);
  fields.Needs("titleLabel", titleLabel);
  fields.Needs("descriptionLabel", descriptionLabel);
}

}  // namespace ZOR
