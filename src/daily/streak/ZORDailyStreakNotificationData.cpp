#include "daily/streak/ZORDailyStreakNotificationData.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

using engine::DateTime;

bool IsTomorrowLastDayOfMonth(DateTime today) {
  return today.AddDays(1).month() != today.AddDays(2).month();
}

}  // namespace

ENGINE_DEFINITION(ZORDailyStreakNotificationData)

void ZORDailyStreakNotificationObject::Fields(engine::FieldVisitor& fields) {
  fields("name", name);
  fields("message", message);
  fields("notificationTextureType", notificationTextureType);
  fields("requestCodeId", requestCodeId);
  fields("doUseCustomTrackingID", doUseCustomTrackingID);
  fields("trackingCodeId", trackingCodeId);
  fields("messageReplacementKeys", messageReplacementKeys);
  fields("forbiddenStreakDaysToShowMessage", forbiddenStreakDaysToShowMessage);
  fields("monthsRangeToShowMessage", monthsRangeToShowMessage);
}

void ZORDailyStreakNotificationGroup::Fields(engine::FieldVisitor& fields) {
  fields("groupId", groupId);
  fields("notificationsObjects", notificationsObjects);
}

void ZORDailyStreakNotificationData::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("notificationData", notificationData);
}

bool ZORDailyStreakNotificationObject::IsAllowed(int32_t streakOrFreezes) const {
  return std::ranges::find(forbiddenStreakDaysToShowMessage, streakOrFreezes) == forbiddenStreakDaysToShowMessage.end();
}

ZORDailyStreakNotificationData::Message ZORDailyStreakNotificationData::GetNotificationDataForDay(
    int32_t notificationDay, const Situation& now) const {
  const int32_t daysMissed = now.daysSinceStreakOrFreeze - (now.wasTodayPlayed ? 0 : 1);
  const int32_t freezes = now.streakFreezesAvailable;
  if (notificationDay == 1 && daysMissed == 0) return GetFirstStreakNotificationMessage(now);
  if (daysMissed >= notificationDay) return nullptr;
  // The number of freezes that are left on the day of the reminder if the player doesn't win before.
  const int32_t remaining = freezes - notificationDay + 1;
  if (freezes >= 1 && remaining >= 0) return GetStreakFreezeMessage(remaining, notificationDay - 1, now);
  if (remaining == -1) {
    return GetRandomMessageFromNotificationsGroup(GroupId::OneDayAfterLosingStreak, now.currentStreak);
  }
  return GetMessageFromNotificationsGroupByIndex(GroupId::DaysAfterLosingStreak, notificationDay - 3, now.currentStreak,
                                                 now.today.month());
}

ZORDailyStreakNotificationData::Message ZORDailyStreakNotificationData::GetFirstStreakNotificationMessage(
    const Situation& now) const {
  const int32_t streak = now.currentStreak;
  if (streak < 1) return nullptr;
  const int32_t daysInMonth = DateTime::DaysInMonth(now.today.year(), now.today.month());
  struct Occasion {
    bool isIt;
    GroupId group;
  };
  const Occasion occasions[] = {
      {streak == 99, GroupId::Milestone_100},
      {streak == daysInMonth - 1 && IsTomorrowLastDayOfMonth(now.today), GroupId::Milestone_30},
      {streak == 6, GroupId::Milestone_7},
      {now.today.day() == 14, GroupId::Milestone_15},
      {now.isAlmostPerfectWeek, GroupId::MilestoneAlmostPerfectWeek},
      {streak == now.highestWinStreak - 1, GroupId::MilestoneLongestStreak},
      {streak == 10, GroupId::Milestone_10},
  };
  for (const auto& [isIt, group] : occasions) {
    if (isIt) return GetRandomMessageFromNotificationsGroup(group, streak);
  }
  return GetMessageFromNotificationsGroupByIndex(GroupId::GenericNextDay, now.genericNotificationIndex, streak,
                                                 now.today.month());
}

ZORDailyStreakNotificationData::Message ZORDailyStreakNotificationData::GetStreakFreezeMessage(
    int32_t remaining, int32_t used, const Situation& now) const {
  if (remaining == 0) return GetRandomMessageFromNotificationsGroup(GroupId::StreakFreezesEmpty, now.currentStreak);
  const int32_t count = GetNotificationsGroupLength(GroupId::StreakFreezesRemaining);
  if (count == 0 || used < 1) return nullptr;
  return GetMessageFromNotificationsGroupByIndex(GroupId::StreakFreezesRemaining, (used - 1) % count, remaining,
                                                 now.today.month());
}

// --- Groups ---

const ZORDailyStreakNotificationGroup* ZORDailyStreakNotificationData::FindGroup(GroupId groupId) const {
  const auto found = std::ranges::find(notificationData, groupId, &ZORDailyStreakNotificationGroup::groupId);
  return found == notificationData.end() ? nullptr : &*found;
}

int32_t ZORDailyStreakNotificationData::GetNotificationsGroupLength(GroupId groupId) const {
  const auto* group = FindGroup(groupId);
  return group ? static_cast<int32_t>(group->notificationsObjects.size()) : 0;
}

ZORDailyStreakNotificationData::Message ZORDailyStreakNotificationData::GetRandomMessageFromNotificationsGroup(
    GroupId groupId, int32_t forbiddenValue) const {
  const auto* group = FindGroup(groupId);
  if (!group) {
    ZORLogger::LogErrorFormat("Group {0} not found in notification data.", engine::NameOf(groupId));
    return nullptr;
  }
  std::vector<Message> allowed;
  for (const auto& message : group->notificationsObjects) {
    if (message.IsAllowed(forbiddenValue)) allowed.push_back(&message);
  }
  if (!allowed.empty()) {
    return allowed[static_cast<size_t>(engine::Random::General().Next(0, static_cast<int32_t>(allowed.size())))];
  }
  if (!group->notificationsObjects.empty()) {
    ZORLogger::LogErrorFormat("Couldn't find a valid notification object for group: {0} and forbidden value: {1}",
                              engine::NameOf(groupId), forbiddenValue);
  }
  return nullptr;
}

ZORDailyStreakNotificationData::Message ZORDailyStreakNotificationData::GetMessageFromNotificationsGroupByIndex(
    GroupId groupId, int32_t index, int32_t forbiddenValue, int32_t month) const {
  const int32_t count = GetNotificationsGroupLength(groupId);
  if (index < 0 || index >= count) return nullptr;
  const auto& messages = FindGroup(groupId)->notificationsObjects;
  for (int32_t i = 0; i < count; ++i) {
    const auto& message = messages[static_cast<size_t>((index + i) % count)];
    const auto& months = message.monthsRangeToShowMessage;
    const bool isInSeason = months.empty() || std::ranges::find(months, month) != months.end();
    if (isInSeason && message.IsAllowed(forbiddenValue)) return &message;
  }
  return nullptr;
}

int32_t ZORDailyStreakNotificationData::GetNextGenericIndex(Message message) const {
  const auto* group = FindGroup(GroupId::GenericNextDay);
  if (!group) return -1;
  const auto& messages = group->notificationsObjects;
  for (size_t i = 0; i < messages.size(); ++i) {
    if (&messages[i] == message) return static_cast<int32_t>((i + 1) % messages.size());
  }
  return -1;
}

}  // namespace ZOR
