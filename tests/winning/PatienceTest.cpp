#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/results/ZORResultsController.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

engine::Ref<QuarrowUIManager> ui() {
  return QuarrowUIManager::gameInstance();
}
bool IsAsking() {
  return static_cast<bool>(ui()->GetTopDisplayedView().As<ZORMessageBoxController>());
}

// "seconds" is the longest time from the tap on the last card until the player can go on.
TEST(PatienceTest, AfterAWinThePlayerCanSoonGoOn) {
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
    const double start = engine::Clock::time();
    game.Win();
    if (isTapped) {
      EXPECT_TRUE(game.RunUntil([&] { return game.logic()->winningSequencesQueue->currWinningSequence() != nullptr; }));
      game.Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    }
    EXPECT_TRUE(game.RunUntil([&] { return ui()->IsResultsUIShowing() && !ui()->IsViewAnimating(); }, 30.0)) << win;
    EXPECT_LE(engine::Clock::time() - start, seconds) << win;
    game.Tap("Next");
    EXPECT_TRUE(game.RunUntil([&] { return game.logic()->IsGameInProgress(); }, 1.0)) << win;
  }
}

// After the last card, the player taps to go on, and may hit the notice of an event beside the cards. This tap must not
// open the events.
TEST(PatienceTest, NoEventOpensBetweenTheLastCardAndItsWin) {
  AlmostWonGame game;
  game.Tap(game.Card("6D")->object());
  for (int i = 0; i < 10; ++i) {
    ZOREventsHubManager::instance()->HandlePlayfieldButtonPressed();
    game.Run(0.2);
    EXPECT_FALSE(ui()->IsViewDisplayed());
  }
}

// After some wins the player is asked to try a daily challenge.
class QuestionOverResultsTest : public testing::Test {
 protected:
  QuestionOverResultsTest() {
    ZORDictionaryStorage wins;
    wins.SetInt("NumGamesEverWon", 20);
    game.logic()->stats()->LoadMyData(wins);
    game.Win();
  }

  AlmostWonGame game;
};

TEST_F(QuestionOverResultsTest, ComesBeforeTheResultsAreSeen) {
  ASSERT_TRUE(game.RunUntil([] { return ui()->IsResultsUIShowing(); }, 20.0));
  EXPECT_TRUE(IsAsking());
  const auto results = ui()->GetShowingUI<ZORResultsController>()->GetComponent<engine::CanvasGroup>();
  for (int i = 0; i < 60; ++i) {
    EXPECT_EQ(results->alpha(), 0.0f);
    game.Step();
  }
  game.Tap("Button1");
  game.Run(1.0);
  EXPECT_EQ(results->alpha(), 1.0f);
}

TEST_F(QuestionOverResultsTest, TheFiguresCountUpAfterTheAnswer) {
  ASSERT_TRUE(game.RunUntil(IsAsking, 20.0));
  const auto score = [] { return Game::Find("Score")->GetComponentInChildren<engine::Label>()->text(); };
  game.Run(3.0);
  const std::string counted = score();
  game.Tap("Button1");
  game.Run(0.3);
  EXPECT_EQ(score(), "0");
  game.Run(2.0);
  EXPECT_EQ(score(), counted);
}

TEST_F(QuestionOverResultsTest, IsNotAnsweredByAPressThatWasMeantForNext) {
  ASSERT_TRUE(game.RunUntil(IsAsking, 20.0));
  const glm::vec2 next = Game::PlaceOf(Game::Find("Next"));
  const double start = engine::Clock::time();
  while (engine::Clock::time() < start + 0.3) {
    game.Tap(next);
    game.PressKey(engine::Key::Return);
    game.PressKey(engine::Key::Escape);
  }
  game.Run(0.5);
  EXPECT_TRUE(IsAsking());
  game.Tap(next);
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->currDeal()->type() == ZORDealBaseType::Daily; }))
      << "the same place says yes later";
}

}  // namespace
}  // namespace ZOR
