#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace ZOR {

// Shares the width of a row of toggles among them, by the lengths of their texts. It stands on their layout; each
// toggle has a layout element and one label.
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
  bool forceExpand = false;  // the same width for all
};

}  // namespace ZOR
