#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "care/notifications/ZORRequestCodes.h"
#include "engine/core/DateTime.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

enum class RepeatInterval : int32_t { NoRepeat = 0, Day = 16, Hour = 32, Minute = 64, Second = 128, Week = 256 };

engine::TimeSpan GetRepeatIntervalAsTimeSpan(RepeatInterval interval);

// A reminder that the phone shows while the game is closed.
struct ZORNotification {
  // Keys in userInfo, which the game gets back when the player taps the notification. Analytics use the same keys.
  static constexpr const char* ID_KEY = "parameter_notification_id";
  static constexpr const char* INTERVAL_KEY = "parameter_notification_time_interval";

  int32_t requestCode = -1;
  int32_t notificationID = -1;
  std::string notificationChannelID;
  std::string title;
  std::string body;
  engine::DateTime fireDate;  // in local time
  std::string iconName;       // usually DefaultSmallIconName of the manager
  std::string largeIconName;
  RepeatInterval interval = RepeatInterval::NoRepeat;
  ZORTypedEventParameters userInfo;

  // Whether the notification only changes the number on the app's icon.
  bool IsBadgeNotification() const { return title.empty() && body.empty(); }
};

// A feature that has reminders. It must register with ZORNotificationManager in its first update.
class ZAVINotificationProvider {
 public:
  virtual ~ZAVINotificationProvider() = default;
  // Returns all reminders of the feature. Those that were scheduled before are cancelled.
  virtual std::vector<ZORNotification> GetLocalNotificationsToSchedule() = 0;
};

}  // namespace ZOR
