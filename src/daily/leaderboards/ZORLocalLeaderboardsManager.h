#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "daily/leaderboards/ZORLocalLeaderboard.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The leaderboards with the player's own best games of a week, a month and all time. Before loading, a game registers a
// leaderboard type for each of its modes.
class ZORLocalLeaderboardsManager : public ZORSingletonManagerBehaviour<ZORLocalLeaderboardsManager>,
                                    public virtual ZAVICloudSaveable {
 public:
  using TimeScope = ZORLocalLeaderboardTimeScope;
  using Results = std::vector<std::shared_ptr<ZORLocalLeaderboardResult>>;

  void RegisterLeaderboard(int32_t argLeaderboardType);
  void RegisterLeaderboard(int32_t argLeaderboardType, TimeScope argTimeScope);
  // Null if this leaderboard isn't registered.
  ZORLocalLeaderboard* GetLeaderboard(int32_t argLeaderboardType, TimeScope argTimeScope);

  // Adds a won game to the leaderboards. Returns its new places, but only on leaderboards that were already full.
  Results UpdateLeaderboardsForGameWonResult(int32_t argLeaderboardType, const ZORGameWonResult& argResult);
  void ClearAllEntries();

  // Whether there are new places that the player hasn't seen on the leaderboards yet.
  bool hasUnviewedEntries() const { return _hasUnviewedEntries; }
  void MarkAllEntriesAsViewed() { _hasUnviewedEntries = false; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override { SaveMyData(writer); }
  // Loading adds the cloud's games to those of this device.
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override {
    LoadMyData(newDataFromCloud);
  }

 private:
  std::map<std::pair<int32_t, TimeScope>, ZORLocalLeaderboard> leaderboards;
  bool _hasUnviewedEntries = false;
};

}  // namespace ZOR
