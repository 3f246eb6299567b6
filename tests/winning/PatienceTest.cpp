#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/device/Notifications.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/ZORDailyGoalsNotificationPrompt.h"
#include "goals/ZORGoalsManager.h"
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

// A bubble beside the cards may still be there, under the finger that wants to go on.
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
    game.WinToResults();
  }

  AlmostWonGame game;
};

TEST_F(QuestionOverResultsTest, WaitsUntilTheFiguresStand) {
  const auto figures = [] {
    std::string all;
    const auto results = ui()->GetShowingUI<ZORResultsController>();
    for (const auto& label : results->GetComponents<engine::Label>(engine::Scope::Children)) all += label->text() + "|";
    return all;
  };
  ASSERT_TRUE(game.RunUntil(IsAsking));
  const std::string shown = figures();
  game.Run(2.0);
  EXPECT_EQ(figures(), shown);
}

TEST_F(QuestionOverResultsTest, IsNotAnsweredByAPressThatWasMeantForNext) {
  const glm::vec2 next = Game::PlaceOf(Game::Find("Next"));
  ASSERT_TRUE(game.RunUntil(IsAsking));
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

// After the tenth win the phone has a question of its own, and the streak has one.
TEST(PatienceTest, NobodyIsAskedTwiceAboutReminders) {
  AlmostWonGame game;
  engine::Notifications::permission(engine::NotificationPermission::NotRequested);
  ZORDictionaryStorage wins, days, nothing;
  wins.SetInt("NumGamesEverWon", 9);
  game.logic()->stats()->LoadMyData(wins);
  const engine::DateTime today = ZORDateTime::Now();
  days.SetString("dailyWinStreakWeekData",
                 today.AddDays(-2).ToText("yyyyMMdd") + "," + today.AddDays(-1).ToText("yyyyMMdd"));
  const auto streak = ZORDailyStreakManager::instance();
  streak->LoadMyData(days);
  streak->SetLastSeenWinAnimationsDay(today);
  // Only a new player has a day without questions.
  ZORGoalsManager::instance()->notificationPrompt()->LoadMyData(nothing);
  game.WinToResults();
  ASSERT_TRUE(game.RunUntil([] { return !ui()->GetTopDisplayedView().As<ZORResultsController>(); }, 3.0));
  game.Run(1.0);
  game.SavePicture("asked after the tenth win");
  game.Tap("Button1");
  game.Run(3.0);
  EXPECT_TRUE(ui()->GetTopDisplayedView().As<ZORResultsController>());
}

// It can't wait for another win, since only the tenth asks.
TEST(PatienceTest, WhoGoesOnAtOnceIsAskedAboutRemindersBefore) {
  AlmostWonGame game;
  engine::Notifications::permission(engine::NotificationPermission::NotRequested);
  ZORDictionaryStorage wins, nothing;
  wins.SetInt("NumGamesEverWon", 9);
  game.logic()->stats()->LoadMyData(wins);
  ZORGoalsManager::instance()->notificationPrompt()->LoadMyData(nothing);  // no new player
  game.WinToResults();
  game.Tap("Next");
  game.Run(1.0);
  game.SavePicture("asked on the way to the next deal");
  ASSERT_TRUE(IsAsking());
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  game.Tap("Button1");
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->IsGameInProgress(); }));
  game.Run(4.0);
  EXPECT_FALSE(ui()->IsViewDisplayed());
}

}  // namespace
}  // namespace ZOR
