#include <gtest/gtest.h>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/device/Reports.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "events/weekly/ZOREventBadgeWidget.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORRestoreSalt.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORObjectiveGoal.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "winning/ZORAnimationCollectionMenuController.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

using engine::DateTime;

// The whole game with weekly events in place of the events hub.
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
  // Deals the next level with cards that a single move wins, and wins.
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

class WeeklyEventTest : public FreshGame {
 protected:
  // New players get no event at first, so most tests install the game some days before.
  static void InstallOn(DateTime day) { WeeklyGame game(day); }
  static size_t Sent(const char* event) { return engine::Reports::Sent("TreasureData", event).size(); }
};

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
  // The next week has begun.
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
  const auto& weeks = game.manager()->eventArchiveCollection().GetEventArchives();
  EXPECT_TRUE(weeks.back()->rewardsStatus->IsNewlyEarned()) << "the player has yet to see it";
}

// The prompt opens the map, where the player may still turn back. So only the start of a level asks whether the winning
// streak may end.
TEST_F(WeeklyEventTest, TheGameAsksBeforeARowOfWinsEndsOnceAndOnTheMap) {
  InstallOn(DateTime(2025, 6, 3, 9));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  game.logic()->stats()->UpdateIntRecord(
      2, {QuarrowStatistics::GetStatKeyForGameMode(false, QuarrowStatistics::STAT_CURR_WIN_STREAK)});
  game.logic()->logicState().movesMade = 1;
  EXPECT_TRUE(game.manager()->AttemptToShowStartupPrompt());
  game.Settle();
  game.Tap("Play");
  game.Settle();
  EXPECT_FALSE(game.ui()->IsShowingUI<ZORMessageBoxController>());
  ASSERT_TRUE(game.manager()->IsEventViewDisplayed());
  game.Tap("Play");
  game.Settle();
  EXPECT_TRUE(game.ui()->IsShowingUI<ZORMessageBoxController>());
}

TEST_F(WeeklyEventTest, TheLastBadgeLeadsBackToTheMapAndFromThereToOtherDeals) {
  InstallOn(DateTime(2025, 6, 3, 9));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  const auto event = game.manager()->activeEvent();
  event->SetEventProgress(event->GetNumberOfLevelsInEvent() - 1);
  game.WinLevel();
  EXPECT_TRUE(event->IsEventCompleted());
  EXPECT_TRUE(game.RunUntil([&] { return game.ui()->IsShowingUI<ZOREventsRewardCollectionController>(); }, 10.0));
  game.Settle();
  game.PressKey(engine::Key::Escape);
  game.Settle();
  EXPECT_TRUE(game.manager()->IsEventViewDisplayed());
  game.Tap("Play");
  game.Settle();
  EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
  EXPECT_TRUE(game.ui()->IsViewDisplayed(game.ui()->playMenu));
}

TEST_F(WeeklyEventTest, AWeekThatEndsWhileItsMapIsOpenLeadsToThePlayMenu) {
  InstallOn(DateTime(2025, 6, 3, 9));
  WeeklyGame game(DateTime(2025, 6, 21, 23, 59));
  game.logic()->LoseGame(false);
  game.manager()->ShowWeeklyEventsPopup();
  game.Settle();
  ASSERT_TRUE(game.manager()->IsEventViewDisplayed());
  engine::Clock::Hold(DateTime(2025, 6, 22, 0, 0, 1));
  EXPECT_TRUE(game.RunUntil([&] { return game.ui()->IsViewDisplayed(game.ui()->playMenu); }, 10.0));
  game.Settle();
  EXPECT_TRUE(engine::Scenes::FindComponent<ZOREventBadgeWidget>(engine::Among::Active));
}

TEST_F(WeeklyEventTest, TheMapMakesWayForCelebrationsOnTheTable) {
  InstallOn(DateTime(2025, 6, 3, 9));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  for (const auto& each : game.logic()->winningAnimations->winningAnimationPacks().front().winningAnimations) {
    game.logic()->winningAnimations->HandleWinningAnimationPlayed(each->animationName());
  }
  game.manager()->ShowWeeklyEventsPopup();
  game.Settle();
  const auto map = game.manager()->sagaMapScreen().As<engine::Component>();
  ASSERT_TRUE(map);
  const auto menu =
      game.ui()->ShowAnimationCollectionMenu(ZORStringBackedAsset("Resources/screens/winning/Collection"));
  game.Settle();
  game.Tap("Collected");
  game.Run(1.5);
  EXPECT_TRUE(menu->previewAnimationRunning());
  EXPECT_FALSE(map->object()->isActiveInTree());
  game.SavePicture("weekly_preview");
  game.Tap({360, 200});
  game.Run(0.5);
  game.Tap("Done");
  game.Settle();
  EXPECT_TRUE(map->object()->isActiveInTree());
  game.SavePicture("weekly_after_preview");
}

