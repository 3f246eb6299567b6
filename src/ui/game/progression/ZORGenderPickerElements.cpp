#include "ui/game/progression/ZORGenderPickerElements.h"

#include "engine/scene/Fields.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORGenderPickerElements)

void ZORGenderPickerElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("buttonFemale", buttonFemale);
  fields("buttonMale", buttonMale);
}

}  // namespace ZOR
