#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Tries out variants of the game on groups of players.
class ZAVABTestManager : public ZORSingletonManagerBehaviour<ZAVABTestManager> {
 public:
  virtual void InitializeTests(bool argIsFreshInstall) = 0;
};

}  // namespace ZOR