TEST_F(WeeklyEventTest, ReadsAndWritesTheSavedGamesOfOtherEditions) {
  InstallOn(DateTime(2025, 6, 1));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  const auto manager = game.manager();
  ZORDictionaryStorage old;
  const auto addWeek = [&old](const char* prefix, int32_t week, DateTime start, int32_t badge, int32_t deals,
                              int32_t type) {
    const auto key = [&](const char* name) { return std::string(prefix) + name; };
    old.SetInt(key("Id"), week);
    old.SetDateTime(key("StartDate"), start);
    old.SetDateTime(key("EndDate"), start.AddDays(7).AddSeconds(-1));
    old.SetInt(key("BadgeEarned"), badge);
    old.SetInt(key("DealsCompleted"), deals);
    old.SetInt(key("EventType"), type);
  };
  addWeek("0", 20, DateTime(2024, 5, 26), 3, 30, 1);
  addWeek("1", 22, DateTime(2025, 6, 8), 2, 8, 2);
  addWeek("2", 23, DateTime(2025, 6, 15), 1, 4, 2);
  old.SetInt("ZORWeeklyEventsArchiveNumWeekArchives", 3);
  old.SetLong("WeeklyEventRefresh", DateTime(2025, 6, 24, 9, 30).ticks());  // saved when weeks began on another day
  old.SetInt("WeeklyEventDealsCompleted", 4);
  old.SetInt("DealsInCurrentlyWeeklyEvent", 12);
  old.SetString("EventBadgeLevels", "4,8,12");
  old.SetInt("saga_map_blocker_level_distance", 4);
  old.SetInt("BlockerTimerState", 1);
  old.SetBool("HasShownEndEventPopupForCurrWeeklyEvent", true);  // despite its name: the popup is still to be shown
  manager->LoadMyData(old);

  const auto event = manager->activeEvent();
  ASSERT_TRUE(event);
  EXPECT_EQ(event->GetEventEndTime(), DateTime(2025, 6, 22, 0, 30));
  EXPECT_EQ(event->GetEventProgress(), 4);
  EXPECT_EQ(event->GetNumberOfLevelsInEvent(), 12);
  EXPECT_EQ(event->blockerDefinition().blockerLevel(), 5);
  EXPECT_TRUE(event->rewardsStatus()->IsNewlyEarned());
  EXPECT_EQ(manager->GetNumRewardsEarned(), 3);
  EXPECT_EQ(manager->GetNumDealsCompleted(), 42);
  EXPECT_EQ(manager->eventArchiveCollection().GetTotalNumCompletedEvents(), 1) << "three badges were all";
  EXPECT_TRUE(manager->CanShowEventExpiredPrompt());

  ZORDictionaryStorage written;
  manager->SaveMyData(written);
  for (const char* key : {"0Id", "0BadgeEarned", "0EventType", "1DealsCompleted", "2Id", "2BadgeEarned",
                          "WeeklyEventDealsCompleted", "DealsInCurrentlyWeeklyEvent", "BlockerTimerState"}) {
    EXPECT_EQ(written.GetInt(key, -7), old.GetInt(key, -1)) << key;
  }
  EXPECT_EQ(written.GetString("EventBadgeLevels", ""), "4,8,12");
  EXPECT_EQ(written.GetDateTime("0StartDate", {}), DateTime(2024, 5, 26));
  EXPECT_TRUE(written.GetBool("0EventCompleted", false));
  EXPECT_TRUE(written.GetBool("HasShownEndEventPopupForCurrWeeklyEvent", false));
}

