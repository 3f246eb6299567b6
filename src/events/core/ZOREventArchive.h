#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "events/core/ZOREventRewardsStatus.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZOREventInstance;

// What stays of an event that is over.
class ZOREventArchive final : public engine::Object, public virtual ZAVISaveable {
 public:
  // To be loaded. The status is an empty one of the event's kind.
  explicit ZOREventArchive(std::shared_ptr<ZOREventRewardsStatus> status) : rewardsStatus(std::move(status)) {}
  // Shares the status with the event, so a badge that is looked at is no longer new in either.
  explicit ZOREventArchive(const ZOREventInstance& event);

  int32_t eventDefinitionId = 0;
  engine::DateTime startTime;
  engine::DateTime endTime;
  bool eventCompleted = false;
  int32_t eventProgress = 0;
  std::shared_ptr<ZOREventRewardsStatus> rewardsStatus;

  // Each event takes place once a year.
  bool IsSameEvent(const ZOREventArchive& other) const;
  bool IsSameEvent(const ZOREventInstance& event) const;
  bool HasMoreProgressThan(const ZOREventArchive& other) const;
  // Takes over what the same event has brought on another device.
  void MergeFrom(const ZOREventArchive& cloud);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

// All past events of one kind, from the first to the last.
class ZOREventArchiveCollection final : public engine::Object, public virtual ZAVISaveable {
 public:
  using Archives = std::vector<std::shared_ptr<ZOREventArchive>>;
  using CreateStatus = engine::Function<std::shared_ptr<ZOREventRewardsStatus>()>;

  // The prefix begins each key that it saves.
  ZOREventArchiveCollection(std::string argEventsTypePrefix, CreateStatus createStatus)
      : EVENTS_TYPE_PREFIX(std::move(argEventsTypePrefix)), createStatus(createStatus) {}

  // An archive of the same event is replaced only by one with more progress. Answers whether the new one was kept.
  bool AddOrUpdateEventArchive(std::shared_ptr<ZOREventArchive> argEventArchive);

  const Archives& GetEventArchives() const { return eventArchives; }
  bool HasEventArchives() const { return !eventArchives.empty(); }
  Archives GetEventArchivesForYear(int32_t year) const;
  // The events that were on at that moment.
  Archives GetEventArchivesForDate(engine::DateTime argDate) const;
  int32_t GetNumRewardsEarned() const;
  int32_t GetTotalNumCompletedEvents() const;
  int32_t GetTotalProgress() const;
  void Clear() { eventArchives.clear(); }
  void SetEventArchives(Archives archives) { eventArchives = std::move(archives); }
  // None while there are no archives.
  std::optional<engine::DateTime> oldestYearOnRecord() const;
  // The years through which players may leaf: the first one on record, from its first day on, to this one.
  engine::DateTime GetOldestViewableYear(engine::DateTime argCurrentTime) const;
  engine::DateTime GetNewestViewableYear(engine::DateTime argCurrentTime) const { return argCurrentTime; }

  void MergeFrom(const Archives& cloud);
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  const std::string EVENTS_TYPE_PREFIX;
  const CreateStatus createStatus;
  Archives eventArchives;
};

}  // namespace ZOR
