#pragma once

#include <cstdint>
#include <limits>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace ZOR {

struct ZORImageFlashing {
  float fullIntensityValue = 0.9f;
  float cycleLength = 1.5f;  // seconds
  float fullIntensityTime = 0.2f;
  bool blockFrameRateLimiter = true;
  float runtimeLimit = std::numeric_limits<float>::max();
};

// Whether the flash is added to the graphic's colours or multiplied with them.
enum class ZORImageFlasherColorModificationType : int32_t { Add = 0, Multiply = 1 };

// Makes a graphic pulse, so that the player looks there.
class ZORImageFlasher : public engine::Component {
 public:
  using ColorModificationType = ZORImageFlasherColorModificationType;

  virtual void SetFlashing(bool isFlashing, const ZORImageFlashing& options = {}) = 0;
  // From the next flash on.
  virtual void SetVisualParameters(const engine::Color& start, const engine::Color& full,
                                   ColorModificationType type) = 0;
};

}  // namespace ZOR
