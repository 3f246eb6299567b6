#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "care/notifications/ZORSmartNotificationTag.h"
#include "engine/core/DateTime.h"
#include "foundation/ZAVISaveable.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

struct ZORSmartNotificationTagDefinition;

enum class PriorityBoostType : int32_t { OpenNotification = 0, Engagement = 1, PlayTime = 2 };

// A date as a whole number for JSON; 0 means never.
struct ZORStoredMoment {
  int64_t binary = 0;

  bool IsSet() const { return binary != 0; }
  engine::DateTime date() const;
  void Set(engine::DateTime date) { binary = date.ToBinary(); }
};

// Remembers which notifications interest the player, and at which times of the day the player plays and opens
// notifications. Times are kept for four weeks.
class ZORSmartNotificationHistoryArchive final : public virtual ZAVISaveable {
 public:
  // Counts only once a day for each tag and type.
  void IncrementHistoryForTag(PriorityBoostType type, ZORSmartNotificationTag tag, float boost);
  void IncrementHistoryForTimeslot(PriorityBoostType type, int32_t slotId);
  // Lowers a tag's priority when the player has shown no interest in it for some days.
  void Decay(const ZORSmartNotificationTagDefinition& tag, engine::DateTime now);
  void CleanOutOldData(engine::DateTime now);

  float GetPriorityModifier(ZORSmartNotificationTag tag) const;
  // What the player's habits add to the priority of each time slot, by the slot's id.
  std::map<int32_t, int32_t> MakeTimeslotPriorityModData() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  struct TagData {
    int32_t tag = 0;
    float priorityModifer = 0.0f;
    ZORStoredMoment lastTimeIncrementedByEngagement;
    ZORStoredMoment lastTimeIncrementedByOpenNotification;
    ZORStoredMoment lastTimeDecayed;

    void Fields(engine::FieldVisitor& fields);
  };
  struct PerDayData {
    ZORStoredMoment rawDate;
    int32_t modLaunchCounter = 0;
    int32_t modOpenNotificationCounter = 0;

    void Fields(engine::FieldVisitor& fields);
  };
  struct TimeslotData {
    int32_t slotId = 0;
    std::vector<PerDayData> perDayData;

    int32_t Total(int32_t PerDayData::*counter) const;
    void Fields(engine::FieldVisitor& fields);
  };
  struct HistoryData {
    std::vector<TagData> tagHistory;
    std::vector<TimeslotData> timeHistory;

    void Fields(engine::FieldVisitor& fields);
  };

  TagData* FindTag(ZORSmartNotificationTag tag);
  const TagData* FindTag(ZORSmartNotificationTag tag) const;
  // A slot's rank among all slots when they are sorted by a counter. The highest slot has rank 0, and slots that were
  // never counted come last.
  size_t RankOf(const TimeslotData& slot, int32_t PerDayData::*counter) const;

  HistoryData historyData;
};

}  // namespace ZOR
