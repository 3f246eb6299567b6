#pragma once

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Puzzles whose pieces are won.
class ZORJigsawEventsManager : public ZORSingletonManagerBehaviour<ZORJigsawEventsManager>,
                               public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
};

}  // namespace ZOR
