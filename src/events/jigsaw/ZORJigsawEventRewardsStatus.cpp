#include "events/jigsaw/ZORJigsawEventRewardsStatus.h"

#include <algorithm>
#include <string_view>
#include <utility>

namespace ZOR {
namespace {

constexpr std::string_view TOTAL_PUZZLE_PIECES_COLLECTED_KEY = "totalPuzzlePiecesCollected";
// Only old saves have this key. In these saves, an event has one puzzle.
constexpr std::string_view PUZZLE_COMPLETED_KEY = "PuzzleCompleted";
constexpr std::string_view EVENT_PROGRESS_KEY = "EventProgress";  // saved with a past event

constexpr int32_t MOST_PUZZLES = 3;  // in one event

}  // namespace

void ZORJigsawEventRewardsStatus::Reset() {
  ZOREventRewardsStatus::Reset();
  totalPuzzlePiecesCompleted = 0;
}

void ZORJigsawEventRewardsStatus::MergeFrom(const ZOREventRewardsStatus& cloud) {
  ZOREventRewardsStatus::MergeFrom(cloud);
  totalPuzzlePiecesCompleted = std::max(totalPuzzlePiecesCompleted, cloud.GetProgressTowardsNextReward());
}

void ZORJigsawEventRewardsStatus::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventRewardsStatus::SaveMyData(writer);
  writer.SetInt(TOTAL_PUZZLE_PIECES_COLLECTED_KEY, totalPuzzlePiecesCompleted);
}

void ZORJigsawEventRewardsStatus::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventRewardsStatus::LoadMyData(reader);
  SetCurrentRewardStatusValue(std::clamp(GetCurrentRewardStatusValue(), 0, MOST_PUZZLES));
  totalPuzzlePiecesCompleted = std::max(reader.GetInt(TOTAL_PUZZLE_PIECES_COLLECTED_KEY, 0), 0);
  isPendingMigration = reader.HasKey(PUZZLE_COMPLETED_KEY);
  if (!IsRewardEarned() && reader.GetBool(PUZZLE_COMPLETED_KEY, false)) SetCurrentRewardStatusValue(1);
}

void ZORJigsawEventRewardsStatus::LoadFromArchive(ZAVIStorageReader& reader) {
  if (std::exchange(isPendingMigration, false) && totalPuzzlePiecesCompleted == 0)
    totalPuzzlePiecesCompleted = std::max(reader.GetInt(EVENT_PROGRESS_KEY, 0), 0);
}

}  // namespace ZOR
