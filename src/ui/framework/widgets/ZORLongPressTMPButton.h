#pragma once

#include "ui/framework/widgets/ZORLongPressButton.h"

namespace ZOR {

// A long-press button that may move away under a resting finger without being let go.
class ZORLongPressTMPButton : public ZORLongPressButton {
 protected:
  bool EndsHold(const engine::PointerEvent& exit) const override;
};

}  // namespace ZOR
