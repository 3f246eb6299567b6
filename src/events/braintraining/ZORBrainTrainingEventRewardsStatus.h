#pragma once

#include <algorithm>
#include <cstdint>

#include "events/braintraining/ZORBrainTrainingEventTier.h"
#include "events/core/ZOREventRewardsStatus.h"

namespace ZOR {

// The highest badge that the player has won in an event, and the number of memory games that the player has completed.
class ZORBrainTrainingEventRewardsStatus final : public ZOREventRewardsStatus {
 public:
  using Tier = ZORBrainTrainingEventBadgeTier;

  ZORBrainTrainingEventRewardsStatus() : ZOREventRewardsStatus("HighestCompletedBadgeTier") {}

  Tier highestCompletedBadgeTier() const { return Tier{GetCurrentRewardStatusValue()}; }
  int32_t miniGamesCompleted() const { return _miniGamesCompleted; }
  void miniGamesCompleted(int32_t games) { _miniGamesCompleted = std::max(games, 0); }

  void Reset() override;
  void MergeFrom(const ZOREventRewardsStatus& cloud) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  // Saves and loads the number of memory games of a past event. A running event saves this number itself.
  void SaveInArchive(ZAVIStorageWriter& writer) const override;
  void LoadFromArchive(ZAVIStorageReader& reader) override;

 private:
  int32_t _miniGamesCompleted = 0;
};

}  // namespace ZOR
