#include "engine/ui/Mask.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"

namespace engine {

ENGINE_COMPONENT(RectMask)
ENGINE_COMPONENT(Mask)

void RectMask::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("padding", _padding);
}

void Mask::showsGraphic(bool shows) {
  if (_showsGraphic == shows) return;
  _showsGraphic = shows;
  Canvas::MarkShapeChanged();
}

void Mask::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("showsGraphic", _showsGraphic);
}

}  // namespace engine
