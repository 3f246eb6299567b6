#include <csignal>
#include <cstdlib>

#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORStorageManager.h"
#include "gamelogic/ZORGameLogicState.h"
#include "harness/KilledGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

constexpr const char* MOMENT_VARIABLE = "MILLISECONDS_UNTIL_THE_GAME_IS_KILLED";

// Two moves win this deal.
constexpr const char* kDeal = "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D -- 5D 6D";

class AutosaveTest : public KilledGame {
 protected:
  void PlayUntilKilled(std::initializer_list<const char*> cards) {
    const char* moment = std::getenv(MOMENT_VARIABLE);
    if (!moment) GTEST_SKIP() << "Another test runs this one in a process of its own.";
    AlmostWonGame game;
    game.Deal(kDeal, ZORDealBaseType::Random);
    game.logic()->UpdateTutorialDealToExitTutorial();
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    for (const char* card : cards) {
      game.Tap(game.Card(card)->object());
      game.Step();
    }
    game.Run(std::atoi(moment) / 1000.0);
    // The test's clock runs faster than the disk, so the test waits until the move is written. A win is written at
    // once.
    if (!ZORGameLogic::instance()->IsWaitingOnAnimationForGameWon()) ZORStorageManager::instance()->AwaitWriting();
    std::raise(SIGKILL);
  }
};

TEST_F(AutosaveTest, MovesACardAndIsKilled) {
  PlayUntilKilled({"5D"});
}

TEST_F(AutosaveTest, WinsAndIsKilled) {
  PlayUntilKilled({"5D", "6D"});
}

TEST_F(AutosaveTest, AMoveIsKeptAfterAQuietSecond) {
  TakeOverFrom("--gtest_filter=AutosaveTest.MovesACardAndIsKilled", MOMENT_VARIABLE, 1'100);
  Game game("scenes/Main");
  ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  const auto logic = QuarrowGameManager::AsGM()->gameLogic;
  EXPECT_EQ(logic->logicState().movesMade, 1);
  EXPECT_FALSE(logic->GetTableau(3, 4)->IsEmpty());
  logic->PerformUndo();
  game.Run(1.0);
  EXPECT_TRUE(logic->GetTableau(3, 4)->IsEmpty());
}

// The game is killed while the last card flies, or just before the win is celebrated.
TEST_F(AutosaveTest, AWinCountsOnceWheneverTheGameIsKilled) {
  for (const int moment : {0, 700}) {
    TakeOverFrom("--gtest_filter=AutosaveTest.WinsAndIsKilled", MOMENT_VARIABLE, moment);
    Game game("scenes/Main");
    ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    game.Run(3.0);
    const auto logic = QuarrowGameManager::AsGM()->gameLogic;
    EXPECT_FALSE(logic->IsGameInProgress()) << moment;
    EXPECT_EQ(logic->stats()->GetNumGamesEverWon(), 1) << moment;
  }
}

TEST_F(AutosaveTest, AWinBeforeTheKillCountsForItsOwnDay) {
  TakeOverFrom("--gtest_filter=AutosaveTest.WinsAndIsKilled", MOMENT_VARIABLE, 700);
  const engine::DateTime morning(2025, 6, 5, 8);
  Game game("scenes/Main", {}, [&] { engine::Clock::Hold(morning); });
  ASSERT_TRUE(game.RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  const auto statistics = QuarrowGameManager::AsGM()->gameLogic->stats();
  ASSERT_TRUE(game.RunUntil([&] { return statistics->GetNumGamesEverWon() == 1; }));
  EXPECT_FALSE(ZORDailyStreakManager::instance()->IsActivityLogged(morning));
}

TEST_F(AutosaveTest, AWinBeforeTheKillIsCelebratedOnceTheTableIsSeen) {
  TakeOverFrom("--gtest_filter=AutosaveTest.WinsAndIsKilled", MOMENT_VARIABLE, 0);
  Game game("scenes/Start");
  const auto isCelebrated = [] {
    const auto app = QuarrowGameManager::AsGM();
    return app && app->gameLogic && app->gameLogic->IsDoingWinningSequence();
  };
  EXPECT_TRUE(game.RunUntil(isCelebrated));
  game.Run(1.0);
  EXPECT_TRUE(isCelebrated());
  EXPECT_FALSE(QuarrowUIManager::gameInstance()->WillAnyViewBeShowing());
}

}  // namespace
}  // namespace ZOR
