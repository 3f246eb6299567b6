#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Reminders that the phone shows while the game is closed.
class ZORNotificationManager : public ZORSingletonManagerBehaviour<ZORNotificationManager> {
 public:
  virtual bool localNotificationsEnabled() const = 0;
  virtual bool localNotificationsDenied() const = 0;
  virtual bool showOSNotificationPromptAtFirstLaunch() const = 0;
  // The phone asks the player. Answers whether notifications are on now.
  virtual void RegisterForLocalNotifications(engine::Callback<bool> argOnAnswered) = 0;
  // One that a feature has left for later.
  virtual bool AttemptToShowPendingNotificationPermissionPrompt(std::string_view argKey) = 0;
  virtual void ClearAllLocalNotifications() = 0;
  virtual void RefreshLocalNotifications() = 0;
  virtual void OnAppPause() = 0;
  virtual void OnAppResume() = 0;
  virtual void OnAppQuit() = 0;
};

}  // namespace ZOR
