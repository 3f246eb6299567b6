#include <gtest/gtest.h>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORRestoreSalt.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORObjectiveGoal.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderController.h"

namespace ZOR {
namespace {

using engine::DateTime;

// The whole game without a hub, two weeks after a player has come.
class WeeklyGame : public AlmostWonGame {
 public:
  explicit WeeklyGame(DateTime now)
      : AlmostWonGame(
            Type::Random, {.width = 720, .height = 1280}, [now] { engine::Clock::Hold(now); }, "scenes/test/Weekly") {}

  static engine::Ref<ZORWeeklyEventsManager> manager() { return ZORWeeklyEventsManager::instance(); }
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  void Settle() {
    Run(0.5);
    RunUntil([] { return !ui()->IsViewAnimating() && ui()->IsInputEnabled(); }, 15.0);
  }
  // The next level, by the shortest way: its deal lies on the table, one move before its end.
  void WinLevel() {
    manager()->DealNextEventGame();
    Deal(DEAL, Type::WeeklyEvent);
    ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);
    EXPECT_TRUE(RunUntil([] { return !ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
    Run(0.2);
    Win();
    Run(1.0);
    Tap(glm::vec2(engine::Screen::size()) * 0.2f);
    EXPECT_TRUE(RunUntil([] { return manager()->IsEventViewDisplayed(); }, 30.0));
    Settle();
  }
};

class WeeklyEventTest : public FreshGame {};

TEST_F(WeeklyEventTest, FromThePromptToTheFirstBadgeAndPastSunday) {
  { WeeklyGame game(DateTime(2025, 6, 3, 9)); }
  {
    WeeklyGame game(DateTime(2025, 6, 18, 9));
    ASSERT_FALSE(ZOREventsHubManager::instance());
    EXPECT_TRUE(game.manager()->ShouldShowPlayfieldButton());
    game.Run(0.5);
    game.SavePicture("weekly_button");
    EXPECT_TRUE(game.manager()->AttemptToShowStartupPrompt());
    game.Settle();
    game.SavePicture("weekly_prompt");
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.ui()->DismissAllViewsImmediately();
    for (int level = 1; level <= 3; level++) game.WinLevel();
    EXPECT_EQ(game.manager()->activeEvent()->GetEventProgress(), 3);
    EXPECT_EQ(game.manager()->GetNumRewardsEarned(), 1);
    game.SavePicture("weekly_map");
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.Tap("Home");
    game.Settle();
    game.manager()->ShowWeeklyEventsBadgeScreen();
    game.Settle();
    game.SavePicture("weekly_badges");
  }
  // The next week has begun. Who has flown east finds the same one.
  WeeklyGame game(DateTime(2025, 6, 22, 9));
  EXPECT_EQ(game.manager()->activeEvent()->GetEventProgress(), 0);
  EXPECT_EQ(game.manager()->GetNumRewardsEarned(), 1);
  EXPECT_TRUE(game.manager()->AttemptToShowEndEventPrompt());
  game.Settle();
  game.SavePicture("weekly_ended");
  EXPECT_EQ(ScreenGame::Flaws(), "");

  const ZORRestoreSalt support{"WeeklyEvents", 14};
  game.manager()->AttemptBadgeCollectionRestoreFromUrl("4", "guessed");
  EXPECT_EQ(game.manager()->GetNumRewardsEarned(), 1);
  game.manager()->AttemptBadgeCollectionRestoreFromUrl("4", support.CalcHash("4"));
  EXPECT_EQ(game.manager()->GetNumRewardsEarned(), 4);
}

// Its event is of the old year, and so is its badge.
TEST_F(WeeklyEventTest, ShowsANewBadgeInTheFirstDaysOfJanuary) {
  { WeeklyGame game(DateTime(2025, 12, 3, 9)); }
  WeeklyGame game(DateTime(2026, 1, 2, 9));
  game.manager()->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(1);
  game.manager()->ShowWeeklyEventsBadgeScreen();
  game.Settle();
  const auto page = engine::Scenes::FindComponent<ZOREventsRewardCollectionController>()->currentlyDisplayedElement();
  EXPECT_EQ(page->rewardScreenYearText->text(), "2025");
  EXPECT_FALSE(page->rewardScreenEmptyContainer->isActive());
  EXPECT_TRUE(page->rewardPageRightArrowButton->interactable());
}

}  // namespace
}  // namespace ZOR
