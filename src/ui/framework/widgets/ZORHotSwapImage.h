#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace ZOR {

// Shows one of a bank of pictures.
class ZORHotSwapImage : public engine::Component {
 public:
  virtual void SwapTo(int32_t index) = 0;
};

}  // namespace ZOR
