#include "engine/ui/LayoutGroup.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace engine {

bool FieldText<Padding>::Parse(std::string_view text, Padding& value) {
  float sides[4];
  if (!field_text::ParseNumbers(text, sides, 4)) return false;
  value = {static_cast<int>(sides[0]), static_cast<int>(sides[1]), static_cast<int>(sides[2]),
           static_cast<int>(sides[3])};
  return true;
}

std::string FieldText<Padding>::Print(const Padding& value) {
  const float sides[] = {static_cast<float>(value.left), static_cast<float>(value.right), static_cast<float>(value.top),
                         static_cast<float>(value.bottom)};
  return field_text::PrintNumbers(sides, 4);
}

void LayoutGroup::Measure(Axis axis) {
  if (axis != Axis::Horizontal) return;
  _layoutChildren.clear();
  for (Transform* child : transform()->children()) {
    if (!child->object()->isActive()) continue;
    auto* rectangle = dynamic_cast<RectTransform*>(child);
    if (!rectangle) continue;
    const std::vector<Component*>& components = child->object()->components();
    const bool ignored = std::any_of(components.begin(), components.end(), [](Component* component) {
      const auto* item = dynamic_cast<const LayoutItem*>(component);
      return item && component->isActiveAndEnabled() && item->ignoresLayout();
    });
    if (!ignored) _layoutChildren.push_back(rectangle);
  }
}

float LayoutGroup::AlignmentOn(Axis axis) const {
  return SharesOf(_childAlignment)[static_cast<int>(axis)];
}

float LayoutGroup::GetStartOffset(Axis axis, float required) const {
  const float spare =
      rectTransform()->size()[static_cast<int>(axis)] - required - static_cast<float>(_padding.On(axis));
  const int edge = axis == Axis::Horizontal ? _padding.left : _padding.top;
  return static_cast<float>(edge) + spare * AlignmentOn(axis);
}

void LayoutGroup::SetChildAlongAxis(RectTransform& child, Axis axis, float position) {
  SetChildAlongAxis(child, axis, position, child.size()[static_cast<int>(axis)]);
}

void LayoutGroup::SetChildAlongAxis(RectTransform& child, Axis axis, float position, float size) {
  const int i = static_cast<int>(axis);
  const bool isHorizontal = axis == Axis::Horizontal;
  const float anchor = isHorizontal ? 0.0f : 1.0f;
  const float place = isHorizontal ? position + size * child.pivot().x : -position - size * (1.0f - child.pivot().y);
  // A child that has the right place already must not count as moved.
  if (child.anchorMin()[i] == anchor && child.anchorMax()[i] == anchor && child.sizeDelta()[i] == size &&
      child.anchoredPosition()[i] == place) {
    return;
  }
  child.SetInsetFromEdge(isHorizontal ? Edge::Left : Edge::Top, position, size);
}

void LayoutGroup::MarkChanged() {
  if (const Ref<RectTransform> own = rectTransform()) Layout::MarkForRebuild(*own);
}

void LayoutGroup::OnEnable() {
  MarkChanged();
}

void LayoutGroup::OnDisable() {
  MarkChanged();
}

void LayoutGroup::OnRectChanged() {
  MarkChanged();
}

void LayoutGroup::OnChildrenChanged() {
  MarkChanged();
}

void LayoutGroup::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("padding", _padding);
  fields("childAlignment", _childAlignment);
}

}  // namespace engine
