#include "care/notifications/ZORAndroidNotificationService.h"

#include "engine/core/Json.h"
#include "engine/device/Notifications.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using engine::NotificationPermission;
using engine::Notifications;

// Notifications appear in the phone's list without a sound.
constexpr int32_t IMPORTANCE = 2;

std::string TextOf(const ZORTypedEventParameters& userInfo) {
  if (userInfo.empty()) return "";
  engine::Json json = engine::Json::Object();
  for (const auto& [key, value] : userInfo) json.Set(key, value);
  return json.ToText();
}

}  // namespace

ZORAndroidNotificationService::ZORAndroidNotificationService(engine::Component& host,
                                                             const std::vector<ZORNotificationChannel>& channels)
    : host(&host) {
  try {
    nativeNotificationService = engine::JavaClass(NATIVE_MANAGER_CLASS_NAME).Call<engine::JavaObject>("instance");
    CreateNotificationChannels(channels);
  } catch (const std::exception& failure) {
    ZORLogger::LogErrorFormat("Failed to get the Android Notification Manager!\n{0}", failure.what());
  }
}

void ZORAndroidNotificationService::CreateNotificationChannels(const std::vector<ZORNotificationChannel>& channels) {
  if (ZORUtil::GetAndroidSDKVersionInt() < ANDROID_NOTIFICATION_CHANNELS_VERSION) return;
  for (const ZORNotificationChannel& channel : channels) {
    nativeNotificationService.Call("createNotificationChannel", channel.id, channel.name, channel.description,
                                   IMPORTANCE);
  }
}

// --- The player's permission ---

bool ZORAndroidNotificationService::localNotificationsEnabled() const {
  return Notifications::permission() == NotificationPermission::Allowed;
}

bool ZORAndroidNotificationService::localNotificationsDenied() const {
  const auto permission = Notifications::permission();
  return permission == NotificationPermission::Denied || permission == NotificationPermission::DeniedDontAskAgain ||
         permission == NotificationPermission::NotificationsBlockedForApp;
}

std::string ZORAndroidNotificationService::notificationStatus() const {
  return std::string(engine::NameOf(Notifications::permission()));
}

bool ZORAndroidNotificationService::AreLocalNotificationsAllowedByDefault() const {
  return ZORUtil::GetAndroidSDKVersionInt() < ANDROID_NOTIFICATION_PERMISSION_VERSION;
}

bool ZORAndroidNotificationService::AreChannelNotificationsEnabled(const std::string& argChannelID) const {
  if (!localNotificationsEnabled()) return false;
  if (ZORUtil::GetAndroidSDKVersionInt() < ANDROID_NOTIFICATION_CHANNELS_VERSION) return true;
  const engine::NotificationChannel channel = Notifications::FindChannel(argChannelID);
  if (channel.id.empty()) {
    ZORLogger::LogError("Failed to find Android notification channel with ID " + argChannelID);
    return false;
  }
  return channel.enabled;
}

void ZORAndroidNotificationService::RegisterForLocalNotifications(engine::Callback<bool> argOnAnswered) {
  if (AreLocalNotificationsAllowedByDefault()) return argOnAnswered(localNotificationsEnabled());
  host->StartRoutine(AskForPermission(argOnAnswered));
}

engine::Routine ZORAndroidNotificationService::AskForPermission(engine::Callback<bool> onAnswered) {
  Notifications::RequestPermission();
  co_await engine::Until([] { return Notifications::permission() != NotificationPermission::RequestPending; });
  onAnswered(Notifications::permission() == NotificationPermission::Allowed);
}

// --- Notifications scheduled on the device ---

void ZORAndroidNotificationService::ScheduleLocalNotification(const ZORNotification& argNotification) {
  if (!nativeNotificationService) return;
  const auto interval = static_cast<int64_t>(GetRepeatIntervalAsTimeSpan(argNotification.interval).totalMilliseconds());
  nativeNotificationService.Call(
      "scheduleNotification", argNotification.fireDate.ToUniversalTime().ToUnixMilliseconds(), interval,
      argNotification.requestCode, argNotification.notificationID, argNotification.notificationChannelID,
      argNotification.title, argNotification.body, argNotification.body, argNotification.iconName,
      argNotification.largeIconName, TextOf(argNotification.userInfo));
}

// Cancels notifications with every possible code, since an earlier version of the game may have scheduled some of them.
void ZORAndroidNotificationService::CancelAllLocalNotifications() {
  if (!nativeNotificationService) return;
  for (const auto& code : NamesOf(ZORRequestCodes{})) {
    nativeNotificationService.Call("cancelNotification", static_cast<int32_t>(code.value));
  }
}

void ZORAndroidNotificationService::ClearAllLocalNotifications() {
  if (nativeNotificationService) nativeNotificationService.Call("clearAllNotifications");
}

}  // namespace ZOR
