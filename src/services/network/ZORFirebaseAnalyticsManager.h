#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// Events for the service that also takes crash reports.
class ZORFirebaseAnalyticsManager : public engine::Component {
 public:
  virtual void Initialize() = 0;
  virtual void LogEvent(std::string_view name, const ZORTypedEventParameters& parameters) = 0;
  virtual std::string instanceId() const = 0;
};

}  // namespace ZOR
