#include "quarrow/QuarrowNumberedDealLabelController.h"

#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowNumberedDealLabelController)

void QuarrowNumberedDealLabelController::ShowState(QuarrowNumberedDealLabelElement& layout) {
  layout.label->object()->SetActive(isVisible);
  layout.label->text(text);
  layout.UpdateLayout();
}

}  // namespace ZOR
