#include "care/ZORUserDataRightsRevokedController.h"

#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORUserDataRightsRevokedController)
ENGINE_COMPONENT(ZORUserDataRightsRevokedElements)

void ZORUserDataRightsRevokedController::ShowState(ZORUserDataRightsRevokedElements& layout) {
  layout.titleText->text(title);
  layout.mainText->text(mainText);
}

void ZORUserDataRightsRevokedElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("titleText", titleText);
  fields.Needs("mainText", mainText);
}

}  // namespace ZOR
