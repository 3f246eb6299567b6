#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORDealBase;
class ZORGameLogicState;
class ZORGameWonResult;
class ZORListViewEntryModelBase;
struct ZORSocialAchievementDefinition;

// The player's statistics: how many games were started, won and lost, and records that the game updates. A reset is
// also saved in the cloud, so that other devices don't bring the old values back.
//
//   stats.GetMaximumRecord("bestScore")->value()
//   stats.UpdateCumulativeRecord(1, stats.GetKeysForDeal(deal, "wins"))
//
// The kinds of records are in ZORStatisticsRecords.h.
class ZORStatistics : public engine::Object,
                      public virtual ZAVISaveable,
                      public virtual ZAVICloudSaveable,
                      public virtual ZAVICloudSaveableAccountResettable {
 public:
  class Record;
  class SingleIntRecord;
  class IUpdatableSingleIntRecord;
  class IntRecord;
  class CumulativeRecord;
  class MinMaxRecord;
  class MaximumRecord;
  class MinimumRecord;
  class AverageRecord;
  class RecentValuesRecord;
  template <class Kind>
  class TimeRecord;
  using CumulativeTimeRecord = TimeRecord<CumulativeRecord>;
  using MaximumTimeRecord = TimeRecord<MaximumRecord>;
  using MinimumTimeRecord = TimeRecord<MinimumRecord>;
  using AverageTimeRecord = TimeRecord<AverageRecord>;

  using Records = std::vector<std::unique_ptr<Record>>;
  using Keys = std::vector<std::string>;

  static constexpr const char* STAT_KEY_WITH_FORMAT = "{0}_{1}";
  static constexpr const char* STAT_DEAL_FORMAT = "deal_{0}";
  static constexpr const char* STAT_LAYOUT_FORMAT = "layout_{0}";
  static constexpr const char* STAT_WINNING_DEAL = "winning";
  static constexpr const char* STAT_RANDOM_DEAL = "random";
  static constexpr const char* STAT_LIFETIME_RV_WATCHED = "LifetimeRVWatched";

  // Each record, which is one value of the statistics, needs its own key. A record that counts watched rewarded videos
  // is added automatically.
  explicit ZORStatistics(Records argRecords);
  ~ZORStatistics() override;

  // --- Games ---

  int32_t GetNumGamesEverStarted() const { return numGamesEverStarted; }
  virtual int32_t GetNumGamesEverWon() const { return numGamesEverWon; }
  int32_t GetNonEventGamesEverWon() const;

  virtual void UpdateGameStartedStatistics(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay);
  virtual void UpdateGameLostStatistics(std::shared_ptr<ZORDealBase> argDealLost,
                                        const ZORGameLogicState& argGameplayState) {}
  // Games override this function to create the result with their own figures.
  virtual std::shared_ptr<ZORGameWonResult> UpdateGameWonStatistics(std::shared_ptr<ZORDealBase> argDealWon,
                                                                    const ZORGameLogicState& logicState);
  // Returns the keys of all records that the deal counts for. The record for all deals comes first, then those for
  // certain kinds of deals.
  virtual Keys GetKeysForDeal(const ZORDealBase& argDeal, std::string_view argBaseKey) const;

  // --- Records ---

  // These functions return null if there is no record with this key and of this kind.
  Record* GetRecord(std::string_view key) const;
  SingleIntRecord* GetSingleIntRecord(std::string_view key) const;
  IntRecord* GetIntRecord(std::string_view key) const;
  CumulativeRecord* GetCumulativeRecord(std::string_view key) const;
  MaximumRecord* GetMaximumRecord(std::string_view key) const;
  MinimumRecord* GetMinimumRecord(std::string_view key) const;
  AverageRecord* GetAverageRecord(std::string_view key) const;
  RecentValuesRecord* GetRecentValuesRecord(std::string_view key) const;

  // These functions update several records with one value. The results have the order of the keys, with 0 or false for
  // a missing record.
  std::vector<int32_t> UpdateCumulativeRecord(int32_t argValue, const Keys& argKeys);
  std::vector<bool> UpdateMinMaxRecord(int32_t argValue, const Keys& argKeys);  // true for a new best value
  std::vector<double> UpdateAverageRecord(int32_t argValue, const Keys& argKeys);
  void UpdateIntRecord(int32_t argValue, const Keys& argKeys);
  std::vector<int32_t> UpdateRecentValuesRecord(int32_t argValue, const Keys& argKeys);
  void IncrementAllRecentValuesRecord(int32_t argDeltaVal, const Keys& argKeys);
  void RemoveLastRecentValuesRecord(const Keys& argKeys);

  virtual void CopyRecord(std::string_view argFrom, std::string_view argTo);
  // Keeps the total numbers of games started and won. Also clears the local leaderboards.
  void ResetAllRecords() { ResetAllRecordsWithExceptions({}); }
  virtual void ResetAllRecordsWithExceptions(const std::set<std::string, std::less<>>& exceptions);
  virtual void ResetGamesPlayed() { numGamesEverStarted = 0; }

  // Returns how many decimals a percentage of wins has.
  static int32_t GetWinPercentagePrecisionForGames(int32_t argNumTotalGames) { return argNumTotalGames < 5000 ? 2 : 4; }

  // --- Menus, analytics and saving ---

  virtual std::vector<std::shared_ptr<ZORListViewEntryModelBase>> GetEntriesForStatisticsMenu() { return {}; }
  // Adds the figures that are sent with every analytics event.
  virtual void AddPlayerStatsToDictionary(ZORTypedEventParameters& playerDataDictionary) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) final;
  void ResetPlayerAccountData() override;

 protected:
  // A game can override these functions to keep its best values out of a merge with the cloud. This game doesn't.
  virtual bool ShouldAvoidBestScoresMergeSync(ZAVIStorageReader& newDataFromCloud, const Record& record) const {
    return false;
  }
  virtual bool ShouldAvoidLocalLeaderboardMergeSync(ZAVIStorageReader& newDataFromCloud) const { return false; }

  // Report achievements to the phone's games service, depending on a record's value. A record that was never updated
  // reports nothing.
  void SetIntStatisticAchievementCompleted(std::string_view argStatisticKey,
                                           const std::vector<ZORSocialAchievementDefinition>& argDefinitions) const;
  void SetIntStatisticAchievementProgress(std::string_view argStatisticKey,
                                          const std::vector<ZORSocialAchievementDefinition>& argDefinitions) const;

  int32_t numGamesEverStarted = 0;
  int32_t numGamesEverWon = 0;
  int32_t numGamesEverLost = 0;
  int64_t numGamesReplayed = 0;

 private:
  engine::Dictionary<std::string, std::unique_ptr<Record>> records;
  int32_t latestResetRequestCounter = 0;  // number of resets that players requested on any device
  int32_t lastResetRequestHandled = 0;    // number of resets that this device has carried out
};

}  // namespace ZOR
