#include "care/notifications/ZORSmartNotificationHistoryArchive.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "care/notifications/ZORSmartNotificationSystemConfiguration.h"
#include "engine/core/LimitedSum.h"
#include "engine/scene/RecordJson.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {

namespace {

constexpr const char* KEY_HISTORY_DATA = "SMART_DATA";
constexpr float MAXIMUM_TAG_PRIORITY_MODIFIER = 8.0f;
constexpr int32_t ADDITIONAL_PRIORITY_HIGHEST_OPEN_TIMESLOT = 3;
constexpr int32_t ADDITIONAL_PRIORITY_HIGHEST_PLAY_TIMESLOT = 2;
constexpr int32_t ADDITIONAL_PRIORITY_SECOND_PLAY_TIMESLOT = 1;
constexpr size_t SLOTS_OF_A_RANK = 3;
constexpr int32_t DAYS_KEPT = 28;

}  // namespace

engine::DateTime ZORStoredMoment::date() const {
  engine::DateTime date;
  engine::DateTime::FromBinary(binary, date);
  return date;
}

// --- Tags ---

const ZORSmartNotificationHistoryArchive::TagData* ZORSmartNotificationHistoryArchive::FindTag(
    ZORSmartNotificationTag tag) const {
  const auto& all = historyData.tagHistory;
  const auto found = std::find_if(all.begin(), all.end(),
                                  [tag](const TagData& data) { return data.tag == static_cast<int32_t>(tag); });
  return found == all.end() ? nullptr : &*found;
}

ZORSmartNotificationHistoryArchive::TagData* ZORSmartNotificationHistoryArchive::FindTag(ZORSmartNotificationTag tag) {
  return const_cast<TagData*>(std::as_const(*this).FindTag(tag));
}

float ZORSmartNotificationHistoryArchive::GetPriorityModifier(ZORSmartNotificationTag tag) const {
  const TagData* const data = FindTag(tag);
  return data ? data->priorityModifer : 0.0f;
}

void ZORSmartNotificationHistoryArchive::IncrementHistoryForTag(PriorityBoostType type, ZORSmartNotificationTag tag,
                                                                float boost) {
  const engine::DateTime now = ZORDateTime::Now();
  TagData* data = FindTag(tag);
  if (!data) data = &historyData.tagHistory.emplace_back(TagData{.tag = static_cast<int32_t>(tag)});
  ZORStoredMoment& last = type == PriorityBoostType::Engagement ? data->lastTimeIncrementedByEngagement
                                                                : data->lastTimeIncrementedByOpenNotification;
  if (last.IsSet() && last.date().date() == now.date()) return;
  data->priorityModifer = std::min(MAXIMUM_TAG_PRIORITY_MODIFIER, data->priorityModifer + boost);
  last.Set(now);
}

void ZORSmartNotificationHistoryArchive::Decay(const ZORSmartNotificationTagDefinition& tag, engine::DateTime now) {
  TagData* const data = FindTag(tag.tag);
  if (!data) return;
  engine::DateTime latest;
  for (const ZORStoredMoment& moment :
       {data->lastTimeIncrementedByEngagement, data->lastTimeIncrementedByOpenNotification, data->lastTimeDecayed}) {
    if (moment.IsSet()) latest = std::max(latest, moment.date());
  }
  if (latest == engine::DateTime() || (now - latest).totalDays() < tag.dayDecay) return;
  data->priorityModifer = std::max(0.0f, data->priorityModifer - tag.modDecay);
  data->lastTimeDecayed.Set(now);
}

// --- Times of the day ---

void ZORSmartNotificationHistoryArchive::IncrementHistoryForTimeslot(PriorityBoostType type, int32_t slotId) {
  if (type == PriorityBoostType::Engagement) return;
  auto& slots = historyData.timeHistory;
  auto slot = std::find_if(slots.begin(), slots.end(), [=](const TimeslotData& one) { return one.slotId == slotId; });
  if (slot == slots.end()) slot = slots.insert(slots.end(), TimeslotData{.slotId = slotId});
  const engine::DateTime today = ZORDateTime::Today();
  auto day = std::find_if(slot->perDayData.begin(), slot->perDayData.end(),
                          [today](const PerDayData& one) { return one.rawDate.date() == today; });
  if (day == slot->perDayData.end()) {
    day = slot->perDayData.insert(slot->perDayData.end(), PerDayData());
    day->rawDate.Set(today);
  }
  type == PriorityBoostType::PlayTime ? day->modLaunchCounter++ : day->modOpenNotificationCounter++;
}

