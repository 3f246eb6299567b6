#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "care/notifications/ZORNotification.h"
#include "care/notifications/ZORSmartNotificationHistoryArchive.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORSmartNotificationSystemConfiguration;
struct ZORSmartNotificationItem;
struct ZORSmartNotificationTimeslotDefinition;

// Spreads notifications over the coming days. Each day gets a few of them, the most interesting first, at times at
// which the player likes to play.
// This game doesn't use the class.
class ZORSmartNotificationScheduler : public engine::Object, public virtual ZAVISaveable {
 public:
  using Notifications = std::vector<ZORNotification>;

  // argScheduleToDevice gets each notification with its final time and schedules it on the phone.
  ZORSmartNotificationScheduler(engine::Ref<ZORSmartNotificationSystemConfiguration> argConfiguration,
                                engine::Callback<const ZORNotification&> argScheduleToDevice);

  // Null in games without a scheduler. Test Static_IsCapabilityEnabled before you use it.
  static engine::Ref<ZORSmartNotificationScheduler> instance();
  static bool Static_IsCapabilityEnabled();
  virtual bool isSmartNotificationCapabilityEnabled() const { return true; }

  // Returns the notifications that were scheduled.
  virtual Notifications ScheduleNotificationsFromAvailable(Notifications available);

  // --- What the player does ---

  // Call this when the player uses a feature. Notifications with the feature's tag become more important.
  void IncrementHistoryForTag(ZORSmartNotificationTag argTag);
  // Call this when the player has tapped a notification.
  void IncrementHistoryForNotificationData(const ZORTypedEventParameters& argUserInfo);
  void IncrementHistoryForTimeslot(PriorityBoostType argType, engine::DateTime argTime);
  void OnAppResume();
  void OnAppPause();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  using Item = ZORSmartNotificationItem;
  using Timeslot = ZORSmartNotificationTimeslotDefinition;
  struct Day;

  const Item* ItemOf(const ZORNotification& notification) const;
  bool IsRestrictionFree(const ZORNotification& notification) const;
  // Returns the item's priority, or the lowest possible one if the item's tag is unknown. Such items are never chosen.
  float GetPriorityOfItem(const Item* item) const;
  void ScheduleNotificationsForDay(Day day, Notifications& available, Notifications& scheduled);
  Notifications::iterator SelectNextNotification(const Day& day, Notifications& available) const;
  const Timeslot* SelectTimeslot(const Day& day) const;
  const Timeslot* RollForNextTime(const Day& day) const;
  float GetPriorityOfTimeslot(const Timeslot& slot, const Day& day) const;
  void IncrementHistoryForPlaytime(engine::DateTime start, engine::DateTime end);

  engine::Ref<ZORSmartNotificationSystemConfiguration> configuration;
  engine::Callback<const ZORNotification&> scheduleToDeviceAction;
  ZORSmartNotificationHistoryArchive archive;
  std::optional<engine::DateTime> playtimeStart;
};

}  // namespace ZOR
