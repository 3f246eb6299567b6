#include "daily/leaderboards/ZORLeaderboardPage.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORGameWonResult.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

using TimeScope = ZORLocalLeaderboardTimeScope;

constexpr double kHour = 3600.0;
constexpr double kDay = 24.0 * kHour;

class LocalLeaderboardsTest : public testing::Test {
 protected:
  static engine::Ref<ZORLocalLeaderboardsManager> NewManager() {
    const auto manager = engine::SceneObject::Create("Boards")->AddComponent<ZORLocalLeaderboardsManager>();
    manager->RegisterLeaderboard(0);
    return manager;
  }
  ZORLocalLeaderboardsManager::Results Win(int32_t score, int32_t type = 0) {
    engine::Clock::Wait(60.0);
    return boards->UpdateLeaderboardsForGameWonResult(type,
                                                      ZORGameWonResult({.score = score, .time = 60, .moves = 40}));
  }
  // Returns the places that a win took, as in "Week 3, Month 3".
  static std::string Places(const ZORLocalLeaderboardsManager::Results& results) {
    std::string text;
    for (const auto& result : results) {
      if (!text.empty()) text += ", ";
      text.append(engine::NameOf(result->timeScope)).append(" ").append(std::to_string(result->rank));
    }
    return text;
  }
  static std::vector<int32_t> Scores(ZORLocalLeaderboard& board) {
    std::vector<int32_t> scores;
    for (const auto& entry : board.entries()) scores.push_back(entry.score());
    return scores;
  }
  std::vector<int32_t> Scores(TimeScope scope) {
    boards->GetLeaderboard(0, scope)->ClearExtraEntries();
    return Scores(*boards->GetLeaderboard(0, scope));
  }

  Game game;
  const engine::Ref<ZORLocalLeaderboardsManager> boards = NewManager();
};

TEST_F(LocalLeaderboardsTest, AnnouncePlacesOnceTheyAreFull) {
  for (int32_t i = 0; i < 10; ++i) EXPECT_EQ(Places(Win(1000 - i)), "") << "every game has a place";
  EXPECT_FALSE(boards->hasUnviewedEntries());
  EXPECT_EQ(Places(Win(100)), "") << "ten were better";
  EXPECT_FALSE(boards->hasUnviewedEntries());
  EXPECT_EQ(Places(Win(998)), "Week 3, Month 3, AllTime 3") << "ahead of an older one that was as good";
  EXPECT_TRUE(boards->hasUnviewedEntries());
  EXPECT_EQ(Places(Win(5000, 7)), "") << "nobody has registered this type";
  boards->RegisterLeaderboard(7, TimeScope::Month);
  for (int32_t i = 0; i < 10; ++i) Win(1000 - i, 7);
  EXPECT_EQ(Places(Win(5000, 7)), "Month 1") << "the only board of its type";
}

// Ten games of a week ago leave the board; the new game takes its place among those that stay.
TEST_F(LocalLeaderboardsTest, GamesGrowTooOldForAWeekAndAMonth) {
  for (int32_t i = 0; i < 10; ++i) Win(2000);
  engine::Clock::Wait(6.0 * kDay);
  for (int32_t i = 0; i < 10; ++i) Win(1000 + i);
  EXPECT_EQ(Scores(TimeScope::Week).front(), 2000);
  engine::Clock::Wait(kDay);
  EXPECT_EQ(Places(Win(1500)), "Week 1");
  EXPECT_EQ(Scores(TimeScope::Month).front(), 2000);
  engine::Clock::Wait(30.0 * kDay);
  EXPECT_TRUE(Scores(TimeScope::Week).empty());
  EXPECT_TRUE(Scores(TimeScope::Month).empty());
  EXPECT_EQ(Scores(TimeScope::AllTime), std::vector<int32_t>(10, 2000));
}

// A leaderboard also keeps games below the first ten, if they can move up when older games expire.
TEST_F(LocalLeaderboardsTest, KeepOnlyGamesThatCanStillMoveUp) {
  Win(100);
  engine::Clock::Wait(kDay);
  Win(900);
  engine::Clock::Wait(kDay);
  Win(200);
  for (int32_t i = 0; i < 9; ++i) Win(901 + i);
  const std::vector<int32_t> best{909, 908, 907, 906, 905, 904, 903, 902, 901, 900};
  std::vector<int32_t> kept = best;
  kept.push_back(200);
  EXPECT_EQ(Scores(TimeScope::Week), kept);
  EXPECT_EQ(Scores(TimeScope::AllTime), best);
  Win(910);
  EXPECT_EQ(Scores(TimeScope::Week).size(), 10u) << "ten later games are better than 900 and 200";
}

// After its battery was empty, a phone shows the year 1970, and the player wins before the clock is right again.
TEST_F(LocalLeaderboardsTest, AWrongClockLosesNothing) {
  Win(1000);
  const engine::DateTime now = engine::Clock::UtcNow();
  engine::Clock::Hold(engine::DateTime(1970, 1, 1).WithKind(engine::DateTime::Kind::Utc));
  Win(2000);
  ZORDictionaryStorage store;
  boards->SaveMyData(store);
  engine::Clock::Hold(now);
  EXPECT_EQ(Scores(TimeScope::Week), std::vector<int32_t>{1000});
  EXPECT_EQ(Scores(TimeScope::AllTime), (std::vector<int32_t>{2000, 1000}));
}

// A month with twenty wins a day.
TEST_F(LocalLeaderboardsTest, StaySmallAfterManyWins) {
  for (int32_t i = 0; i < 600; ++i) {
    Win(i * 7919 % 1000);
    engine::Clock::Wait(kDay / 20.0);
  }
  EXPECT_LT(Scores(TimeScope::Week).size() + Scores(TimeScope::Month).size() + Scores(TimeScope::AllTime).size(), 120u);
}

TEST_F(LocalLeaderboardsTest, ComeBackFromTheStoreAsTheyWere) {
  for (int32_t i = 0; i < 11; ++i) Win(1000 + i % 3);
  ZORDictionaryStorage store;
  boards->SaveMyData(store);
  EXPECT_EQ(store.GetInt("WeeklyLeaderboard_0_NumEntries", 0), 10);
  EXPECT_EQ(store.GetInt("AllTimeLeaderboard_0_0.Score", 0), 1002);
  const auto before = Scores(TimeScope::Month);

  // The cloud brings the same games again after a change of the time zone. No game may count twice.
  engine::Clock::zone("Asia/Tokyo");
  boards->MergeNewDataFromCloud(store, nullptr);
  EXPECT_EQ(Scores(TimeScope::Month), before);

  boards->ClearAllEntries();
  boards->MarkAllEntriesAsViewed();
  for (int i = 0; i < 2; ++i) boards->LoadMyData(store);
  EXPECT_EQ(Scores(TimeScope::Month), before);
  EXPECT_TRUE(boards->hasUnviewedEntries());

  boards->ClearAllEntries();
  store.SetInt("WeeklyLeaderboard_0_NumEntries", 2000000000);
  boards->LoadMyData(store);
  EXPECT_EQ(Scores(TimeScope::Week).size(), 10u) << "a wrong count ends with the games";
}

}  // namespace
}  // namespace ZOR
