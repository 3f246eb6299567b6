#pragma once

#include <memory>

#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

class ZORAudioRequest;

// Plays the sounds of the game.
class ZORAudioManager : public ZORSingletonBehaviour<ZORAudioManager> {
 public:
  virtual void StopRequest(std::shared_ptr<ZORAudioRequest> argRequest, bool argCallComplete = true) = 0;
};

}  // namespace ZOR
