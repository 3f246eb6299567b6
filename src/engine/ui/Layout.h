#pragma once

#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "engine/scene/RectTransform.h"

namespace engine {

constexpr auto NamesOf(Axis) {
  return Names<Axis>({{"Horizontal", Axis::Horizontal}, {"Vertical", Axis::Vertical}});
}

// The sizes that a component wants on one axis. -1 means that any size will do.
struct LayoutSize {
  float minimum = -1.0f;
  float preferred = -1.0f;
  float flexible = -1.0f;  // how much of the remaining room the object gets, compared with its neighbours
};

// A component that needs a certain size, such as a picture, a label or a layout.
class LayoutItem {
 public:
  virtual ~LayoutItem() = default;

  // Works out the sizes on an axis. Called for the objects below first, and for the width before the height.
  virtual void Measure(Axis axis) {}
  virtual LayoutSize layoutSize(Axis axis) const = 0;
  // If an object has several such components, the one with the highest priority decides. Among equal priorities, the
  // largest value counts.
  virtual int layoutPriority() const { return 0; }
  // Whether the layout above leaves this object alone.
  virtual bool ignoresLayout() const { return false; }
};

// A component that sets sizes and places, either of its children or of its own rectangle.
class LayoutArranger {
 public:
  virtual ~LayoutArranger() = default;
  virtual void Arrange(Axis axis) = 0;
  // True if this component arranges its own rectangle. That happens before the children are arranged.
  virtual bool arrangesItself() const { return false; }
};

class Layout {
 public:
  // Call this when a rectangle, or something in it, needs another size. The layouts above arrange themselves before the
  // frame is drawn.
  static void MarkForRebuild(const RectTransform& rectangle);
  // Arranges everything below a rectangle at once, so that all sizes are right afterwards.
  static void ForceRebuild(const Ref<RectTransform>& rectangle);
  // Arranges everything that MarkForRebuild has marked.
  static void RebuildMarked();

  // The size that an object needs, worked out from all its LayoutItem components.
  static LayoutSize SizeOf(const RectTransform& rectangle, Axis axis);
  static float MinSize(const RectTransform& rectangle, Axis axis);
  static float PreferredSize(const RectTransform& rectangle, Axis axis);  // not below the minimum
  static float FlexibleSize(const RectTransform& rectangle, Axis axis);
};

}  // namespace engine
