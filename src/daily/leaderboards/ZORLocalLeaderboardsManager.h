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

// The player's own best games, of a week, a month and all time. A game registers a type for each of its modes, with all
// three boards or one of them, before anything is loaded.
class ZORLocalLeaderboardsManager : public ZORSingletonManagerBehaviour<ZORLocalLeaderboardsManager>,
                                    public virtual ZAVICloudSaveable {
 public:
  using TimeScope = ZORLocalLeaderboardTimeScope;
  using Results = std::vector<std::shared_ptr<ZORLocalLeaderboardResult>>;

  void RegisterLeaderboard(int32_t argLeaderboardType);
  void RegisterLeaderboard(int32_t argLeaderboardType, TimeScope argTimeScope);
  // Null for a board that nobody has registered.
  ZORLocalLeaderboard* GetLeaderboard(int32_t argLeaderboardType, TimeScope argTimeScope);

  // Enters a won game. Answers the places that it took on boards which were full before: on others every game has one.
  Results UpdateLeaderboardsForGameWonResult(int32_t argLeaderboardType, const ZORGameWonResult& argResult);
  void ClearAllEntries();

  // Places that the player hasn't seen on the boards yet.
  bool hasUnviewedEntries() const { return _hasUnviewedEntries; }
  void MarkAllEntriesAsViewed() { _hasUnviewedEntries = false; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override { SaveMyData(writer); }
  // The games of both devices.
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override {
    LoadMyData(newDataFromCloud);
  }

 private:
  std::map<std::pair<int32_t, TimeScope>, ZORLocalLeaderboard> leaderboards;
  bool _hasUnviewedEntries = false;
};

}  // namespace ZOR
