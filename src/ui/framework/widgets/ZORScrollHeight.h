#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace ZOR {

// Beside a ScrollView that stands in a layout: it is as high as its content, up to a limit. The rest can be scrolled
// to.
class ZORScrollHeight final : public engine::Component,
                              public virtual engine::LayoutItem,
                              public virtual engine::LayoutArranger {
 public:
  engine::LayoutSize layoutSize(engine::Axis axis) const override;
  // The content arranges itself. This class is an arranger only so that the layouts above follow a change inside.
  void Arrange(engine::Axis) override {}
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RectTransform> content;
  float longest = 0.0f;
};

}  // namespace ZOR
