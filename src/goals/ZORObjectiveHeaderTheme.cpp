#include "goals/ZORObjectiveHeaderTheme.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ENGINE_DEFINITION(ZORObjectiveHeaderTheme)

void ZORObjectiveHeaderTheme::Fields(engine::FieldVisitor& fields) {
  fields("headerDecorationLeft", _headerDecorationLeft);
  fields("headerDecorationRight", _headerDecorationRight);
  fields("leftHeaderDecorationColor", leftHeaderDecorationColor);
  fields("rightHeaderDecorationColor", rightHeaderDecorationColor);
}

}  // namespace ZOR
