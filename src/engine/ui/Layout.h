#pragma once

#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "engine/scene/RectTransform.h"

namespace engine {

constexpr auto NamesOf(Axis) {
  return Names<Axis>({{"Horizontal", Axis::Horizontal}, {"Vertical", Axis::Vertical}});
}

// What something asks of the layout above it, on one axis. A negative value asks nothing.
struct LayoutSize {
  float minimum = -1.0f;
  float preferred = -1.0f;
  float flexible = -1.0f;  // its share of the room that is left
};

// A component with wishes for the size of its rectangle: pictures, labels, layouts, LayoutElement.
class LayoutItem {
 public:
  virtual ~LayoutItem() = default;

  // Works out its sizes on an axis. The children below have done so before; the width is settled before the heights.
  virtual void Measure(Axis axis) {}
  virtual LayoutSize layoutSize(Axis axis) const = 0;
  // Of several components of one object those with the highest priority count, and of these the largest value.
  virtual int layoutPriority() const { return 0; }
  // The layout above passes the object over.
  virtual bool ignoresLayout() const { return false; }
};

// A component that sets sizes and places: of its children, or its own.
class LayoutArranger {
 public:
  virtual ~LayoutArranger() = default;
  virtual void Arrange(Axis axis) = 0;
  // Arranges its own rectangle, which is done before the children are arranged in it.
  virtual bool arrangesItself() const { return false; }
};

class Layout {
 public:
  // To be called when a rectangle, or something in it, asks for another size. The layouts above it arrange themselves
  // before the frame is drawn.
  static void MarkForRebuild(const RectTransform& rectangle);
  // Arranges everything below a rectangle now, the innermost sizes first. Sizes read after it are right.
  static void ForceRebuild(const Ref<RectTransform>& rectangle);
  // All that was marked, at once.
  static void RebuildMarked();

  // What the components of an object ask for together.
  static LayoutSize SizeOf(const RectTransform& rectangle, Axis axis);
  static float MinSize(const RectTransform& rectangle, Axis axis);
  static float PreferredSize(const RectTransform& rectangle, Axis axis);  // at least the minimum
  static float FlexibleSize(const RectTransform& rectangle, Axis axis);
};

}  // namespace engine