void ZORSmartNotificationHistoryArchive::CleanOutOldData(engine::DateTime now) {
  for (TimeslotData& slot : historyData.timeHistory) {
    std::erase_if(slot.perDayData,
                  [now](const PerDayData& day) { return (now.date() - day.rawDate.date()).days() > DAYS_KEPT; });
  }
}

int32_t ZORSmartNotificationHistoryArchive::TimeslotData::Total(int32_t PerDayData::*counter) const {
  return std::accumulate(perDayData.begin(), perDayData.end(), 0, [counter](int32_t sum, const PerDayData& day) {
    return engine::LimitedSum(sum, day.*counter);
  });
}

size_t ZORSmartNotificationHistoryArchive::RankOf(const TimeslotData& slot, int32_t PerDayData::*counter) const {
  const int32_t own = slot.Total(counter);
  if (own <= 0) return std::numeric_limits<size_t>::max();
  const auto& slots = historyData.timeHistory;
  return static_cast<size_t>(std::count_if(slots.begin(), slots.end(), [&](const TimeslotData& other) {
    const int32_t its = other.Total(counter);
    return its > own || (its == own && &other < &slot);
  }));
}

std::map<int32_t, int32_t> ZORSmartNotificationHistoryArchive::MakeTimeslotPriorityModData() const {
  std::map<int32_t, int32_t> boosts;
  for (const TimeslotData& slot : historyData.timeHistory) {
    int32_t& boost = boosts[slot.slotId];
    if (RankOf(slot, &PerDayData::modOpenNotificationCounter) < SLOTS_OF_A_RANK) {
      boost += ADDITIONAL_PRIORITY_HIGHEST_OPEN_TIMESLOT;
    }
    const size_t playRank = RankOf(slot, &PerDayData::modLaunchCounter);
    if (playRank < SLOTS_OF_A_RANK) {
      boost += ADDITIONAL_PRIORITY_HIGHEST_PLAY_TIMESLOT;
    } else if (playRank < 2 * SLOTS_OF_A_RANK) {
      boost += ADDITIONAL_PRIORITY_SECOND_PLAY_TIMESLOT;
    }
  }
  return boosts;
}

// --- Saving ---

void ZORSmartNotificationHistoryArchive::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(KEY_HISTORY_DATA, engine::RecordToJson(historyData).ToText());
}

void ZORSmartNotificationHistoryArchive::LoadMyData(ZAVIStorageReader& reader) {
  historyData = {};
  engine::Json json;
  if (engine::Json::Parse(reader.GetString(KEY_HISTORY_DATA, ""), json)) engine::RecordFromJson(json, historyData);
}

void ZORSmartNotificationHistoryArchive::TagData::Fields(engine::FieldVisitor& fields) {
  fields("tag", tag);
  fields("priorityModifer", priorityModifer);
  fields("lastTimeIncrementedByEngagement", lastTimeIncrementedByEngagement.binary);
  fields("lastTimeIncrementedByOpenNotification", lastTimeIncrementedByOpenNotification.binary);
  fields("lastTimeDecayed", lastTimeDecayed.binary);
}

void ZORSmartNotificationHistoryArchive::PerDayData::Fields(engine::FieldVisitor& fields) {
  fields("rawDate", rawDate.binary);
  fields("modLaunchCounter", modLaunchCounter);
  fields("modOpenNotificationCounter", modOpenNotificationCounter);
}

void ZORSmartNotificationHistoryArchive::TimeslotData::Fields(engine::FieldVisitor& fields) {
  fields("slotId", slotId);
  fields("perDayData", perDayData);
}

void ZORSmartNotificationHistoryArchive::HistoryData::Fields(engine::FieldVisitor& fields) {
  fields("tagHistory", tagHistory);
  fields("timeHistory", timeHistory);
}

}  // namespace ZOR
