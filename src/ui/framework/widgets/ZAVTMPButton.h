#pragma once

#include <vector>

#include "engine/ui/Graphic.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

// A button that also colours further graphics by its state, such as its text.
class ZAVTMPButton : public ZORButton {
 public:
  struct TransitionTarget {
    engine::Ref<engine::Graphic> graphic;
    engine::ColorBlock colors;

    void Fields(engine::FieldVisitor& fields);
  };

  std::vector<TransitionTarget> additionalTransitionTargets;

  // Shows the additional graphics in their normal colours, even if the button is pressed or locked.
  void SetButtonColorToNormalButtonColor();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void DoStateTransition(engine::ControlState state, bool instantly) override;

 private:
  void ColorTargets(engine::ControlState state, bool instantly);
};

}  // namespace ZOR
