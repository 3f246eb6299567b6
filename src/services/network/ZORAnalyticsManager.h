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
  // A popup came up, and one of its buttons was pressed.
  virtual void FirePopupShownEvent(std::string_view argPopupName) = 0;
  virtual void FirePopupShownEvent(std::string_view argPopupName,
                                   const engine::Dictionary<std::string, std::string>& argParameters) = 0;
  virtual void FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName,
                                     const engine::Dictionary<std::string, std::string>& argParameters = {}) = 0;
  virtual bool AreAnalyticsServicesEnabled(AnalyticsServices argServices) const = 0;

  // Empty until the device told it.
  virtual const std::string& advertisingID() const = 0;
  virtual bool advertisingTrackingLimited() const = 0;
  // Who plays, and in which session, to the event service; empty while that is off.
  virtual std::string GetTreasureDataUUID() const = 0;
  virtual std::string GetTreasureDataSessionID() const = 0;
};

}  // namespace ZOR
