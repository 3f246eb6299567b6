#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace ZOR {

// Makes a scroll view in a layout as high as its content, up to a limit. Add this component to the object of the scroll
// view.
class ZORScrollHeight final : public engine::Component,
                              public virtual engine::LayoutItem,
                              public virtual engine::LayoutArranger {
 public:
  engine::LayoutSize layoutSize(engine::Axis axis) const override;
  // Does nothing, since the content arranges itself. The class is a LayoutArranger only so that the layout above it
  // hears when the content changes.
  void Arrange(engine::Axis) override {}
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RectTransform> content;
  float longest = 0.0f;
};

}  // namespace ZOR
