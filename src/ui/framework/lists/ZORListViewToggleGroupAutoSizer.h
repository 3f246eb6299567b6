#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace ZOR {

// Divides the width of a row among its toggles, by the lengths of their texts. It is a component of the row. Each
// toggle needs a layout element and a label.
class ZORListViewToggleGroupAutoSizer : public engine::Component {
 public:
  void Recalculate();
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override { StartRoutine(RecalculateNextFrame()); }

 private:
  engine::Routine RecalculateNextFrame();

  float togglePadding = 20.0f;
  float minWidth = 360.0f;
  bool forceExpand = false;  // gives all toggles the same width
};

}  // namespace ZOR
