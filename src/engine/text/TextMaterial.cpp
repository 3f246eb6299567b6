/*
 * Hands the outline and underlay values to a field visitor under fixed names, after the base class
 * has handed over its own.
 */
#include "engine/text/TextMaterial.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace engine {

ENGINE_DEFINITION(TextMaterial)

void TextMaterial::Fields(FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("outlineColor", outlineColor);
  fields("outlineWidth", outlineWidth);
  fields("underlayColor", underlayColor);
  fields("underlayOffset", underlayOffset);
  fields("underlaySoftness", underlaySoftness);
}

}  // namespace engine
