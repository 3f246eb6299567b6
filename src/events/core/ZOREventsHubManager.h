#pragma once

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The place where all events of the season stand side by side.
class ZOREventsHubManager : public ZORSingletonManagerBehaviour<ZOREventsHubManager>,
                            public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool AttemptToShowStartupPrompt() = 0;
};

}  // namespace ZOR
