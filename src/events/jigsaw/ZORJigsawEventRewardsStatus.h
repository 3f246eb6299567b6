#pragma once

#include <cstdint>

#include "events/core/ZOREventRewardsStatus.h"

namespace ZOR {

// How many puzzles of a jigsaw event have become badges, and how many pieces the player has placed in it.
class ZORJigsawEventRewardsStatus final : public ZOREventRewardsStatus {
 public:
  ZORJigsawEventRewardsStatus() : ZOREventRewardsStatus("PuzzleStatus") {}

  int32_t GetTotalNumPiecesCollected() const { return totalPuzzlePiecesCompleted; }
  void SetTotalNumPiecesCompleted(int32_t pieces) { totalPuzzlePiecesCompleted = pieces; }
  int32_t GetProgressTowardsNextReward() const override { return totalPuzzlePiecesCompleted; }

  void Reset() override;
  void MergeFrom(const ZOREventRewardsStatus& cloud) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void LoadFromArchive(ZAVIStorageReader& reader) override;

 private:
  int32_t totalPuzzlePiecesCompleted = 0;
  bool isPendingMigration = false;  // true until LoadFromArchive has read the number of pieces from an old save
};

}  // namespace ZOR
