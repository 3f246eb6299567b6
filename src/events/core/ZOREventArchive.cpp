#include "events/core/ZOREventArchive.h"

#include <algorithm>
#include <numeric>
#include <tuple>

#include "engine/core/LimitedSum.h"
#include "events/core/ZOREventInstance.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {
namespace {

constexpr std::string_view EVENT_DEFINITION_KEY = "EventDefinition";
constexpr std::string_view START_TIME_KEY = "StartTime";
constexpr std::string_view END_TIME_KEY = "EndTime";
constexpr std::string_view EVENT_COMPLETED_KEY = "EventCompleted";
constexpr std::string_view EVENT_PROGRESS_KEY = "EventProgress";
constexpr std::string_view REWARDS_STATUS_PREFIX = "Rewards_";
constexpr std::string_view NUM_EVENT_ARCHIVES_KEY = "NumArchives";
constexpr std::string_view EVENT_ARCHIVE_PREFIX = "Archive_";

std::string KeyPrefix(const std::string& kind, size_t index) {
  return kind + std::string(EVENT_ARCHIVE_PREFIX) + std::to_string(index);
}

template <class Test>
ZOREventArchiveCollection::Archives Select(const ZOREventArchiveCollection::Archives& all, Test test) {
  ZOREventArchiveCollection::Archives selected;
  std::copy_if(all.begin(), all.end(), std::back_inserter(selected), test);
  return selected;
}

}  // namespace

// --- One archive ---

ZOREventArchive::ZOREventArchive(const ZOREventInstance& event)
    : eventDefinitionId(event.eventDefinitionId()),
      startTime(event.GetEventStartTime()),
      endTime(event.GetEventEndTime()),
      eventCompleted(event.IsEventCompleted()),
      eventProgress(event.GetEventProgress()),
      rewardsStatus(event.rewardsStatus()) {}

bool ZOREventArchive::IsSameEvent(const ZOREventArchive& other) const {
  return eventDefinitionId == other.eventDefinitionId && startTime.year() == other.startTime.year() &&
         endTime.year() == other.endTime.year();
}

bool ZOREventArchive::IsSameEvent(const ZOREventInstance& event) const {
  return IsSameEvent(ZOREventArchive(event));
}

bool ZOREventArchive::HasMoreProgressThan(const ZOREventArchive& other) const {
  const auto progress = [](const ZOREventArchive& one) {
    const ZOREventRewardsStatus& status = *one.rewardsStatus;
    return std::tuple(status.GetCurrentRewardStatusValue(), status.GetProgressTowardsNextReward(), one.eventProgress,
                      one.eventCompleted);
  };
  return progress(*this) > progress(other);
}

void ZOREventArchive::MergeFrom(const ZOREventArchive& cloud) {
  rewardsStatus->MergeFrom(*cloud.rewardsStatus);
  eventProgress = std::max(eventProgress, cloud.eventProgress);
  eventCompleted = eventCompleted || cloud.eventCompleted;
}

// Leaves out values that are still at their defaults: each save holds the archives of all years, and most events pass
// unplayed.
void ZOREventArchive::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(EVENT_DEFINITION_KEY, eventDefinitionId);
  writer.SetWallTime(START_TIME_KEY, startTime);
  writer.SetWallTime(END_TIME_KEY, endTime);
  if (eventCompleted) writer.SetBool(EVENT_COMPLETED_KEY, true);
  writer.SaveMyDataWithPrefix(*rewardsStatus, REWARDS_STATUS_PREFIX);
  if (eventProgress != 0) writer.SetInt(EVENT_PROGRESS_KEY, eventProgress);
  rewardsStatus->SaveInArchive(writer);
}

void ZOREventArchive::LoadMyData(ZAVIStorageReader& reader) {
  eventDefinitionId = reader.GetInt(EVENT_DEFINITION_KEY, 0);
  startTime = reader.GetDateTime(START_TIME_KEY, {});
  endTime = reader.GetDateTime(END_TIME_KEY, {});
  eventCompleted = reader.GetBool(EVENT_COMPLETED_KEY, false);
  reader.LoadMyDataWithPrefix(*rewardsStatus, REWARDS_STATUS_PREFIX);
  eventProgress = reader.GetInt(EVENT_PROGRESS_KEY, 0);
  rewardsStatus->LoadFromArchive(reader);
}

