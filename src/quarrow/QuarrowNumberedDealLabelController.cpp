#include "quarrow/QuarrowNumberedDealLabelController.h"

#include "engine/ui/Label.h"

namespace ZOR {

using Element = QuarrowNumberedDealLabelElement;

ENGINE_COMPONENT(QuarrowNumberedDealLabelController)

void QuarrowNumberedDealLabelController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutUI::Init(currentLayout, supportedLayouts);
  SetLabelVisibility(false);
}

void QuarrowNumberedDealLabelController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutUI::HandleScreenSizeChanged(currentLayout);
  UpdateLayout();
}

void QuarrowNumberedDealLabelController::SetLabelVisibility(bool visible) {
  ForEachLayout([visible](Element& element) { element.label->object()->SetActive(visible); });
}

void QuarrowNumberedDealLabelController::SetNumberedDealText(const std::string& text) {
  ForEachLayout([&text](Element& element) { element.label->text(text); });
}

void QuarrowNumberedDealLabelController::UpdateLayout() {
  ForEachLayout(&Element::UpdateLayout);
}

}  // namespace ZOR
