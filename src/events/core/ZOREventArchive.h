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

// What the game remembers about an event after the event has ended.
class ZOREventArchive final : public engine::Object, public virtual ZAVISaveable {
 public:
  // An empty archive for LoadMyData. The status must be of the class that this kind of event uses.
  explicit ZOREventArchive(std::shared_ptr<ZOREventRewardsStatus> status) : rewardsStatus(std::move(status)) {}
  // The archive and the event share one rewards status. So once the player has looked at a new badge, neither of them
  // marks the badge as new.
  explicit ZOREventArchive(const ZOREventInstance& event);

  int32_t eventDefinitionId = 0;
  engine::DateTime startTime;
  engine::DateTime endTime;
  bool eventCompleted = false;
  int32_t eventProgress = 0;
  std::shared_ptr<ZOREventRewardsStatus> rewardsStatus;

  // Compares the definitions and the years, since each event takes place once a year.
  bool IsSameEvent(const ZOREventArchive& other) const;
  bool IsSameEvent(const ZOREventInstance& event) const;
  bool HasMoreProgressThan(const ZOREventArchive& other) const;
  void MergeFrom(const ZOREventArchive& cloud);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

// The archives of all past events of one kind.
class ZOREventArchiveCollection final : public engine::Object, public virtual ZAVISaveable {
 public:
  using Archives = std::vector<std::shared_ptr<ZOREventArchive>>;
  using CreateStatus = engine::Function<std::shared_ptr<ZOREventRewardsStatus>()>;

  // Each saved key begins with the prefix.
  ZOREventArchiveCollection(std::string argEventsTypePrefix, CreateStatus createStatus)
      : EVENTS_TYPE_PREFIX(std::move(argEventsTypePrefix)), createStatus(createStatus) {}

  // An archive of the same event is replaced only if the new archive has more progress. Returns whether the new archive
  // was kept.
  bool AddOrUpdateEventArchive(std::shared_ptr<ZOREventArchive> argEventArchive);

  const Archives& GetEventArchives() const { return eventArchives; }
  bool HasEventArchives() const { return !eventArchives.empty(); }
  Archives GetEventArchivesForYear(int32_t year) const;
  // The archives of the events that were running at that moment.
  Archives GetEventArchivesForDate(engine::DateTime argDate) const;
  int32_t GetNumRewardsEarned() const;
  int32_t GetTotalNumCompletedEvents() const;
  int32_t GetTotalProgress() const;
  void Clear() { eventArchives.clear(); }
  void SetEventArchives(Archives archives) { eventArchives = std::move(archives); }
  // The start of the oldest event. Empty when there are no archives.
  std::optional<engine::DateTime> oldestYearOnRecord() const;
  // Players can leaf through the years from the first archived event to the current year.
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
