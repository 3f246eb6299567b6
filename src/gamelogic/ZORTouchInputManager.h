#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Turns touches into taps and drags of cards.
class ZORTouchInputManager : public ZORSingletonManagerBehaviour<ZORTouchInputManager> {
 public:
  // Puts cards that are held back where they came from.
  virtual void CancelTouchingCardGroup() = 0;
};

}  // namespace ZOR
