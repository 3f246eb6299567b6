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

// On which days a notification may come, seen from its own date.
enum class ZORSmartNotificationDateSetting : int32_t {
  Any = 0,
  Same = 1,
  Min = 2,     // that day or later
  Max = 3,     // that day or earlier
  Ignore = 4,  // exactly when it wants to
};
constexpr auto NamesOf(ZORSmartNotificationDateSetting) {
  using E = ZORSmartNotificationDateSetting;
  return engine::Names<E>(
      {{"Any", E::Any}, {"Same", E::Same}, {"Min", E::Min}, {"Max", E::Max}, {"Ignore", E::Ignore}});
}

// One notification that takes part.
struct ZORSmartNotificationItem {
  ZORSmartNotificationTag tag = ZORSmartNotificationTag::None;
  ZORRequestCodes id = ZORRequestCodes::DailyChallenge;
  ZORSmartNotificationDateSetting date = ZORSmartNotificationDateSetting::Any;
  float modPriority = 0.0f;  // among equals the higher one wins

  void Fields(engine::FieldVisitor& fields);
};

class ZORSmartNotificationCollectionDefinition final : public engine::Definition {
 public:
  std::vector<ZORSmartNotificationItem> items;

  void Fields(engine::FieldVisitor& fields) override;
};

// How urgent notifications of a tag are, and how that changes with what the player does.
struct ZORSmartNotificationTagDefinition {
  ZORSmartNotificationTag tag = ZORSmartNotificationTag::None;
  float normal = 1.0f;
  float modEngage = 1.0f;  // added when the player uses what they are about
  float modNotify = 2.0f;  // added when the player opens one
  float dayDecay = 3.0f;   // after so many quiet days the interest fades
  float modDecay = 1.0f;
  bool dayZero = false;  // may come today

  void Fields(engine::FieldVisitor& fields);
};

struct ZORTimeOnly {
  int32_t hours = 0;
  int32_t minutes = 0;

  int32_t GetTotalMinutes() const { return hours * 60 + minutes; }
  static int32_t MinutesOf(engine::DateTime date) { return date.hour() * 60 + date.minute(); }
  void Fields(engine::FieldVisitor& fields);
};

// A time of the day at which notifications may come. Both ends belong to it.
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
  // Today: until when the first definition counts, and then the second.
  ZORTimeOnly dayZeroDoubleTimeLimit;
  ZORTimeOnly dayZeroSingleTimeLimit;
  ZORSmartNotificationDayDefinition dayZeroDoubleDefinition;
  ZORSmartNotificationDayDefinition dayZeroSingleDefinition;
  int32_t dayZeroHourOffset = 2;
  std::vector<ZORSmartNotificationTimeslotDefinition> timeslots;
  std::vector<ZORSmartNotificationDayDefinition> days;  // from tomorrow on

  // Missing at other times.
  const ZORSmartNotificationTimeslotDefinition* FindTimeSlotForTime(engine::DateTime date) const;
  void Fields(engine::FieldVisitor& fields) override;
};

// All that the smart scheduler goes by.
class ZORSmartNotificationSystemConfiguration final : public engine::Definition {
 public:
  engine::Ref<ZORSmartNotificationScheduleDefinition> timeSchedule;
  std::vector<ZORSmartNotificationTagDefinition> smartTags;
  engine::Ref<ZORSmartNotificationCollectionDefinition> smartCollection;

  // Missing for those that don't take part.
  const ZORSmartNotificationItem* GetItemForRequestCode(int32_t requestCode) const;
  const ZORSmartNotificationTagDefinition* GetTag(ZORSmartNotificationTag tag) const;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
