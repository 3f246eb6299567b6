#include "engine/ui/LayoutElement.h"

#include "engine/scene/Fields.h"

namespace engine {

ENGINE_COMPONENT(LayoutElement)

LayoutSize LayoutElement::layoutSize(Axis axis) const {
  if (axis == Axis::Horizontal) return {_minWidth, _preferredWidth, _flexibleWidth};
  return {_minHeight, _preferredHeight, _flexibleHeight};
}

void LayoutElement::MarkChanged() {
  if (const Ref<RectTransform> own = rectTransform()) Layout::MarkForRebuild(*own);
}

void LayoutElement::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("minWidth", _minWidth);
  fields("minHeight", _minHeight);
  fields("preferredWidth", _preferredWidth);
  fields("preferredHeight", _preferredHeight);
  fields("flexibleWidth", _flexibleWidth);
  fields("flexibleHeight", _flexibleHeight);
  fields("priority", _priority);
  fields("ignoresLayout", _ignoresLayout);
}

}  // namespace engine
