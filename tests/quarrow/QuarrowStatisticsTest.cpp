#include "quarrow/QuarrowStatistics.h"

#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"

namespace ZOR {
namespace {

using Type = ZORDealBase::Type;

class QuarrowStatisticsTest : public FreshGame {
 protected:
  // Plays a deal and wins it in this time.
  std::shared_ptr<ZORGameWonResult> Win(Type type, bool isHardMode, float seconds) {
    const auto deal = engine::Make<QuarrowDeal>(type);
    deal->hardModeEnabled(isHardMode);
    QuarrowGameLogicState state;
    state.gameplayTimer->SetTime(seconds);
    stats->UpdateGameStartedStatistics(deal, false);
    return stats->UpdateGameWonStatistics(deal, state);
  }
  // Returns the values for all deals, and for random, winnable, normal and hard ones.
  std::vector<int32_t> Get(const std::string& key) {
    std::vector<int32_t> values;
    for (const char* group : {"", "_deal_random", "_deal_winning", "_normal_mode", "_hard_mode"}) {
      values.push_back(stats->GetSingleIntRecord(key + group)->value());
    }
    return values;
  }

  const std::shared_ptr<QuarrowStatistics> stats = QuarrowStatistics::CreateStatisticsManager();
};

TEST_F(QuarrowStatisticsTest, ADealCountsInItsGroups) {
  using Counts = std::vector<int32_t>;
  Win(Type::Tutorial, false, 9.0f);
  EXPECT_EQ(Get("gamesDealt"), (Counts{0, 0, 0, 0, 0}));
  EXPECT_EQ(stats->GetNumGamesEverStarted() + stats->GetNumGamesEverWon(), 0);

  EXPECT_TRUE(Win(Type::Daily, false, 50.9f)->newBestTime());
  EXPECT_FALSE(Win(Type::Numbered, true, 70.0f)->newBestTime());  // the best time in hard mode, but not of all wins
  Win(Type::Random, true, 80.0f);
  EXPECT_EQ(Get("wins"), (Counts{3, 2, 1, 1, 2}));
  EXPECT_EQ(Get("bestTime"), (Counts{50, 70, 50, 50, 70}));
  EXPECT_EQ(Get("totalTime"), (Counts{200, 150, 50, 50, 150}));

  const auto lost = engine::Make<QuarrowDeal>(Type::Random);
  stats->UpdateGameLostStatistics(lost, QuarrowGameLogicState());
  EXPECT_EQ(Get("currWinStreak"), (Counts{0, 0, 1, 0, 2}));
  EXPECT_EQ(Get("bestWinStreak"), (Counts{3, 2, 1, 1, 2}));
}

TEST_F(QuarrowStatisticsTest, AnalyticsHearOfBothModes) {
  Win(Type::Random, false, 50.0f);
  Win(Type::Random, true, 70.0f);
  Win(Type::Random, true, 81.0f);
  ZORTypedEventParameters heard;
  stats->AddPlayerStatsToDictionary(heard);
  const std::pair<const char*, double> kExpected[] = {
      {"stat_totalwins", 1},        {"stat_totalwins_hardmode", 2},
      {"stat_totalwintime", 50},    {"stat_totalwintime_hardmode", 151},
      {"stat_averagetime", 50},     {"stat_averagetime_hardmode", 75.5},
      {"stat_shortestwintime", 50}, {"stat_totalwinsandlosses_hardmode", 2},
  };
  for (const auto& [name, value] : kExpected) EXPECT_EQ(heard[name].AsNumber(-1.0), value) << name;
}

}  // namespace
}  // namespace ZOR
