#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Looks that a sponsor gives.
class ZORSponsorshipManager : public ZORSingletonManagerBehaviour<ZORSponsorshipManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool AttemptToShowSponsorshipPrompt() = 0;
};

}  // namespace ZOR
