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
  // Does nothing, since the content arranges itself. But a layout above hears of changes of the content only through a
  // LayoutArranger.
  void Arrange(engine::Axis) override {}
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RectTransform> content;
  float longest = 0.0f;
};

}  // namespace ZOR
