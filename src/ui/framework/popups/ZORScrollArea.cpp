#include "ui/framework/popups/ZORScrollArea.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"

namespace ZOR {

ENGINE_COMPONENT(ZORScrollArea)

void ZORScrollArea::OnFrame() {
  const engine::Ref<engine::RectTransform> own = rectTransform();
  if (!own || !targetRectTransform) return;
  if (own->position() != targetRectTransform->position()) own->position(targetRectTransform->position());
  if (own->size() != targetRectTransform->size()) own->SetSize(targetRectTransform->size());
}

void ZORScrollArea::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("targetRectTransform", targetRectTransform);
}

}  // namespace ZOR
