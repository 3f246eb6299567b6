#pragma once

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

// The screens about the player's data: only their own buttons close them.
template <class Element>
class ZORUserDataRightsScreen : public ZORMultiLayoutScreen<Element> {
 public:
  bool HandleBackButtonPressed() override { return true; }
  void Dismiss() { this->Leave(); }
};

}  // namespace ZOR
