#include "care/ZORSmartNotificationScheduler.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "app/ZORGameManagerBase.h"
#include "care/ZORNotificationManager.h"
#include "care/notifications/ZORSmartNotificationSystemConfiguration.h"
#include "engine/core/Random.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {

namespace {

constexpr const char* KEY_SMART_NOTIFICATION_ARCHIVE_PREFIX = "SmartNotification_";
constexpr float ADDITIONAL_PRIORITY_IN_24_HOURS = 1.0f;
constexpr float kSamePriority = 0.01f;
constexpr int32_t kMinutesBetweenSlots = 120;

template <class List>
const auto& AnyOf(const List& list) {
  return list[static_cast<size_t>(engine::Random::General().Next(0, static_cast<int32_t>(list.size())))];
}

int32_t MinutesBetween(const ZORSmartNotificationTimeslotDefinition& one,
                       const ZORSmartNotificationTimeslotDefinition& other) {
  return std::abs(one.startTime.GetTotalMinutes() - other.startTime.GetTotalMinutes());
}

}  // namespace

// The day for which notifications are being chosen.
struct ZORSmartNotificationScheduler::Day {
  engine::DateTime date;  // for today also the current time
  int32_t offset = 0;     // days from today
  int32_t limit = 0;
  std::map<int32_t, int32_t> boosts;  // additional priorities, by time slot id
  std::vector<const Timeslot*> usedSlots;
  std::vector<ZORSmartNotificationTag> usedTags;

  int32_t MinutesToNearest(const Timeslot& slot) const {
    int32_t nearest = std::numeric_limits<int32_t>::max();
    for (const Timeslot* used : usedSlots) nearest = std::min(nearest, MinutesBetween(*used, slot));
    return nearest;
  }
};

ZORSmartNotificationScheduler::ZORSmartNotificationScheduler(
    engine::Ref<ZORSmartNotificationSystemConfiguration> argConfiguration,
    engine::Callback<const ZORNotification&> argScheduleToDevice)
    : configuration(argConfiguration), scheduleToDeviceAction(std::move(argScheduleToDevice)) {}

engine::Ref<ZORSmartNotificationScheduler> ZORSmartNotificationScheduler::instance() {
  const auto notifications = ZORNotificationManager::instance();
  return notifications ? engine::Ref<ZORSmartNotificationScheduler>(notifications->smartNotificationsScheduler())
                       : nullptr;
}

bool ZORSmartNotificationScheduler::Static_IsCapabilityEnabled() {
  const auto scheduler = instance();
  return scheduler && scheduler->isSmartNotificationCapabilityEnabled();
}

// --- Filling the days ---

ZORSmartNotificationScheduler::Notifications ZORSmartNotificationScheduler::ScheduleNotificationsFromAvailable(
    Notifications available) {
  const engine::DateTime now = ZORDateTime::Now();
  archive.CleanOutOldData(now);
  Notifications scheduled;
  for (const ZORNotification& notification : available) {
    if (!IsRestrictionFree(notification)) continue;
    scheduleToDeviceAction(notification);
    scheduled.push_back(notification);
  }
  std::erase_if(available, [this](const ZORNotification& one) { return IsRestrictionFree(one); });
  std::stable_sort(available.begin(), available.end(), [this](const auto& one, const auto& other) {
    return GetPriorityOfItem(ItemOf(one)) > GetPriorityOfItem(ItemOf(other));
  });

  const auto& plan = *configuration->timeSchedule;
  const int32_t minutes = ZORTimeOnly::MinutesOf(now);
  if (minutes <= plan.dayZeroDoubleTimeLimit.GetTotalMinutes()) {
    ScheduleNotificationsForDay({.date = now, .limit = plan.dayZeroDoubleDefinition.notificationLimit}, available,
                                scheduled);
  } else if (minutes <= plan.dayZeroSingleTimeLimit.GetTotalMinutes()) {
    ScheduleNotificationsForDay({.date = now, .limit = plan.dayZeroSingleDefinition.notificationLimit}, available,
                                scheduled);
  }
  for (int32_t offset = 1; offset <= std::ssize(plan.days); offset++) {
    ScheduleNotificationsForDay({.date = now.date().AddDays(offset),
                                 .offset = offset,
                                 .limit = plan.days[static_cast<size_t>(offset - 1)].notificationLimit},
                                available, scheduled);
  }
  return scheduled;
}

