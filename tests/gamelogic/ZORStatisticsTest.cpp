#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using Stats = ZORStatistics;

class ZORStatisticsTest : public FreshGame {
 protected:
  static std::shared_ptr<Stats> NewStatistics() {
    Stats::Records records;
    records.push_back(std::make_unique<Stats::CumulativeRecord>("wins"));
    records.push_back(std::make_unique<Stats::MaximumRecord>("best"));
    records.push_back(std::make_unique<Stats::MinimumTimeRecord>("fastest"));
    records.push_back(std::make_unique<Stats::AverageRecord>("average"));
    records.push_back(std::make_unique<Stats::RecentValuesRecord>("recent", 3));
    records.push_back(std::make_unique<Stats::IntRecord>("streak", MergeStrategy::Selection));
    return engine::Make<Stats>(std::move(records));
  }

  const std::shared_ptr<Stats> stats = NewStatistics();
};

TEST_F(ZORStatisticsTest, EachKindOfRecordKeepsTheRightValue) {
  EXPECT_EQ(stats->UpdateMinMaxRecord(5, {"best", "wins", "nothing", "fastest"}),
            (std::vector<bool>{true, false, false, true}));
  EXPECT_EQ(stats->UpdateMinMaxRecord(5, {"best", "fastest"}), (std::vector<bool>{false, false}));
  EXPECT_EQ(stats->UpdateMinMaxRecord(3, {"best", "fastest"}), (std::vector<bool>{false, true}));
  EXPECT_EQ(stats->GetMaximumRecord("best")->value(), 5);
  EXPECT_EQ(stats->GetMinimumRecord("fastest")->ValueString(), "0:03");

  for (const int32_t value : {10, 11, 11}) stats->UpdateAverageRecord(value, {"average"});
  EXPECT_EQ(stats->GetAverageRecord("average")->ValueString(), "10.67");
  EXPECT_EQ(stats->GetAverageRecord("average")->intValue(), 11);

  for (const int32_t value : {1, 2, 3}) stats->UpdateRecentValuesRecord(value, {"recent"});
  EXPECT_EQ(stats->UpdateRecentValuesRecord(4, {"recent"}), std::vector<int32_t>{9});
}

TEST_F(ZORStatisticsTest, ComeBackFromTheStoreAsTheyWere) {
  stats->UpdateCumulativeRecord(7, {"wins"});
  stats->UpdateAverageRecord(4, {"average"});
  for (const int32_t value : {1, 2, 3, 4}) stats->UpdateRecentValuesRecord(value, {"recent"});
  ZORDictionaryStorage store;
  stats->SaveMyData(store);

  const auto loaded = NewStatistics();
  for (int i = 0; i < 2; ++i) loaded->LoadMyData(store);
  EXPECT_EQ(loaded->GetCumulativeRecord("wins")->value(), 7);
  EXPECT_EQ(loaded->GetAverageRecord("average")->sum(), 4);
  EXPECT_EQ(loaded->GetRecentValuesRecord("recent")->value(), 9);
  // A record that had no value still has none after loading.
  EXPECT_FALSE(loaded->GetMaximumRecord("best")->hasValidData());
  EXPECT_EQ(loaded->UpdateMinMaxRecord(-5, {"best"}), std::vector<bool>{true});

  store.SetInt("ZORStat.recentNUM_VALUES_SAVED", 2000000000);
  loaded->LoadMyData(store);
  EXPECT_EQ(loaded->GetRecentValuesRecord("recent")->value(), 9);
}

// A damaged save may contain the largest possible numbers.
TEST_F(ZORStatisticsTest, FiguresStayAtTheirLimits) {
  ZORDictionaryStorage store;
  store.SetLong("ZORStat.averageSum", INT64_MAX);
  store.SetInt("ZORStat.averageCount", INT32_MAX);
  stats->LoadMyData(store);
  stats->UpdateAverageRecord(5, {"average"});
  EXPECT_EQ(stats->GetAverageRecord("average")->sum(), INT64_MAX);
}

TEST_F(ZORStatisticsTest, RecordsOfOtherDevicesAreMerged) {
  struct Case {
    const char* key;
    int32_t here, cloud, previous, merged;
  };
  const Case cases[] = {
      {"wins", 12, 15, 10, 17},   {"best", 12, 15, 10, 15},   {"best", 12, 9, 10, 12},
      {"fastest", 12, 15, 9, 12}, {"streak", 12, 15, 15, 12}, {"streak", 12, 15, 10, 15},
  };
  for (const Case& c : cases) {
    const auto merging = NewStatistics();
    merging->GetSingleIntRecord(c.key)->SetValue(c.here);
    ZORDictionaryStorage cloud, previous;
    cloud.SetInt(std::string("ZORStat.") + c.key, c.cloud);
    previous.SetInt(std::string("ZORStat.") + c.key, c.previous);
    merging->MergeNewDataFromCloud(cloud, &previous);
    EXPECT_EQ(merging->GetSingleIntRecord(c.key)->value(), c.merged) << c.key;
  }
  ZORDictionaryStorage cloud;
  cloud.SetInt("ZORStat.wins", 15);
  stats->GetSingleIntRecord("wins")->SetValue(12);
  stats->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(stats->GetSingleIntRecord("wins")->value(), 27);
}

// The counter says how often the statistics were reset, on whichever device.
TEST_F(ZORStatisticsTest, AResetReachesAllDevicesAndIsNotUndoneByTheCloud) {
  const auto withResets = [](int32_t counter, int32_t wins) {
    auto store = std::make_unique<ZORDictionaryStorage>();
    store->SetInt("latestResetRequestCounter", counter);
    store->SetInt("ZORStat.wins", wins);
    return store;
  };
  const auto reset = [this](int times) {
    for (int i = 0; i < times; ++i) stats->ResetAllRecords();
    stats->UpdateCumulativeRecord(5, {"wins"});
  };
  const auto wins = [this] { return stats->GetCumulativeRecord("wins")->value(); };

  reset(2);
  // The cloud's copy is older than the reset.
  stats->MergeNewDataFromCloud(*withResets(1, 100), withResets(1, 90).get());
  EXPECT_EQ(wins(), 5);
  stats->MergeNewDataFromCloud(*withResets(3, 8), withResets(2, 6).get());  // another device has reset its statistics
  EXPECT_EQ(wins(), 8);
  stats->UpdateCumulativeRecord(5, {"wins"});
  stats->MergeNewDataFromCloud(*withResets(3, 9), withResets(3, 8).get());
  EXPECT_EQ(wins(), 14) << "a reset is done once";
}

}  // namespace
}  // namespace ZOR
