#pragma once

#include <cstdint>

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// A map for each holiday.
class ZORHolidayEventsManager : public ZORSingletonManagerBehaviour<ZORHolidayEventsManager>,
                                public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual int32_t GetNumDealsCompleted() const = 0;
  virtual bool AttemptToShowEventExpiredPrompt() = 0;
};

}  // namespace ZOR
