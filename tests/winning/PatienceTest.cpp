#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

// From the touch of the last card until the player can go on.
TEST(PatienceTest, AWinSoonLeadsOn) {
  struct {
    const char* win;
    bool isFirstToday;
    bool isTapped;
    double seconds;
  } constexpr CASES[] = {
      {"ordinary", false, false, 7.0}, {"first of a day", true, false, 11.0}, {"tapped", false, true, 2.0}};
  for (const auto& [win, isFirstToday, isTapped, seconds] : CASES) {
    AlmostWonGame game;
    if (isFirstToday) ZORDailyStreakManager::instance()->ResetPlayerAccountData();
    const auto ui = QuarrowUIManager::gameInstance();
    const double start = engine::Clock::time();
    game.Win();
    if (isTapped) {
      EXPECT_TRUE(game.RunUntil([&] { return game.logic()->winningSequencesQueue->currWinningSequence() != nullptr; }));
      game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    }
    EXPECT_TRUE(game.RunUntil([&] { return ui->IsResultsUIShowing() && !ui->IsViewAnimating(); }, 30.0)) << win;
    EXPECT_LE(engine::Clock::time() - start, seconds) << win;
    game.Tap("Next");
    EXPECT_TRUE(game.RunUntil([&] { return game.logic()->IsGameInProgress(); }, 1.0)) << win;
  }
}

}  // namespace
}  // namespace ZOR
