#pragma once

#include <string>

#include "care/notifications/ZORNotification.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace ZOR {

// Schedules notifications on a device. This base class is for devices without notifications.
class ZORLocalNotificationServiceBase : public engine::Object {
 public:
  virtual bool localNotificationsEnabled() const { return false; }
  virtual bool AreChannelNotificationsEnabled(const std::string& argChannelID) const {
    return localNotificationsEnabled();
  }
  virtual bool localNotificationsDenied() const { return false; }
  virtual std::string notificationStatus() const { return "Not implemented"; }
  virtual void ScheduleLocalNotification(const ZORNotification& argNotification) {}
  virtual void CancelAllLocalNotifications() {}
  virtual void ClearAllLocalNotifications() {}
  // Asks the player for permission. Calls back with whether notifications are allowed.
  virtual void RegisterForLocalNotifications(engine::Callback<bool> argOnAnswered) {
    argOnAnswered(localNotificationsEnabled());
  }
  virtual bool AreLocalNotificationsAllowedByDefault() const { return false; }
};

}  // namespace ZOR
