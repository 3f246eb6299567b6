#pragma once

#include "ui/framework/widgets/ZORLongPressButton.h"

namespace ZOR {

// A long-press button that may move. The press goes on when the button moves away from a finger that rests.
// This game doesn't use the class.
class ZORLongPressTMPButton : public ZORLongPressButton {
 protected:
  bool EndsHold(const engine::PointerEvent& exit) const override;
};

}  // namespace ZOR
