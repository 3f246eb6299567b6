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

// One reminder that the phone shows while the game is closed.
struct ZORNotification {
  // What comes back from a tapped notification, and what analytics hear of it.
  static constexpr const char* ID_KEY = "parameter_notification_id";
  static constexpr const char* INTERVAL_KEY = "parameter_notification_time_interval";

  int32_t requestCode = -1;
  int32_t notificationID = -1;
  std::string notificationChannelID;
  std::string title;
  std::string body;
  engine::DateTime fireDate;  // local
  std::string iconName;       // the manager's, as a rule
  std::string largeIconName;
  RepeatInterval interval = RepeatInterval::NoRepeat;
  ZORTypedEventParameters userInfo;

  // One that only sets the number on the app's icon.
  bool IsBadgeNotification() const { return title.empty() && body.empty(); }
};

// A feature that reminds players. Registers with the notification manager in its first update.
class ZAVINotificationProvider {
 public:
  virtual ~ZAVINotificationProvider() = default;
  // All that it wants on the phone now: what was there before is gone.
  virtual std::vector<ZORNotification> GetLocalNotificationsToSchedule() = 0;
};

}  // namespace ZOR
