#include "engine/ui/LinearLayout.h"

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(HorizontalLayout)
ENGINE_COMPONENT(VerticalLayout)

LayoutSize LinearLayout::ChildSize(const RectTransform& child, Axis axis) const {
  LayoutSize size;
  if (Controls(axis)) {
    size = Layout::SizeOf(child, axis);
    size.minimum = std::max(0.0f, size.minimum);
    size.preferred = std::max(size.minimum, size.preferred);
    size.flexible = std::max(0.0f, size.flexible);
  } else {
    const float present = child.size()[static_cast<int>(axis)];
    size = {present, present, 0.0f};
  }
  if (Expands(axis)) size.flexible = std::max(1.0f, size.flexible);
  return size;
}

void LinearLayout::Measure(Axis axis) {
  LayoutGroup::Measure(axis);
  LayoutSize total{0.0f, 0.0f, 0.0f};
  for (const RectTransform* child : layoutChildren()) {
    const LayoutSize size = ChildSize(*child, axis);
    for (const auto part : {&LayoutSize::minimum, &LayoutSize::preferred, &LayoutSize::flexible}) {
      total.*part = axis == _direction ? total.*part + size.*part : std::max(total.*part, size.*part);
    }
  }
  float room = static_cast<float>(padding().On(axis));
  if (axis == _direction && !layoutChildren().empty()) {
    room += _spacing * static_cast<float>(layoutChildren().size() - 1);
  }
  total.minimum += room;
  total.preferred = std::max(total.minimum, total.preferred + room);
  SetLayoutSize(axis, total);
}

void LinearLayout::Arrange(Axis axis) {
  const float size = rectTransform()->size()[static_cast<int>(axis)];
  const LayoutSize wanted = layoutSize(axis);
  const float inner = size - static_cast<float>(padding().On(axis));

  if (axis != _direction) {
    for (RectTransform* child : layoutChildren()) {
      const LayoutSize asked = ChildSize(*child, axis);
      const float given =
          std::clamp(inner, asked.minimum, std::max(asked.minimum, asked.flexible > 0.0f ? size : asked.preferred));
      const float start = GetStartOffset(axis, given);
      if (Controls(axis)) {
        SetChildAlongAxis(*child, axis, start, given);
      } else {
        SetChildAlongAxis(*child, axis, start + (given - asked.preferred) * AlignmentOn(axis));
      }
    }
    return;
  }

  // If there is less room than preferred, all children shrink in proportion. Room that is left over goes to the
  // flexible children.
  const float between = wanted.preferred - wanted.minimum;
  const float fulfilled =
      between > 0.0f && _shrinksChildren ? std::clamp((size - wanted.minimum) / between, 0.0f, 1.0f) : 1.0f;
  const float spare = std::max(0.0f, size - wanted.preferred);
  const float share = wanted.flexible > 0.0f ? spare / wanted.flexible : 0.0f;
  float place = wanted.flexible > 0.0f || spare == 0.0f
                    ? static_cast<float>(axis == Axis::Horizontal ? padding().left : padding().top)
                    : GetStartOffset(axis, wanted.preferred - static_cast<float>(padding().On(axis)));
  const size_t count = layoutChildren().size();
  for (size_t i = 0; i < count; ++i) {
    RectTransform& child = *layoutChildren()[_isReversed ? count - 1 - i : i];
    const LayoutSize asked = ChildSize(child, axis);
    const float given = asked.minimum + (asked.preferred - asked.minimum) * fulfilled + asked.flexible * share;
    if (Controls(axis)) {
      SetChildAlongAxis(child, axis, place, given);
    } else {
      SetChildAlongAxis(child, axis, place + (given - asked.preferred) * AlignmentOn(axis));
    }
    place += given + _spacing;
  }
}

void LinearLayout::Fields(FieldVisitor& fields) {
  LayoutGroup::Fields(fields);
  fields("spacing", _spacing);
  fields("controlsChildWidth", _controlsWidth);
  fields("controlsChildHeight", _controlsHeight);
  fields("expandsChildWidth", _expandsWidth);
  fields("expandsChildHeight", _expandsHeight);
  fields("shrinksChildren", _shrinksChildren);
  fields("isReversed", _isReversed);
}

}  // namespace engine