// --- All archives ---

bool ZOREventArchiveCollection::AddOrUpdateEventArchive(std::shared_ptr<ZOREventArchive> argEventArchive) {
  const auto same = std::find_if(eventArchives.begin(), eventArchives.end(),
                                 [&](const auto& one) { return one->IsSameEvent(*argEventArchive); });
  if (same == eventArchives.end()) {
    eventArchives.push_back(std::move(argEventArchive));
    return true;
  }
  if (!argEventArchive->HasMoreProgressThan(**same)) return false;
  *same = std::move(argEventArchive);
  return true;
}

ZOREventArchiveCollection::Archives ZOREventArchiveCollection::GetEventArchivesForYear(int32_t year) const {
  return Select(eventArchives, [year](const auto& one) { return one->startTime.year() == year; });
}

ZOREventArchiveCollection::Archives ZOREventArchiveCollection::GetEventArchivesForDate(engine::DateTime argDate) const {
  return Select(eventArchives,
                [argDate](const auto& one) { return one->startTime <= argDate && argDate <= one->endTime; });
}

int32_t ZOREventArchiveCollection::GetNumRewardsEarned() const {
  return static_cast<int32_t>(std::count_if(eventArchives.begin(), eventArchives.end(),
                                            [](const auto& one) { return one->rewardsStatus->IsRewardEarned(); }));
}

int32_t ZOREventArchiveCollection::GetTotalNumCompletedEvents() const {
  return static_cast<int32_t>(
      std::count_if(eventArchives.begin(), eventArchives.end(), [](const auto& one) { return one->eventCompleted; }));
}

int32_t ZOREventArchiveCollection::GetTotalProgress() const {
  return std::accumulate(eventArchives.begin(), eventArchives.end(), 0,
                         [](int32_t sum, const auto& one) { return engine::LimitedSum(sum, one->eventProgress); });
}

std::optional<engine::DateTime> ZOREventArchiveCollection::oldestYearOnRecord() const {
  std::optional<engine::DateTime> oldest;
  for (const auto& archive : eventArchives) {
    // Ignores damaged dates, which are loaded as the year 1. Otherwise players could leaf back to that year.
    const bool isWhole = archive->startTime != engine::DateTime();
    if (isWhole && (!oldest || archive->startTime < *oldest)) oldest = archive->startTime;
  }
  return oldest;
}

engine::DateTime ZOREventArchiveCollection::GetOldestViewableYear(engine::DateTime argCurrentTime) const {
  const engine::DateTime oldest = oldestYearOnRecord().value_or(argCurrentTime);
  return std::min(engine::DateTime(oldest.year(), 1, 1), ZORDateTime::Now());
}

void ZOREventArchiveCollection::MergeFrom(const Archives& cloud) {
  for (const auto& archive : cloud) {
    const auto same = std::find_if(eventArchives.begin(), eventArchives.end(),
                                   [&](const auto& one) { return one->IsSameEvent(*archive); });
    if (same == eventArchives.end()) {
      eventArchives.push_back(archive);
    } else {
      (*same)->MergeFrom(*archive);
    }
  }
}

void ZOREventArchiveCollection::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(EVENTS_TYPE_PREFIX + std::string(NUM_EVENT_ARCHIVES_KEY), static_cast<int32_t>(eventArchives.size()));
  for (size_t i = 0; i < eventArchives.size(); i++) {
    writer.SaveMyDataWithPrefix(*eventArchives[i], KeyPrefix(EVENTS_TYPE_PREFIX, i));
  }
}

// Stops at the first missing archive, since a damaged count could be huge.
void ZOREventArchiveCollection::LoadMyData(ZAVIStorageReader& reader) {
  eventArchives.clear();
  const int32_t count = reader.GetInt(EVENTS_TYPE_PREFIX + std::string(NUM_EVENT_ARCHIVES_KEY), 0);
  for (int32_t i = 0; i < count; i++) {
    const std::string prefix = KeyPrefix(EVENTS_TYPE_PREFIX, static_cast<size_t>(i));
    if (!reader.HasKey(prefix + std::string(START_TIME_KEY))) break;
    const auto archive = engine::Make<ZOREventArchive>(createStatus());
    reader.LoadMyDataWithPrefix(*archive, prefix);
    eventArchives.push_back(archive);
  }
}

}  // namespace ZOR
