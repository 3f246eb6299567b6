#pragma once

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// A map for each holiday.
class ZORHolidayEventsManager : public ZORSingletonManagerBehaviour<ZORHolidayEventsManager>,
                                public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool AttemptToShowEventExpiredPrompt() = 0;
};

}  // namespace ZOR