TEST_F(WeeklyEventTest, NewPlayersGetNoPromptsUntilTheyOpenTheEvent) {
  WeeklyGame game(DateTime(2025, 6, 17, 9));
  game.ui()->DismissAllViewsImmediately();
  const auto manager = game.manager();
  const auto prompts = [&] {
    return std::pair(manager->CanShowNewEventPrompt(), manager->CanShowEventEndingSoonPrompt());
  };
  EXPECT_EQ(prompts(), std::pair(false, false));
  manager->ShowWeeklyEventsPopup();
  game.Settle();
  EXPECT_TRUE(manager->IsEventViewDisplayed());
  EXPECT_EQ(prompts(), std::pair(false, true)) << "who has found it may miss it";
  game.Tap("Home");
  game.Settle();
  engine::Clock::Hold(DateTime(2025, 6, 24, 9, 1));
  game.Run(1.5);
  EXPECT_EQ(prompts(), std::pair(true, true));
}

TEST_F(WeeklyEventTest, ThePlayersFirstWeekBeginsWithTutorialLevels) {
  InstallOn(DateTime(2025, 6, 1));
  const auto deals = [](WeeklyGame& game) {
    std::vector<int32_t> numbers;
    for (int32_t level = 0; level < 6; level++) {
      numbers.push_back(game.manager()->GetCurrentDealNumber());
      game.manager()->OnEventGameDealt();
      game.manager()->activeEvent()->IncrementEventProgress();
      game.manager()->currentDealObjective()->backingGoal()->currentGoalState(ZORGoal::GoalState::Awarded);
      game.manager()->AssignNextDealObjective();
    }
    return numbers;
  };
  const std::vector<int32_t> tutorial = {5493, 3972, 5798, 387, 2515};
  {
    WeeklyGame game(DateTime(2025, 6, 18, 9));
    const auto first = deals(game);
    EXPECT_EQ(std::vector(first.begin(), first.begin() + 5), tutorial);
  }
  WeeklyGame game(DateTime(2025, 6, 25, 9));
  EXPECT_NE(deals(game)[0], tutorial[0]) << "only the first week";
}

TEST_F(WeeklyEventTest, AnOpenPromptFollowsTheWeek) {
  InstallOn(DateTime(2025, 6, 1));
  WeeklyGame game(DateTime(2025, 6, 21, 23, 59));
  game.ui()->DismissAllViewsImmediately();
  const std::string before = game.manager()->activeEvent()->eventDefinition()->GetEventName().Get();
  EXPECT_TRUE(game.manager()->AttemptToShowStartupPrompt());
  game.Settle();
  engine::Clock::Hold(DateTime(2025, 6, 22, 0, 1));
  game.Run(1.5);
  const std::string after = game.manager()->activeEvent()->eventDefinition()->GetEventName().Get();
  ASSERT_NE(after, before);
  EXPECT_NE(game.Find("Title")->GetComponent<engine::Label>()->text().find(after), std::string::npos);
  game.SavePicture("weekly_next_prompt");
  game.Tap("Play");
  game.Settle();
  EXPECT_TRUE(game.manager()->IsEventViewDisplayed());
}

TEST_F(WeeklyEventTest, ReportsWhatPlayersDoOnItsMap) {
  InstallOn(DateTime(2025, 6, 1));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  game.ui()->DismissAllViewsImmediately();
  const auto manager = game.manager();
  const auto event = manager->activeEvent();
  event->SetEventProgress(5);  // one level before the barrier
  event->UpdateBlockerLevel();
  event->blockerDefinition().SetBlockerState(ZORSagaMapBlockerState::InProgress);
  event->blockerDefinition().SetBlockerUnblockTime(DateTime(2025, 6, 19));
  event->UpdateBlockerLevel();
  game.Tap(game.ui()
               ->weeklyEventsPlayfieldButton.As<ZOREventsPlayfieldButtonController>()
               ->currentlyDisplayedElement()
               ->buttonRoot->object());
  game.Settle();
  EXPECT_EQ(Sent("ObjectiveEventButtonInGameClick"), 1u);
  EXPECT_EQ(Sent("ObjectiveEventMapShown"), 1u);
  game.SavePicture("weekly_barrier");
  game.Tap("Home");
  game.Settle();
  EXPECT_EQ(Sent("ObjectiveEventMapClickMenu"), 1u);
  manager->ShowWeeklyEventsPopup();
  game.Settle();
  game.Tap("Play");
  EXPECT_EQ(Sent("ClickedUnlockEventsButton"), 1u);
  EXPECT_EQ(Sent("ObjectiveEventMapClickPlay"), 0u);
}

