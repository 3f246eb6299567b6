#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Fields.h"
#include "engine/ui/Alignment.h"
#include "engine/ui/Layout.h"

namespace engine {

// Space between a layout's edges and its children. In files: one number for all, or left, right, top and bottom.
struct Padding {
  int left = 0, right = 0, top = 0, bottom = 0;

  int On(Axis axis) const { return axis == Axis::Horizontal ? left + right : top + bottom; }
  bool operator==(const Padding&) const = default;
};

template <>
struct FieldText<Padding> {
  static bool Parse(std::string_view text, Padding& value);
  static std::string Print(const Padding& value);
};

// The base of layouts that arrange their active children. Derived classes override two functions: Measure calculates
// the size that the layout needs, and Arrange places the children. Both are called for the width first.
class LayoutGroup : public Component, public virtual LayoutItem, public virtual LayoutArranger {
 public:
  Padding padding() const { return _padding; }
  void padding(Padding padding) { SetProperty(_padding, padding); }
  Alignment childAlignment() const { return _childAlignment; }
  void childAlignment(Alignment alignment) { SetProperty(_childAlignment, alignment); }

  // The call for the horizontal axis also makes the list of children. Overrides must call this function first.
  void Measure(Axis axis) override;
  LayoutSize layoutSize(Axis axis) const override { return _sizes[static_cast<size_t>(axis)]; }

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override { MarkChanged(); }

 protected:
  // The children to arrange. Inactive ones, those without a rectangle and those that ignore layouts are left out.
  const std::vector<RectTransform*>& layoutChildren() const { return _layoutChildren; }
  void SetLayoutSize(Axis axis, LayoutSize size) { _sizes[static_cast<size_t>(axis)] = size; }

  // The distance of the first child from the left or top edge, when all children need `required` units without padding.
  float GetStartOffset(Axis axis, float required) const;
  float AlignmentOn(Axis axis) const;
  // Moves a child to a distance from the left or top edge.
  static void SetChildAlongAxis(RectTransform& child, Axis axis, float position);
  static void SetChildAlongAxis(RectTransform& child, Axis axis, float position, float size);

  // Changes a field. If the value is new, the layout is arranged again.
  template <class T>
  void SetProperty(T& field, const T& value) {
    if (field == value) return;
    field = value;
    MarkChanged();
  }
  void MarkChanged();

  void OnEnable() override;
  void OnDisable() override;
  void OnRectChanged() override;
  void OnChildrenChanged() override;

 private:
  Padding _padding;
  Alignment _childAlignment = Alignment::TopLeft;
  std::vector<RectTransform*> _layoutChildren;
  std::array<LayoutSize, 2> _sizes;
};

}  // namespace engine
