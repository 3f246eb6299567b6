#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// Attribution: which ad brought the player.
class ZORAppsFlyerManager : public engine::Component {
 public:
  virtual void Initialize() = 0;
  virtual bool isInitialized() const = 0;
  virtual bool isStarted() const = 0;
  virtual void StopSDK() = 0;
  virtual void LogEvent(std::string_view name, const ZOREventParameters& parameters) = 0;
  virtual std::string GetAppsFlyerId() const = 0;
};

}  // namespace ZOR
