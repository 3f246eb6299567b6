#pragma once

#include <string>

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Tries out variants of the game on groups of players.
class ZAVABTestManager : public ZORSingletonManagerBehaviour<ZAVABTestManager> {
 public:
  virtual void InitializeTests(bool argIsFreshInstall) = 0;
  // Puts this player into a group of a test.
  virtual void HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName) = 0;
};

}  // namespace ZOR
