#pragma once

#include <cstdint>
#include <vector>

#include "care/notifications/ZORRequestCodes.h"
#include "care/notifications/ZORSmartNotificationTag.h"
#include "engine/assets/Asset.h"
#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"

namespace ZOR {

// Whether the scheduler may move a notification to another day. Each notification has a date that its feature has
// chosen (fireDate).
enum class ZORSmartNotificationDateSetting : int32_t {
  Any = 0,
  Same = 1,
  Min = 2,     // on the day of fireDate or later
  Max = 3,     // on the day of fireDate or earlier
  Ignore = 4,  // exactly at fireDate, without the scheduler
};
constexpr auto NamesOf(ZORSmartNotificationDateSetting) {
  using E = ZORSmartNotificationDateSetting;
  return engine::Names<E>(
      {{"Any", E::Any}, {"Same", E::Same}, {"Min", E::Min}, {"Max", E::Max}, {"Ignore", E::Ignore}});
}

// A notification that the smart scheduler can move to another time.
struct ZORSmartNotificationItem {
  ZORSmartNotificationTag tag = ZORSmartNotificationTag::None;
  ZORRequestCodes id = ZORRequestCodes::DailyChallenge;
  ZORSmartNotificationDateSetting date = ZORSmartNotificationDateSetting::Any;
  float modPriority = 0.0f;  // decides between notifications of equal priority

  void Fields(engine::FieldVisitor& fields);
};

class ZORSmartNotificationCollectionDefinition final : public engine::Definition {
 public:
  std::vector<ZORSmartNotificationItem> items;

  void Fields(engine::FieldVisitor& fields) override;
};

// The priority of notifications with one tag, and how the player's behaviour changes it.
struct ZORSmartNotificationTagDefinition {
  ZORSmartNotificationTag tag = ZORSmartNotificationTag::None;
  float normal = 1.0f;
  float modEngage = 1.0f;  // added to the priority when the player uses the feature
  float modNotify = 2.0f;  // added to the priority when the player opens a notification
  float dayDecay = 3.0f;   // after this many days without interest, modDecay is subtracted
  float modDecay = 1.0f;
  bool dayZero = false;  // whether notifications can also be sent today

  void Fields(engine::FieldVisitor& fields);
};

struct ZORTimeOnly {
  int32_t hours = 0;
  int32_t minutes = 0;

  int32_t GetTotalMinutes() const { return hours * 60 + minutes; }
  static int32_t MinutesOf(engine::DateTime date) { return date.hour() * 60 + date.minute(); }
  void Fields(engine::FieldVisitor& fields);
};

// A span of the day in which notifications can be sent. startTime and endTime belong to the span.
struct ZORSmartNotificationTimeslotDefinition {
  int32_t id = 0;
  ZORTimeOnly startTime;
  ZORTimeOnly endTime;
  float weekday = 0.0f;
  float weekend = 0.0f;

  bool Contains(engine::DateTime date) const;
  void Fields(engine::FieldVisitor& fields);
};

struct ZORSmartNotificationDayDefinition {
  int32_t notificationLimit = 1;

  void Fields(engine::FieldVisitor& fields);
};

class ZORSmartNotificationScheduleDefinition final : public engine::Definition {
 public:
  // The limits for today's notifications: dayZeroDoubleDefinition until dayZeroDoubleTimeLimit, and then
  // dayZeroSingleDefinition until dayZeroSingleTimeLimit.
  ZORTimeOnly dayZeroDoubleTimeLimit;
  ZORTimeOnly dayZeroSingleTimeLimit;
  ZORSmartNotificationDayDefinition dayZeroDoubleDefinition;
  ZORSmartNotificationDayDefinition dayZeroSingleDefinition;
  int32_t dayZeroHourOffset = 2;
  std::vector<ZORSmartNotificationTimeslotDefinition> timeslots;
  std::vector<ZORSmartNotificationDayDefinition> days;  // one for each day, from tomorrow on

  // Null when the time is in no slot.
  const ZORSmartNotificationTimeslotDefinition* FindTimeSlotForTime(engine::DateTime date) const;
  void Fields(engine::FieldVisitor& fields) override;
};

// The configuration of ZORSmartNotificationScheduler.
class ZORSmartNotificationSystemConfiguration final : public engine::Definition {
 public:
  engine::Ref<ZORSmartNotificationScheduleDefinition> timeSchedule;
  std::vector<ZORSmartNotificationTagDefinition> smartTags;
  engine::Ref<ZORSmartNotificationCollectionDefinition> smartCollection;

  // Null when the smart scheduler doesn't handle this notification.
  const ZORSmartNotificationItem* GetItemForRequestCode(int32_t requestCode) const;
  const ZORSmartNotificationTagDefinition* GetTag(ZORSmartNotificationTag tag) const;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
