#include <algorithm>
#include <filesystem>

#include "app/ZORGameManagerBase.h"
#include "care/ZORNotificationManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakNotificationData.h"
#include "daily/streak/ZORStreakBadge.h"
#include "engine/storage/Files.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "goals/progression/ZORProgressionManager.h"

namespace ZOR {

namespace {

using engine::DateTime;
using TextureType = DailyStreakNotificationTextureType;

constexpr int32_t FEWEST_DAYS_AHEAD = 6;

std::string AppName() {
  return ZORGameManagerBase::instance()->GetAppTitle();
}

uint32_t PlayerLevel() {
  const auto progression = Available<ZORProgressionManager>();
  return progression ? progression->GetPlayerLevel() : 0;
}

}  // namespace

bool ZORDailyStreakManager::ShouldShowDailyStreakNotifications() const {
  return notificationData && IsFeatureEnabled() && GetLastStreakDayIndex() != -1;
}

std::vector<ZORNotification> ZORDailyStreakManager::GetLocalNotificationsToSchedule() {
  if (!ShouldShowDailyStreakNotifications()) return {};

  const DateTime now = ZORDateTime::Now(), today = now.date();
  const int32_t freezes = _streakFreezeInventory.freezesAvailable();
  const int32_t numGeneric =
      notificationData->GetNotificationsGroupLength(ZORDailyStreakNotificationGroupId::GenericNextDay);
  // Keeps the same message for the rest of the day, even if the reminders are scheduled again.
  const bool wasGenericChosenToday = lastGenericNextDayScheduled.date() == today;
  const int32_t index = nextGenericDailyStreakNotificationIndex - (wasGenericChosenToday ? 1 : 0);
  const ZORDailyStreakNotificationData::Situation situation{
      .today = today,
      .wasTodayPlayed = IsActivityLogged(today),
      .currentStreak = GetCurrentStreak(),
      .highestWinStreak = _highestWinStreak,
      .isAlmostPerfectWeek = _days.IsAlmostPerfectWeek(today),
      .streakFreezesAvailable = freezes,
      .daysSinceStreakOrFreeze = _days.GetDaysSinceLastWinOrFreeze(today),
      // The saved index may be too large after an update that has fewer messages.
      .genericNotificationIndex = index < 0 ? numGeneric - 1 : index % std::max(numGeneric, 1),
  };

  std::vector<ZORNotification> notifications;
  const int32_t numDays = std::max(freezes + 1, FEWEST_DAYS_AHEAD);
  for (int32_t day = 1; day <= numDays; ++day) {
    const DateTime fireTime =
        today.AddDays(situation.wasTodayPlayed ? day : day - 1).AddHours(DEFAULT_NOTIFICATION_HOUR);
    if (fireTime < now) continue;
    const auto* message = notificationData->GetNotificationDataForDay(day, situation);
    if (!message) continue;
    notifications.push_back(CreateNotification(*message, day, fireTime));
    const int32_t nextGeneric = notificationData->GetNextGenericIndex(message);
    if (nextGeneric >= 0 && !wasGenericChosenToday) {
      lastGenericNextDayScheduled = now;
      nextGenericDailyStreakNotificationIndex = nextGeneric;
    }
  }
  return notifications;
}

ZORNotification ZORDailyStreakManager::CreateNotification(const ZORDailyStreakNotificationObject& message,
                                                          int32_t notificationDay, DateTime fireTime) {
  const int32_t streak = GetCurrentStreak();
  // Each day without a win until the reminder will use up one freeze.
  const int32_t freezesLeft = _streakFreezeInventory.freezesAvailable() - (notificationDay - 1);
  std::vector<engine::FormatArg> values;
  for (const MessageReplacementKey key : message.messageReplacementKeys) {
    switch (key) {
      case MessageReplacementKey::CurrentStreak:
        values.emplace_back(streak);
        break;
      case MessageReplacementKey::CurrentStreakPlusOne:
        values.emplace_back(streak + 1);
        break;
      case MessageReplacementKey::LongestStreak:
        values.emplace_back(_highestWinStreak);
        break;
      case MessageReplacementKey::UserLevel:
        values.emplace_back(PlayerLevel());
        break;
      case MessageReplacementKey::AppName:
        values.emplace_back(AppName());
        break;
      case MessageReplacementKey::FreezesAvailable:
        values.emplace_back(freezesLeft);
        break;
    }
  }

  const auto manager = ZORNotificationManager::instance();
  const TextureType badge = message.notificationTextureType;
  const std::string picture =
      PrepareNotificationBadgeImageWithNumber(badge == TextureType::GoldBadgeWithNumber ? streak + 1 : streak, badge);
  ZORNotification notification;
  notification.requestCode = message.GetRequestCodeInt();
  notification.notificationChannelID = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_DAILY_STREAK;
  notification.title = ZORGameManagerBase::instance()->GetAppTitleForNotifications();
  notification.body = engine::FormatList(engine::Culture::Invariant(), message.message.Get(), values);
  notification.fireDate = fireTime;
  notification.iconName = manager->DefaultSmallIconName();
  notification.largeIconName = picture.empty() ? manager->DefaultIconName() : picture;
  notification.userInfo = {{ZORDailyStreakNotificationObject::NOTIFICATION_OBJECT_NAME_KEY, message.name},
                           {ZORNotification::ID_KEY, message.GetTrackingCodeInt()},
                           {ZORNotification::INTERVAL_KEY, notificationDay}};
  return notification;
}

std::string ZORDailyStreakManager::PrepareNotificationBadgeImageWithNumber(int32_t argNumber,
                                                                           TextureType argTextureType) {
  if (argTextureType == TextureType::None) return {};
  const std::string type(engine::NameOf(argTextureType));
  const std::string info = type + "_" + std::to_string(argNumber);
  std::string& lastInfo =
      argTextureType == TextureType::GoldBadgeWithNumber ? lastSavedGoldTextureInfo : lastSavedSilverTextureInfo;
  try {
    const std::string folder = ZORUtil::GetPersistentDataPath() + "/Attachments";
    const std::string path = folder + "/" + type + "_badgeWithNumber.png";
    if (info == lastInfo && std::filesystem::exists(path)) return path;
    const std::string picture = DrawStreakBadge(argNumber, argTextureType);
    if (picture.empty()) return {};
    std::filesystem::create_directories(folder);
    engine::ReplaceFile(path, picture);
    lastInfo = info;
    return path;
  } catch (const std::exception& failure) {
    ZORLogger::LogErrorFormat("The badge of a notification could not be made: {0}", failure.what());
    return {};
  }
}

}  // namespace ZOR
