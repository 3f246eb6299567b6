#pragma once

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// What the player is to reach today, and in the long run.
class ZORGoalsManager : public ZORSingletonManagerBehaviour<ZORGoalsManager>,
                        public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsGoalsEnabled() { return false; }
  virtual void OnAppResume() = 0;
};

}  // namespace ZOR
