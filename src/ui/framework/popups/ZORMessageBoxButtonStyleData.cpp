#include "ui/framework/popups/ZORMessageBoxButtonStyleData.h"

#include "engine/assets/DefinitionType.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/text/TextMaterial.h"

namespace ZOR {

ENGINE_DEFINITION(ZORMessageBoxButtonStyleData)

void ZORMessageBoxButtonStyle::Fields(engine::FieldVisitor& fields) {
  fields("sprite", sprite);
  fields("textColor", textColor);
  fields("textMaterial", textMaterial);
}

const ZORMessageBoxButtonStyle& ZORMessageBoxButtonStyleData::styleForColor(ButtonColor color, bool isTablet) const {
  return (isTablet && !tabletStyles.empty() ? tabletStyles : phoneStyles).at(static_cast<size_t>(color));
}

void ZORMessageBoxButtonStyleData::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("phoneStyles", phoneStyles);
  fields("tabletStyles", tabletStyles);
}

}  // namespace ZOR
