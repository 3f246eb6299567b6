#include "events/weekly/ZORWeeklyEventsWeekArchive.h"

namespace ZOR {
namespace {

constexpr const char* ID_KEY = "Id";
constexpr const char* END_DATE_KEY = "EndDate";
constexpr const char* BADGE_EARNED_KEY = "BadgeEarned";
constexpr const char* VIEWED_KEY = "Viewed";
constexpr const char* DEALS_COMPLETED_KEY = "DealsCompleted";
constexpr const char* EVENT_COMPLETED = "EventCompleted";
constexpr const char* EVENT_TYPE_KEY = "EventType";

}  // namespace

void ZORWeeklyEventsWeekArchive::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(ID_KEY, definitionId);
  writer.SetWallTime(START_DATE_KEY, startDate);
  writer.SetWallTime(END_DATE_KEY, endDate);
  writer.SetBool(VIEWED_KEY, viewed);
  writer.SetInt(BADGE_EARNED_KEY, static_cast<int32_t>(badgeEarnedStatus));
  writer.SetInt(DEALS_COMPLETED_KEY, dealsCompleted);
  writer.SetBool(EVENT_COMPLETED, hasBeenCompleted);
  writer.SetInt(EVENT_TYPE_KEY, static_cast<int32_t>(eventType));
}

void ZORWeeklyEventsWeekArchive::LoadMyData(ZAVIStorageReader& reader) {
  definitionId = reader.GetInt(ID_KEY, 0);
  startDate = reader.GetDateTime(START_DATE_KEY, {});
  endDate = reader.GetDateTime(END_DATE_KEY, {});
  badgeEarnedStatus = static_cast<ZORWeeklyEventBadgeStatus>(reader.GetInt(BADGE_EARNED_KEY, 0));
  viewed = reader.GetBool(VIEWED_KEY, false);
  dealsCompleted = reader.GetInt(DEALS_COMPLETED_KEY, 0);
  eventType = static_cast<ZORWeeklyEventType>(reader.GetInt(EVENT_TYPE_KEY, static_cast<int32_t>(eventType)));
  // The oldest saved weeks don't say whether the event was completed. In those events the third badge was the last one.
  hasBeenCompleted = reader.HasKey(EVENT_COMPLETED) ? reader.GetBool(EVENT_COMPLETED, false)
                                                    : badgeEarnedStatus == ZORWeeklyEventBadgeStatus::ThirdBadge;
}

}  // namespace ZOR
