#pragma once

#include <limits>

#include "engine/scene/Component.h"

namespace ZOR {

struct ZORImageFlashing {
  float fullIntensityValue = 0.9f;
  float cycleLength = 1.5f;  // seconds
  float fullIntensityTime = 0.2f;
  bool blockFrameRateLimiter = true;
  float runtimeLimit = std::numeric_limits<float>::max();
};

// Makes a graphic pulse, so that the player looks there.
class ZORImageFlasher : public engine::Component {
 public:
  virtual void SetFlashing(bool isFlashing, const ZORImageFlashing& options = {}) = 0;
};

}  // namespace ZOR
