/*
 * Holds a rectangle to a ratio of width to height: setters, field changes and component callbacks
 * all lead to Fit, which derives one side from the other or both from the parent.
 */
#include "engine/ui/AspectFitter.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"

namespace engine {

ENGINE_COMPONENT(AspectFitter)

void AspectFitter::aspectMode(AspectMode mode) {
  _aspectMode = mode;
  Fit();
}

void AspectFitter::aspectRatio(float widthByHeight) {
  _aspectRatio = widthByHeight;
  Fit();
}

void AspectFitter::Fit() {
  const Ref<RectTransform> own = rectTransform();
  // Resizing below may come back here through OnRectChanged, so the flag ends a nested call. A
  // ratio of zero must not reach the divisions.
  if (_isFitting || !own || !enabled() || _aspectRatio <= 0.0f) return;
  _isFitting = true;
  const glm::vec2 size = own->size();
  switch (_aspectMode) {
    case AspectMode::None:
      break;
    case AspectMode::WidthControlsHeight:
      own->SetSize(Axis::Vertical, size.x / _aspectRatio);
      break;
    case AspectMode::HeightControlsWidth:
      own->SetSize(Axis::Horizontal, size.y * _aspectRatio);
      break;
    case AspectMode::FitInParent:
    case AspectMode::EnvelopeParent: {
      const Ref<RectTransform> above = own->parent().As<RectTransform>();
      if (!above) break;
      const glm::vec2 room = above->size();
      const bool isWider = room.x > room.y * _aspectRatio;
      // In a parent of 200 by 100 with ratio 1, isWider is true: fitting goes by height and gives
      // 100 by 100, enveloping goes by width and gives 200 by 200.
      const bool byHeight = isWider == (_aspectMode == AspectMode::FitInParent);
      own->anchorMin(glm::vec2(0.0f));
      own->anchorMax(glm::vec2(1.0f));
      own->anchoredPosition(glm::vec2(0.0f));
      own->SetSize(byHeight ? glm::vec2(room.y * _aspectRatio, room.y) : glm::vec2(room.x, room.x / _aspectRatio));
      break;
    }
  }
  _isFitting = false;
}

void AspectFitter::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("aspectMode", _aspectMode);
  fields("aspectRatio", _aspectRatio);
}

}  // namespace engine
