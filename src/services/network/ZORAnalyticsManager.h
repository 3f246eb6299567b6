#pragma once

#include <string>
#include <string_view>

#include "engine/core/Dictionary.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// The one entry for analytics events.
class ZORAnalyticsManager : public ZORSingletonManagerBehaviour<ZORAnalyticsManager> {
 public:
  virtual void LogEvent(AnalyticsServices argServices, std::string_view argEventName,
                        const engine::Dictionary<std::string, std::string>& argParameters) = 0;
};

}  // namespace ZOR
