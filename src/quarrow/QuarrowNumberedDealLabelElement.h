#pragma once

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

// The label with the deal's number, in one layout of the screen. The label stands above the toolbar, or beside the
// toolbar if there is enough room.
class QuarrowNumberedDealLabelElement final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> label;
  engine::Ref<engine::RectTransform> groupContainer;  // as wide as the screen

  void UpdateLayout();
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool ShouldMatchToolbarHeight() const;
  float GetTargetHeightWithToolbar(bool shouldMatch) const;
};

}  // namespace ZOR
