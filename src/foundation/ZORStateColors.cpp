#include "foundation/ZORStateColors.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Selectable.h"

namespace ZOR {

ENGINE_DEFINITION(ZORStateColors)

engine::ColorBlock ZORStateColors::ToColorBlock() const {
  return {.normal = normalColor, .highlighted = highlightedColor, .disabled = disabledColor};
}

void ZORStateColors::Fields(engine::FieldVisitor& fields) {
  fields("normalColor", normalColor);
  fields("highlightedColor", highlightedColor);
  fields("disabledColor", disabledColor);
}

}  // namespace ZOR
