#pragma once

#include <string>
#include <vector>

#include "care/notifications/ZORLocalNotificationServiceBase.h"
#include "engine/core/Ref.h"
#include "engine/device/Java.h"
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace ZOR {

// A group of notifications that players can switch off in the phone's settings.
struct ZORNotificationChannel {
  const char* id;
  const char* name;
  const char* description;
};

// Schedules notifications on the phone, whose system decides whether the player gets to see them.
class ZORAndroidNotificationService : public ZORLocalNotificationServiceBase {
 public:
  static constexpr const char* NATIVE_MANAGER_CLASS_NAME = "com.kestrine.zavnativeandroidutils.ZORNotificationServices";
  static constexpr int32_t ANDROID_NOTIFICATION_CHANNELS_VERSION = 26;
  static constexpr int32_t ANDROID_NOTIFICATION_PERMISSION_VERSION = 33;

  // Only notifications on these channels are shown. The host runs the routine that asks the player for permission.
  ZORAndroidNotificationService(engine::Component& host, const std::vector<ZORNotificationChannel>& channels);

  bool localNotificationsEnabled() const override;
  bool AreChannelNotificationsEnabled(const std::string& argChannelID) const override;
  bool localNotificationsDenied() const override;
  std::string notificationStatus() const override;
  void ScheduleLocalNotification(const ZORNotification& argNotification) override;
  void CancelAllLocalNotifications() override;
  void ClearAllLocalNotifications() override;
  void RegisterForLocalNotifications(engine::Callback<bool> argOnAnswered) override;
  bool AreLocalNotificationsAllowedByDefault() const override;

 private:
  void CreateNotificationChannels(const std::vector<ZORNotificationChannel>& channels);
  engine::Routine AskForPermission(engine::Callback<bool> onAnswered);

  engine::Ref<engine::Component> host;
  engine::JavaObject nativeNotificationService;
};

}  // namespace ZOR
