#pragma once

#include "engine/ui/LayoutGroup.h"
#include "ui/framework/views/ZORSafeAreaSides.h"

namespace ZOR {

class ZORLayout;

// Adds padding to its object's layout, so that the children stay clear of notches, rounded corners and the system's
// bars.
// This game doesn't use the class.
class ZORSafeAreaPadding : public engine::Component {
 public:
  using PaddingOptions = ZORSafeAreaSides;

  virtual void UpdateSafeArea(const ZORLayout& currentLayout);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  PaddingOptions paddingOptions = PaddingOptions::None;
  PaddingOptions invertPadding = PaddingOptions::None;

  engine::Ref<engine::LayoutGroup> layoutGroup;
  engine::Padding initialPadding;
};

}  // namespace ZOR