void ZORSmartNotificationScheduler::ScheduleNotificationsForDay(Day day, Notifications& available,
                                                                Notifications& scheduled) {
  day.boosts = archive.MakeTimeslotPriorityModData();
  while (std::ssize(day.usedSlots) < day.limit) {
    const auto next = SelectNextNotification(day, available);
    if (next == available.end()) return;
    const Timeslot* const slot = SelectTimeslot(day);
    if (!slot) return;
    const int32_t length = slot->endTime.GetTotalMinutes() - slot->startTime.GetTotalMinutes();
    const int32_t minute =
        slot->startTime.GetTotalMinutes() + engine::Random::General().Next(0, std::max(length, 0) + 1);
    next->fireDate = day.date.date().AddMinutes(minute);
    scheduleToDeviceAction(*next);
    scheduled.push_back(*next);
    day.usedTags.push_back(ItemOf(*next)->tag);
    day.usedSlots.push_back(slot);
    available.erase(next);
  }
}

const ZORSmartNotificationItem* ZORSmartNotificationScheduler::ItemOf(const ZORNotification& notification) const {
  return configuration->GetItemForRequestCode(notification.requestCode);
}

bool ZORSmartNotificationScheduler::IsRestrictionFree(const ZORNotification& notification) const {
  const Item* const item = ItemOf(notification);
  return notification.IsBadgeNotification() || !item || item->date == ZORSmartNotificationDateSetting::Ignore;
}

float ZORSmartNotificationScheduler::GetPriorityOfItem(const Item* item) const {
  const auto* const tag = item ? configuration->GetTag(item->tag) : nullptr;
  return tag ? tag->normal + archive.GetPriorityModifier(tag->tag) : -std::numeric_limits<float>::infinity();
}

ZORSmartNotificationScheduler::Notifications::iterator ZORSmartNotificationScheduler::SelectNextNotification(
    const Day& day, Notifications& available) const {
  const auto isEligible = [&](const ZORNotification& notification) {
    using enum ZORSmartNotificationDateSetting;
    const Item* const item = ItemOf(notification);
    const auto* const tag = item ? configuration->GetTag(item->tag) : nullptr;
    if (!tag || (day.offset == 0 && !tag->dayZero) ||
        std::find(day.usedTags.begin(), day.usedTags.end(), item->tag) != day.usedTags.end()) {
      return false;
    }
    const engine::DateTime own = notification.fireDate.date();
    const engine::DateTime date = day.date.date();
    return !(item->date == Same && date != own) && !(item->date == Max && date > own) &&
           !(item->date == Min && date < own);
  };
  std::vector<Notifications::iterator> candidates;
  for (auto one = available.begin(); one != available.end(); ++one) {
    if (!isEligible(*one)) continue;
    if (!candidates.empty() &&
        std::abs(GetPriorityOfItem(ItemOf(*candidates.back())) - GetPriorityOfItem(ItemOf(*one))) >= kSamePriority) {
      break;
    }
    candidates.push_back(one);
  }
  if (candidates.empty()) return available.end();
  const auto tieBreak = [this](const auto& one) { return ItemOf(*one)->modPriority; };
  const float best = tieBreak(*std::max_element(candidates.begin(), candidates.end(),
                                                [&](auto one, auto other) { return tieBreak(one) < tieBreak(other); }));
  std::erase_if(candidates, [&](const auto& one) { return tieBreak(one) != best; });
  return AnyOf(candidates);
}

// Today's notifications come a fixed number of hours after now, and after each other.
const ZORSmartNotificationTimeslotDefinition* ZORSmartNotificationScheduler::SelectTimeslot(const Day& day) const {
  if (day.offset > 0) return RollForNextTime(day);
  const auto& plan = *configuration->timeSchedule;
  return plan.FindTimeSlotForTime(day.date.AddHours(plan.dayZeroHourOffset * (std::ssize(day.usedSlots) + 1)));
}

float ZORSmartNotificationScheduler::GetPriorityOfTimeslot(const Timeslot& slot, const Day& day) const {
  const auto boost = day.boosts.find(slot.id);
  const float own = boost == day.boosts.end() ? 0.0f : static_cast<float>(boost->second);
  if (day.offset == 1 && slot.Contains(ZORGameManagerBase::instance()->gameBootDateTime())) {
    return own + ADDITIONAL_PRIORITY_IN_24_HOURS;
  }
  const auto weekday = day.date.dayOfWeek();
  const bool isWeekend = weekday == engine::DayOfWeek::Saturday || weekday == engine::DayOfWeek::Sunday;
  return own + (isWeekend ? slot.weekend : slot.weekday);
}

