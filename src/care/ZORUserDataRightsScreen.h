#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

// Base of the screens about the player's data. The back button doesn't close them.
template <class Element>
class ZORUserDataRightsScreen : public ZORMultiLayoutScreen<Element> {
 public:
  bool HandleBackButtonPressed() override { return true; }
  void Dismiss() { this->Leave(); }
};

}  // namespace ZOR
