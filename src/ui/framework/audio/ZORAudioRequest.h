#pragma once

#include "engine/core/Object.h"

namespace ZOR {

// One playing of a sound, by which its caller can stop it.
class ZORAudioRequest : public engine::Object {
 public:
  float remainingDelay = 0.0f;  // seconds until it starts
};

}  // namespace ZOR