// The other device has already won the level that is in play here.
TEST_F(WeeklyEventTest, ExplainsWhyADealEndsWhenAnotherDeviceIsFurther) {
  InstallOn(DateTime(2025, 6, 1));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  const auto manager = game.manager();
  game.ui()->DismissAllViewsImmediately();
  for (const int32_t level : {4, manager->activeEvent()->GetNumberOfLevelsInEvent()}) {
    const int32_t here = level - 2;
    manager->activeEvent()->SetEventProgress(level);
    ZORDictionaryStorage cloud;
    manager->SaveMyData(cloud);
    manager->activeEvent()->SetEventProgress(here);
    manager->AssignNextDealObjective();
    manager->DealNextEventGame();
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->IsGameInProgress(); }));
    game.Run(1.0);
    ZORTypedEventParameters data;
    manager->PopulatePlayerData(data);
    EXPECT_EQ(data["parameter_deal_objective_type"].AsText().rfind("Win", 0), 0u) << "a name, no path";
    manager->MergeNewDataFromCloud(cloud, nullptr);
    game.Settle();
    EXPECT_FALSE(game.logic()->IsGameInProgress());
    game.SavePicture("weekly_merged_" + std::to_string(level));
    game.Tap("Button1");
    game.Settle();
    EXPECT_TRUE(manager->IsEventViewDisplayed());
    game.Tap("Home");
    game.Settle();
    game.ui()->DismissAllViewsImmediately();
  }
}

// On the other device, the week has more levels and the current one has an easier deal.
TEST_F(WeeklyEventTest, TakesOverTheLevelsAndTheObjectiveOfADeviceThatIsFurther) {
  InstallOn(DateTime(2025, 6, 1));
  WeeklyGame game(DateTime(2025, 6, 18, 9));
  const auto manager = game.manager();
  game.ui()->DismissAllViewsImmediately();
  manager->activeEvent()->SetEventProgress(3);
  ZORDictionaryStorage cloud;
  manager->SaveMyData(cloud);
  cloud.SetInt("DealsInCurrentlyWeeklyEvent", 14);
  cloud.SetInt("WeeklyEventDealsCompleted", 11);
  cloud.SetInt("ZORWeeklyEventsManager.CurrentDealObjective.DealNumber", 4242);
  manager->MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(manager->activeEvent()->GetNumberOfLevelsInEvent(), 14);
  EXPECT_EQ(manager->activeEvent()->GetEventProgress(), 11);
  EXPECT_EQ(manager->GetCurrentDealNumber(), 4242);
}

TEST_F(WeeklyEventTest, AfterAWeekThatWasPlayedOnlyItsEndIsAnnounced) {
  InstallOn(DateTime(2025, 6, 1));
  {
    WeeklyGame game(DateTime(2025, 6, 18, 9));
    game.WinLevel();
  }
  WeeklyGame game(DateTime(2025, 6, 24, 9));
  game.ui()->DismissAllViewsImmediately();
  EXPECT_FALSE(game.manager()->CanShowNewEventPrompt());
  ASSERT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_TRUE(game.manager()->AttemptToShowEndEventPrompt());
  game.Settle();
  game.Tap("NotNow");
  game.Settle();
  EXPECT_FALSE(game.ui()->IsViewDisplayed()) << "back at the deal in play";
}

// The event began in the old year, so its badge belongs to that year.
TEST_F(WeeklyEventTest, ShowsANewBadgeInTheFirstDaysOfJanuary) {
  { WeeklyGame game(DateTime(2025, 12, 3, 9)); }
  WeeklyGame game(DateTime(2026, 1, 2, 9));
  for (int level = 1; level <= 3; level++) game.WinLevel();
  game.manager()->ShowWeeklyEventsBadgeScreen();
  game.Settle();
  const auto page = engine::Scenes::FindComponent<ZOREventsRewardCollectionController>()->currentlyDisplayedElement();
  EXPECT_EQ(page->rewardScreenYearText->text(), "2025");
  EXPECT_FALSE(page->rewardScreenEmptyContainer->isActive());
  EXPECT_TRUE(page->rewardPageRightArrowButton->interactable());
}

}  // namespace
}  // namespace ZOR
