#include "care/notifications/ZORSmartNotificationSystemConfiguration.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORSmartNotificationCollectionDefinition)
ENGINE_DEFINITION(ZORSmartNotificationScheduleDefinition)
ENGINE_DEFINITION(ZORSmartNotificationSystemConfiguration)

namespace {

template <class List, class Test>
auto* FirstOf(const List& list, Test test) {
  const auto found = std::find_if(std::begin(list), std::end(list), test);
  return found == std::end(list) ? nullptr : &*found;
}

}  // namespace

bool ZORSmartNotificationTimeslotDefinition::Contains(engine::DateTime date) const {
  const int32_t minutes = ZORTimeOnly::MinutesOf(date);
  return startTime.GetTotalMinutes() <= minutes && minutes <= endTime.GetTotalMinutes();
}

const ZORSmartNotificationTimeslotDefinition* ZORSmartNotificationScheduleDefinition::FindTimeSlotForTime(
    engine::DateTime date) const {
  return FirstOf(timeslots, [date](const auto& slot) { return slot.Contains(date); });
}

// When two items have the same code, the later one counts.
const ZORSmartNotificationItem* ZORSmartNotificationSystemConfiguration::GetItemForRequestCode(
    int32_t requestCode) const {
  if (!smartCollection) return nullptr;
  const auto& items = smartCollection->items;
  const auto found = std::find_if(items.rbegin(), items.rend(), [requestCode](const ZORSmartNotificationItem& item) {
    return static_cast<int32_t>(item.id) == requestCode;
  });
  return found == items.rend() ? nullptr : &*found;
}

const ZORSmartNotificationTagDefinition* ZORSmartNotificationSystemConfiguration::GetTag(
    ZORSmartNotificationTag tag) const {
  return FirstOf(smartTags, [tag](const auto& definition) { return definition.tag == tag; });
}

// --- Fields ---

void ZORSmartNotificationItem::Fields(engine::FieldVisitor& fields) {
  fields("tag", tag);
  fields("id", id);
  fields("date", date);
  fields("modPriority", modPriority);
}

void ZORSmartNotificationCollectionDefinition::Fields(engine::FieldVisitor& fields) {
  fields("items", items);
}

void ZORSmartNotificationTagDefinition::Fields(engine::FieldVisitor& fields) {
  fields("tag", tag);
  fields("normal", normal);
  fields("modEngage", modEngage);
  fields("modNotify", modNotify);
  fields("dayDecay", dayDecay);
  fields("modDecay", modDecay);
  fields("dayZero", dayZero);
}

void ZORTimeOnly::Fields(engine::FieldVisitor& fields) {
  fields("hours", hours);
  fields("minutes", minutes);
}

void ZORSmartNotificationTimeslotDefinition::Fields(engine::FieldVisitor& fields) {
  fields("id", id);
  fields("startTime", startTime);
  fields("endTime", endTime);
  fields("weekday", weekday);
  fields("weekend", weekend);
}

void ZORSmartNotificationDayDefinition::Fields(engine::FieldVisitor& fields) {
  fields("notificationLimit", notificationLimit);
}

void ZORSmartNotificationScheduleDefinition::Fields(engine::FieldVisitor& fields) {
  fields("dayZeroDoubleTimeLimit", dayZeroDoubleTimeLimit);
  fields("dayZeroSingleTimeLimit", dayZeroSingleTimeLimit);
  fields("dayZeroDoubleDefinition", dayZeroDoubleDefinition);
  fields("dayZeroSingleDefinition", dayZeroSingleDefinition);
  fields("dayZeroHourOffset", dayZeroHourOffset);
  fields("timeslots", timeslots);
  fields("days", days);
}

void ZORSmartNotificationSystemConfiguration::Fields(engine::FieldVisitor& fields) {
  fields("timeSchedule", timeSchedule);
  fields("smartTags", smartTags);
  fields("smartCollection", smartCollection);
}

}  // namespace ZOR
