#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// The table with all its stacks.
class ZORPlayfield : public engine::Component {
 public:
  virtual void ClearAllStacks() = 0;
};

}  // namespace ZOR
