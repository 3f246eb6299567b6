#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

enum class PriorityBoostType : int32_t { OpenNotification = 0, Engagement = 1, PlayTime = 2 };

// What notifications are about.
enum class ZORSmartNotificationTag : int32_t { None = 0, Goals = 1, Comeback = 2, Streak = 3, GameInProgress = 4 };

// Learns at which times of the day the player likes to be reminded, and of what.
class ZORSmartNotificationScheduler : public engine::Object {
 public:
  static bool Static_IsCapabilityEnabled() { return false; }
  static engine::Ref<ZORSmartNotificationScheduler> instance() { return nullptr; }
  virtual void IncrementHistoryForTimeslot(PriorityBoostType argType, engine::DateTime argTime) = 0;
  // The player has used what such notifications are about.
  virtual void IncrementHistoryForTag(ZORSmartNotificationTag argTag) = 0;
  // Of the notification that was tapped.
  virtual void IncrementHistoryForNotificationData(const ZORTypedEventParameters& argUserInfo) = 0;
};

}  // namespace ZOR
