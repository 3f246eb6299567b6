#include "foundation/ZORStateColors.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORStateColors)

void ZORStateColors::Fields(engine::FieldVisitor& fields) {
  fields("normalColor", normalColor);
  fields("highlightedColor", highlightedColor);
  fields("disabledColor", disabledColor);
}

}  // namespace ZOR
