#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "care/notifications/ZORRequestCodes.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

// The occasion for a group of reminders.
enum class ZORDailyStreakNotificationGroupId : int32_t {
  Milestone_100 = 0,
  Milestone_30 = 1,
  Milestone_15 = 2,
  Milestone_10 = 3,
  Milestone_7 = 4,
  MilestoneAlmostPerfectWeek = 5,
  MilestoneLongestStreak = 6,
  GenericNextDay = 7,
  OneDayAfterLosingStreak = 8,
  DaysAfterLosingStreak = 9,
  StreakFreezesRemaining = 10,
  StreakFreezesEmpty = 11,
  None = 12,
};
constexpr auto NamesOf(ZORDailyStreakNotificationGroupId) {
  using E = ZORDailyStreakNotificationGroupId;
  return engine::Names<E>({{"Milestone_100", E::Milestone_100},
                           {"Milestone_30", E::Milestone_30},
                           {"Milestone_15", E::Milestone_15},
                           {"Milestone_10", E::Milestone_10},
                           {"Milestone_7", E::Milestone_7},
                           {"MilestoneAlmostPerfectWeek", E::MilestoneAlmostPerfectWeek},
                           {"MilestoneLongestStreak", E::MilestoneLongestStreak},
                           {"GenericNextDay", E::GenericNextDay},
                           {"OneDayAfterLosingStreak", E::OneDayAfterLosingStreak},
                           {"DaysAfterLosingStreak", E::DaysAfterLosingStreak},
                           {"StreakFreezesRemaining", E::StreakFreezesRemaining},
                           {"StreakFreezesEmpty", E::StreakFreezesEmpty},
                           {"None", E::None}});
}

// The values that can replace {0}, {1} and so on in a reminder's text.
enum class MessageReplacementKey : int32_t {
  CurrentStreak = 0,
  CurrentStreakPlusOne = 1,
  LongestStreak = 2,
  UserLevel = 3,
  AppName = 4,
  FreezesAvailable = 5,
};
constexpr auto NamesOf(MessageReplacementKey) {
  using E = MessageReplacementKey;
  return engine::Names<E>({{"CurrentStreak", E::CurrentStreak},
                           {"CurrentStreakPlusOne", E::CurrentStreakPlusOne},
                           {"LongestStreak", E::LongestStreak},
                           {"UserLevel", E::UserLevel},
                           {"AppName", E::AppName},
                           {"FreezesAvailable", E::FreezesAvailable}});
}

// The text, picture and rules of one reminder.
struct ZORDailyStreakNotificationObject {
  static constexpr const char* NOTIFICATION_OBJECT_NAME_KEY = "ZORDailyStreakNotificationObjectName";

  std::string name;  // for analytics
  LocString message;
  DailyStreakNotificationTextureType notificationTextureType = DailyStreakNotificationTextureType::None;
  ZORRequestCodes requestCodeId{};
  bool doUseCustomTrackingID = false;
  ZORRequestCodes trackingCodeId{};  // reported instead of the request code if doUseCustomTrackingID is true
  std::vector<MessageReplacementKey> messageReplacementKeys;
  // Lengths of the streak for which this message is wrong. Messages about freezes list numbers of freezes instead.
  std::vector<int32_t> forbiddenStreakDaysToShowMessage;
  std::vector<int32_t> monthsRangeToShowMessage;  // 1 is January; empty for all months

  int32_t GetRequestCodeInt() const { return static_cast<int32_t>(requestCodeId); }
  int32_t GetTrackingCodeInt() const {
    return static_cast<int32_t>(doUseCustomTrackingID ? trackingCodeId : requestCodeId);
  }
  bool IsAllowed(int32_t streakOrFreezes) const;
  void Fields(engine::FieldVisitor& fields);
};

struct ZORDailyStreakNotificationGroup {
  ZORDailyStreakNotificationGroupId groupId = ZORDailyStreakNotificationGroupId::None;
  std::vector<ZORDailyStreakNotificationObject> notificationsObjects;

  void Fields(engine::FieldVisitor& fields);
};

// All texts that remind players of their streak. The choice depends on the state of the streak today, and on how many
// days ahead the reminder comes.
class ZORDailyStreakNotificationData final : public engine::Definition {
 public:
  using GroupId = ZORDailyStreakNotificationGroupId;
  using Message = const ZORDailyStreakNotificationObject*;  // null if no message fits

  struct Situation {
    engine::DateTime today;
    bool wasTodayPlayed = false;
    int32_t currentStreak = 0;
    int32_t highestWinStreak = 0;
    bool isAlmostPerfectWeek = false;
    int32_t streakFreezesAvailable = 0;
    int32_t daysSinceStreakOrFreeze = 0;
    int32_t genericNotificationIndex = 0;  // the next message in the group GenericNextDay
  };

  // Day 1 is today, or tomorrow if the player has already won today.
  Message GetNotificationDataForDay(int32_t notificationDay, const Situation& now) const;
  // The index of the message that follows this one in the group GenericNextDay. -1 if the message isn't in that group.
  int32_t GetNextGenericIndex(Message message) const;
  int32_t GetNotificationsGroupLength(GroupId groupId) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  const ZORDailyStreakNotificationGroup* FindGroup(GroupId groupId) const;
  Message GetFirstStreakNotificationMessage(const Situation& now) const;
  Message GetStreakFreezeMessage(int32_t remaining, int32_t used, const Situation& now) const;
  Message GetRandomMessageFromNotificationsGroup(GroupId groupId, int32_t forbiddenValue) const;
  // Returns the first message from the index on that is meant for the month. Skips messages that have forbiddenValue in
  // their forbiddenStreakDaysToShowMessage.
  Message GetMessageFromNotificationsGroupByIndex(GroupId groupId, int32_t index, int32_t forbiddenValue,
                                                  int32_t month) const;

  std::vector<ZORDailyStreakNotificationGroup> notificationData;
};

}  // namespace ZOR
