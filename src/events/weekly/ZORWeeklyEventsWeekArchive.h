#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "events/weekly/ZORWeeklyEventDefinition.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

enum class ZORWeeklyEventType : int32_t { TRAVEL = 1, HOLIDAY = 2 };

// The badges of one week's event. In the oldest weeks, events and their badges showed countries instead of holidays.
class ZORWeeklyEventRewardsStatus final : public ZOREventRewardsStatus {
 public:
  ZORWeeklyEventType eventType = ZORWeeklyEventType::HOLIDAY;
};

// A past week as it is saved. Older versions of the game use the same form.
class ZORWeeklyEventsWeekArchive final : public virtual ZAVISaveable {
 public:
  static constexpr const char* START_DATE_KEY = "StartDate";

  int32_t definitionId = 0;  // the week of the year, counted from 0
  engine::DateTime startDate;
  engine::DateTime endDate;  // the last second of the week
  ZORWeeklyEventBadgeStatus badgeEarnedStatus = ZORWeeklyEventBadgeStatus::NONE;
  bool viewed = false;
  int32_t dealsCompleted = 0;
  ZORWeeklyEventType eventType = ZORWeeklyEventType::HOLIDAY;
  bool hasBeenCompleted = false;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
