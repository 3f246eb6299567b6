#include "events/braintraining/ZORBrainTrainingEventRewardsStatus.h"

#include <algorithm>
#include <string_view>

namespace ZOR {
namespace {

constexpr std::string_view MINI_GAMES_COMPLETED_KEY = "MiniGamesCompleted";

}  // namespace

void ZORBrainTrainingEventRewardsStatus::Reset() {
  ZOREventRewardsStatus::Reset();
  _miniGamesCompleted = 0;
}

void ZORBrainTrainingEventRewardsStatus::MergeFrom(const ZOREventRewardsStatus& cloud) {
  ZOREventRewardsStatus::MergeFrom(cloud);
  _miniGamesCompleted =
      std::max(_miniGamesCompleted, static_cast<const ZORBrainTrainingEventRewardsStatus&>(cloud)._miniGamesCompleted);
}

void ZORBrainTrainingEventRewardsStatus::SaveInArchive(ZAVIStorageWriter& writer) const {
  if (_miniGamesCompleted != 0) writer.SetInt(MINI_GAMES_COMPLETED_KEY, _miniGamesCompleted);
}

void ZORBrainTrainingEventRewardsStatus::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventRewardsStatus::LoadMyData(reader);
  constexpr auto kHighest = static_cast<int32_t>(Tier::Fourth);
  SetCurrentRewardStatusValue(std::clamp(GetCurrentRewardStatusValue(), 0, kHighest));
  miniGamesCompleted(reader.GetInt(MINI_GAMES_COMPLETED_KEY, 0));  // only some old saves have this key
}

void ZORBrainTrainingEventRewardsStatus::LoadFromArchive(ZAVIStorageReader& reader) {
  miniGamesCompleted(reader.GetInt(MINI_GAMES_COMPLETED_KEY, _miniGamesCompleted));
}

}  // namespace ZOR