const ZORSmartNotificationTimeslotDefinition* ZORSmartNotificationScheduler::RollForNextTime(const Day& day) const {
  std::vector<std::pair<float, const Timeslot*>> slots;
  for (const Timeslot& slot : configuration->timeSchedule->timeslots) {
    if (day.MinutesToNearest(slot) >= kMinutesBetweenSlots) slots.push_back({GetPriorityOfTimeslot(slot, day), &slot});
  }
  std::stable_sort(slots.begin(), slots.end(),
                   [](const auto& one, const auto& other) { return one.first > other.first; });
  std::vector<const Timeslot*> candidates;
  for (size_t i = 0; i < slots.size(); i++) {
    if (i > 0 && slots[i - 1].first - slots[i].first >= kSamePriority) break;
    candidates.push_back(slots[i].second);
  }
  // Keeps the time slots that are farthest from the day's other notifications.
  int32_t widest = 0;
  for (const Timeslot* slot : candidates) widest = std::max(widest, day.MinutesToNearest(*slot));
  std::erase_if(candidates, [&](const Timeslot* slot) { return day.MinutesToNearest(*slot) < widest; });
  return candidates.empty() ? nullptr : AnyOf(candidates);
}

// --- What the player does ---

void ZORSmartNotificationScheduler::IncrementHistoryForTag(ZORSmartNotificationTag argTag) {
  const auto* const tag = configuration->GetTag(argTag);
  if (tag) archive.IncrementHistoryForTag(PriorityBoostType::Engagement, argTag, tag->modEngage);
}

void ZORSmartNotificationScheduler::IncrementHistoryForNotificationData(const ZORTypedEventParameters& argUserInfo) {
  const engine::Json* const code = argUserInfo.Find(ZORNotification::ID_KEY);
  if (!code || code->kind() != engine::Json::Kind::Whole) return;
  const Item* const item = configuration->GetItemForRequestCode(static_cast<int32_t>(code->AsWhole()));
  const auto* const tag = item ? configuration->GetTag(item->tag) : nullptr;
  if (tag) archive.IncrementHistoryForTag(PriorityBoostType::OpenNotification, tag->tag, tag->modNotify);
}

void ZORSmartNotificationScheduler::IncrementHistoryForTimeslot(PriorityBoostType argType, engine::DateTime argTime) {
  const Timeslot* const slot = configuration->timeSchedule->FindTimeSlotForTime(argTime);
  if (slot) archive.IncrementHistoryForTimeslot(argType, slot->id);
}

void ZORSmartNotificationScheduler::OnAppResume() {
  const engine::DateTime now = ZORDateTime::Now();
  playtimeStart = now;
  for (const ZORSmartNotificationTagDefinition& tag : configuration->smartTags) archive.Decay(tag, now);
}

void ZORSmartNotificationScheduler::OnAppPause() {
  if (playtimeStart) IncrementHistoryForPlaytime(*playtimeStart, ZORDateTime::Now());
  playtimeStart.reset();
}

// Counts each time slot in which the player has played, and also the slot after these, since the player may go on
// playing.
void ZORSmartNotificationScheduler::IncrementHistoryForPlaytime(engine::DateTime start, engine::DateTime end) {
  const auto& plan = *configuration->timeSchedule;
  const auto indexOf = [&](engine::DateTime time, ptrdiff_t otherwise) {
    const Timeslot* const slot = plan.FindTimeSlotForTime(time);
    return slot ? slot - plan.timeslots.data() : otherwise;
  };
  const ptrdiff_t last = std::ssize(plan.timeslots) - 1;
  for (ptrdiff_t i = indexOf(start, 0); i <= std::min(indexOf(end, last - 1) + 1, last); i++) {
    archive.IncrementHistoryForTimeslot(PriorityBoostType::PlayTime, plan.timeslots[static_cast<size_t>(i)].id);
  }
}

// --- Saving ---

void ZORSmartNotificationScheduler::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SaveMyDataWithPrefix(archive, KEY_SMART_NOTIFICATION_ARCHIVE_PREFIX);
}

void ZORSmartNotificationScheduler::LoadMyData(ZAVIStorageReader& reader) {
  reader.LoadMyDataWithPrefix(archive, KEY_SMART_NOTIFICATION_ARCHIVE_PREFIX);
}

}  // namespace ZOR
