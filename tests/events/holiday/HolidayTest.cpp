#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/ui/Button.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/holiday/HolidayGame.h"
#include "events/holiday/ZORHolidayEventDefinition.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "goals/screens/ZORGoalView.h"
#include "goals/screens/ZORGoalsController.h"
#include "goals/screens/ZORGoalsElements.h"
#include "harness/Memory.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowStatistics.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

class HolidayTest : public MapEventTest {};

TEST_F(HolidayTest, LeadsFromLevelToLevelAndGoesOnAfterARestart) {
  {
    HolidayGame game;
    EXPECT_EQ(game.event().eventDefinitionId(), 20261220) << "a feast takes the place of its week";
    game.manager().HandleEventSelected();
    EXPECT_EQ(game.logic()->currDealBase()->type(), ZORDealBaseType::HolidayEvent) << "the first level needs no map";
    game.Run(2.0);
    game.SavePicture("holiday objective comes in");
    game.Triumph();
    game.SavePicture("holiday objective achieved");
    game.LeaveTable();
    game.Settle();
    EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
    ASSERT_TRUE(game.map());
    game.SavePicture("holiday second level");
  }
  HolidayGame game;
  EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
  EXPECT_EQ(game.event().challengeLevels().size(), 4u);
  game.manager().HandleEventSelected();
  game.Settle();
  EXPECT_TRUE(game.map()) << "who has begun comes to the map";
}

// Each week's list begins with five easy objectives. Only a player's first holiday uses them.
TEST_F(HolidayTest, OnlyThePlayersFirstHolidayBeginsWithEasyObjectives) {
  const auto calendar = engine::Assets::Load<ZOREventObjectiveScheduledCollection>("events/holiday/Objectives");
  const auto isAt = [&](HolidayGame& game, int32_t place) {
    const auto sunday = game.event().GetEventStartTime().date();
    return game.objective().dealNumber() == calendar->GetObjectiveOfWeek(sunday, 2022, place)->dealNumber();
  };
  {
    HolidayGame game;
    game.PlayLevel(1);
    EXPECT_TRUE(isAt(game, 0));
    game.WinLevel();
    EXPECT_TRUE(game.manager().IsTutorialActive());
    game.PlayLevel(5);
    EXPECT_TRUE(isAt(game, 4));
    game.WinLevel();
    EXPECT_FALSE(game.manager().IsTutorialActive());
    game.PlayLevel(6);
    EXPECT_TRUE(isAt(game, 10));
  }
  Restart();
  HolidayGame game({}, MONDAY_BEFORE_CHRISTMAS.AddDays(7));
  game.PlayLevel(1);
  EXPECT_TRUE(isAt(game, 5));
}

TEST_F(HolidayTest, UncoversPicturesAndAnnouncesChallenges) {
  HolidayGame game;
  game.PlayLevel(5);
  game.WinLevel();
  game.SavePicture("holiday picture");
  game.PlayLevel(9);
  EXPECT_EQ(game.manager().GetHeaderTypeForCurrentObjective(), ZORHolidayEventsManager::HeaderType{0});
  game.WinLevel();
  game.SavePicture("holiday before challenge");
  game.Tap("Play");
  game.Run(2.5);
  EXPECT_TRUE(game.manager().IsPlayingChallengeLevel());
  EXPECT_TRUE(game.RunUntil([&] { return !game.ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
  game.SavePicture("holiday challenge");
  EXPECT_EQ(game.manager().GetHeaderTypeForCurrentObjective(), ZORHolidayEventsManager::HeaderType{1});
}

// After the first miss, the player gets the same deal again. After the second miss, the player gets an easier one.
TEST_F(HolidayTest, OffersAnEasierDealAfterAnObjectiveWasMissedTwice) {
  HolidayGame game;
  const auto miss = [&] {
    game.MissObjective();
    EXPECT_EQ(game.event().highestUnlockedLevel(), 10);
    EXPECT_FALSE(game.map());
    EXPECT_TRUE(engine::Scenes::FindComponent<ZORMessageBoxController>());
  };
  game.PlayLevel(10);
  miss();
  game.SavePicture("holiday missed");
  game.Tap("Button1");
  game.Run(0.7);
  game.SavePicture("holiday dealt again");
  game.Run(2.3);
  EXPECT_EQ(game.objective().objectiveInfo(), ZORHolidayEventDealObjective::Challenge);
  miss();
  game.SavePicture("holiday missed twice");
  const int32_t before = game.objective().dealNumber();
  game.Tap("Button1");
  game.Run(3.0);
  EXPECT_NE(game.objective().dealNumber(), before);
  EXPECT_EQ(game.objective().objectiveInfo(),
            ZORHolidayEventDealObjective::Challenge | ZORHolidayEventDealObjective::Eased);
}

TEST_F(HolidayTest, OpensABarrierAsAGift) {
  HolidayGame game;
  game.PlayLevel(12);
  game.WinLevel();
  ASSERT_TRUE(game.map());
  game.SavePicture("holiday barrier");
  game.Tap("Play");
  game.Run(1.0);
  game.SavePicture("holiday barrier offer");
  const auto isPlaying = [&] { return game.manager().IsPlayingObjectiveDeal() && game.logic()->IsGameInProgress(); };
  ASSERT_TRUE(game.WaitUntil(isPlaying));
  game.WinLevel();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 14);
}

TEST_F(HolidayTest, ABarrierAsksBeforeARowOfWinsEnds) {
  HolidayGame game;
  game.PlayLevel(12);
  game.WinLevel();
  const auto logic = game.logic();
  logic->UpdateTutorialDealToExitTutorial();
  game.ui()->DismissAllSagaMaps();
  logic->DealNewRandomGame();
  game.Run(3.0);
  const auto inPlay = logic->currDeal();
  logic->logicState().movesMade = 1;
  const std::string row = QuarrowStatistics::GetStatKeyForGameMode(false, QuarrowStatistics::STAT_CURR_WIN_STREAK);
  logic->stats()->GetSingleIntRecord(row)->SetValue(2);
  game.manager().HandleEventSelected();
  game.Settle();
  game.Tap("Level 13");
  game.Run(1.0);
  game.SavePicture("holiday barrier offer");
  EXPECT_FALSE(game.Find("Button2"));
  game.Tap("Play");
  game.Run(1.0);
  game.SavePicture("holiday barrier, and a row of wins");
  game.Tap("Button1");
  game.Run(5.0);
  EXPECT_EQ(logic->currDeal(), inPlay);
  EXPECT_TRUE(logic->IsGameInProgress());
}

TEST_F(HolidayTest, EndsWithItsLastBadgeInTheCollection) {
  HolidayGame game;
  game.PlayLevel(40);
  game.WinLevel();
  EXPECT_TRUE(game.event().IsEventCompleted());
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 5);
  EXPECT_FALSE(game.map());
  game.SavePicture("holiday completed");
}

// Wherever the player is when a holiday ends, the next holiday begins with its first level.
TEST_F(HolidayTest, TheNextHolidayFollowsWhereverThePlayerIs) {
  struct Place {
    const char* name;
    engine::DateTime day;
    int32_t next;
    void (*go)(HolidayGame&);
  };
  const Place places[] = {
      {"in a deal", MONDAY_BEFORE_CHRISTMAS, 20261227, [](HolidayGame& game) { game.Run(2.0); }},
      {"on the map", MONDAY_BEFORE_CHRISTMAS.AddDays(7), 1,
       [](HolidayGame& game) { game.manager().ShowSagaMap(false); }},
      {"in a victory", MONDAY_BEFORE_CHRISTMAS, 20261227, [](HolidayGame& game) { game.Run(2.0), game.Triumph(); }},
      {"after a missed objective", MONDAY_BEFORE_CHRISTMAS, 20261227,
       [](HolidayGame& game) { game.Run(2.0), game.MissObjective(); }}};
  for (const Place& place : places) {
    SCOPED_TRACE(place.name);
    BeginAnew();
    HolidayGame game({}, place.day);
    game.PlayLevel(6);
    place.go(game);
    engine::Clock::Hold(game.event().GetEventEndTime().AddSeconds(5).ToUniversalTime());
    game.Run(2.0);
    if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
    game.Settle();
    EXPECT_EQ(game.event().eventDefinitionId(), place.next);
    EXPECT_FALSE(game.map());
    ASSERT_TRUE(engine::Scenes::FindComponent<ZOREventsPromptController>()) << "the player hears of it";
    EXPECT_TRUE(game.ui()->toolBar->IsToolbarShowing());
    game.SavePicture(std::string("holiday ended ") + place.name);
    EXPECT_FALSE(game.manager().AttemptToShowEventExpiredPrompt()) << "once is enough";
    game.Tap("Play");
    game.Run(4.0);
    EXPECT_TRUE(game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress());
    EXPECT_EQ(game.event().highestUnlockedLevel(), 1);
  }
}

// An update may change the number of levels. Players who have begun the event keep the old number.
TEST_F(HolidayTest, KeepsItsLevelsOnceThePlayerHasBegun) {
  HolidayGame game;
  for (const bool hasBegun : {false, true}) {
    if (hasBegun) game.event().MarkEventAttempted();
    ZORDictionaryStorage store;
    game.manager().SaveMyData(store);
    store.SetInt("HolidayEventsActive_0NumberOfNodes", 50);
    store.SetString("HolidayEventsActive_0BadgeLevels", "4,x,50");
    game.manager().LoadMyData(store);
    EXPECT_EQ(game.event().GetNumberOfLevelsInEvent(), hasBegun ? 50 : 40);
    EXPECT_EQ(game.event().badgeLevels().size(), hasBegun ? 2u : 5u);
  }
}

// Only players who have begun the event are reminded.
TEST_F(HolidayTest, RemindsPlayersOfItsLastDay) {
  HolidayGame game({}, engine::DateTime(2026, 12, 27, 7));
  game.event().MarkEventStartedPopupSeen();
  EXPECT_FALSE(game.manager().AttemptToShowStartupPrompt());
  game.event().MarkEventAttempted();
  EXPECT_TRUE(game.manager().AttemptToShowStartupPrompt());
  game.Run(1.0);
  game.SavePicture("holiday ending soon");
}

// Checks a deal with a time limit, and the map.
TEST_F(HolidayTest, AnIdleFrameAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  HolidayGame game;
  // The text of a clock changes once a second, so at least one of three frames is idle.
  const auto allocations = [&game] {
    size_t least = 1'000;
    for (int i = 0; i < 3; i++) {
      game.Run(0.3);
      least = std::min(least, AllocationsOf([&game] { game.Step(); }));
    }
    return least;
  };
  game.PlayLevel(4);
  EXPECT_EQ(game.objective().goalId(), 103);
  game.Run(1.0);
  EXPECT_TRUE(game.RunUntil([&] { return !game.ui()->inGameHeader->IsObjectiveHeaderAnimationPlaying(); }));
  game.Run(5.0);
  EXPECT_EQ(allocations(), 0u);
  game.manager().ShowSagaMap(false);
  game.Run(8.0);
  EXPECT_EQ(allocations(), 0u);
}

// The player gets neither a second holiday nor more time for the first one.
TEST_F(HolidayTest, SettingTheClockBackBringsNothing) {
  { HolidayGame game; }
  HolidayGame game({}, MONDAY_BEFORE_CHRISTMAS.AddDays(-7));
  EXPECT_EQ(game.event().eventDefinitionId(), 20261220);
  EXPECT_FALSE(game.event().IsEventInProgress());
  game.manager().HandleEventSelected();
  game.Run(1.0);
  EXPECT_NE(game.logic()->currDealBase()->type(), ZORDealBaseType::HolidayEvent);
}

// The player has switched off most animations, and turns the device while the badge shows.
TEST_F(HolidayTest, TheMapOpensAfterABadgeWithFewerAnimations) {
  HolidayGame game;
  ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled = true;
  game.PlayLevel(3);
  game.Triumph();
  game.LeaveTable();
  game.Run(1.2);
  game.SavePicture("holiday badge reduced");
  game.Resize({1920, 1080});
  game.Settle();
  ASSERT_TRUE(game.map());
  game.SavePicture("holiday badge turned");
  EXPECT_EQ(game.event().highestUnlockedLevel(), 4);
  game.PressKey(engine::Key::Escape);
  game.Run(2.0);
  EXPECT_FALSE(game.map());
}

// Progress of another device arrives while a level is being dealt here.
TEST_F(HolidayTest, GoesOnAtTheLevelThatAnotherDeviceHasReached) {
  HolidayGame game;
  ZORDictionaryStorage cloud;
  game.event().SetEventProgress(9);
  game.manager().SaveFreeToOrvaneCloudData(cloud);
  game.PlayLevel(2);
  game.Run(0.5);  // the cards are still being dealt
  game.manager().MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(game.event().highestUnlockedLevel(), 10);
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  EXPECT_TRUE(game.objective().IsChallenge()) << "of the tenth level";
  game.Settle();
  EXPECT_TRUE(game.map()) << "where the player sees it";
  game.SavePicture("holiday merged");

  game.event().SetEventProgress(12);
  game.manager().MergeNewDataFromCloud(cloud, nullptr);
  EXPECT_EQ(game.event().highestUnlockedLevel(), 13) << "what is further here stays";
}

// Earlier versions of the game may have had weekly events in place of holidays.
TEST_F(HolidayTest, TakesOverWhatWasWonInWeeklyEvents) {
  HolidayGame game;
  const auto weekly = engine::Instantiate(engine::Assets::LoadTemplate("events/weekly/Manager"))
                          ->GetComponent<ZORWeeklyEventsManager>();
  weekly->ZORSagaMapEventManagerBase::DoFirstUpdate();
  weekly->activeEvent()->SetEventProgress(4);
  weekly->activeEvent()->rewardsStatus()->SetCurrentRewardStatusValue(1);
  const auto lastWeek = engine::Make<ZOREventArchive>(*weekly->activeEvent());
  const auto badges = engine::Make<ZORWeeklyEventRewardsStatus>();
  badges->eventType = ZORWeeklyEventType::TRAVEL;
  badges->SetCurrentRewardStatusValue(3);
  lastWeek->rewardsStatus = badges;
  lastWeek->startTime = lastWeek->startTime.AddDays(-7);
  lastWeek->endTime = lastWeek->endTime.AddDays(-7);
  lastWeek->eventCompleted = true;
  weekly->eventArchiveCollection().AddOrUpdateEventArchive(lastWeek);

  game.manager().DoFirstUpdate();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 5);
  EXPECT_EQ(game.manager().GetNumRewardsEarned(), 2);
  ASSERT_EQ(game.manager().eventArchiveCollection().GetEventArchives().size(), 1u);
  const auto& taken = game.manager().eventArchiveCollection().GetEventArchives().front();
  EXPECT_TRUE(taken->eventCompleted);
  EXPECT_EQ(taken->eventDefinitionId, 50);
  EXPECT_EQ(taken->rewardsStatus->GetCurrentRewardStatusValue(), 3);
  const auto holiday = game.manager().GetEventDefinitionByDate(taken->startTime);
  const auto badgeOf = [&](const ZOREventRewardsStatus& status) { return holiday->GetBadgeLook(status).badge; };
  ZORHolidayEventRewardsStatus own;
  own.SetCurrentRewardStatusValue(3);
  EXPECT_NE(badgeOf(*taken->rewardsStatus), badgeOf(own)) << "it led through a country";
  ZORDictionaryStorage saved;
  taken->rewardsStatus->SaveMyData(saved);
  own.LoadMyData(saved);
  EXPECT_EQ(badgeOf(*taken->rewardsStatus), badgeOf(own));
  game.event().SetEventProgress(6);
  game.manager().DoFirstUpdate();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 7) << "once";
}

// A remote parameter replaces either the deal of a level, or its whole objective.
TEST_F(HolidayTest, TakesObjectivesFromRemoteParameters) {
  HolidayGame game;
  const std::string deal = "_" + std::to_string(game.objective().dealNumber());
  constexpr const char* LIBRARY = "com.kestrine.advertising.EngineAdControl";
  engine::Phone::Answer(LIBRARY, "getAdparamInt", [&](const engine::JavaCall& call) {
    const bool isThis = call.Argument<std::string>(0) == "replaceObjectiveDealNumber" + deal;
    return isThis ? 77 : call.Argument<int32_t>(1);
  });
  const auto draw = [&] {
    game.objective().backingGoal()->currentGoalState(ZORGoal::GoalState::Awarded);
    game.manager().AssignNextDealObjective();
  };
  draw();
  EXPECT_EQ(game.objective().dealNumber(), 77);
  engine::Phone::Answer(LIBRARY, "getAdparamString", [&](const engine::JavaCall& call) {
    return call.Argument<std::string>(0) == "replaceObjectiveDealJSON" + deal
               ? std::string(R"({"dealNumber": 78, "goalId": 102, "statValue": 33})")
               : call.Argument<std::string>(1);
  });
  draw();
  EXPECT_EQ(game.objective().dealNumber(), 78);
  EXPECT_EQ(game.objective().statValue(), 33);
  EXPECT_EQ(game.objective().objectiveInfo(), ZORHolidayEventDealObjective::Normal);
}

// The player opens the goals from the map and chooses a goal's deal.
TEST_F(HolidayTest, ClosesItsMapForAGoalsDeal) {
  HolidayGame game;
  game.event().MarkEventAttempted();
  game.manager().ShowSagaMap(false);
  game.Settle();
  game.Tap(game.map()->currentlyDisplayedElement()->goalsButton->object());
  game.Run(1.0);
  game.Tap("Close");  // closes the introduction
  game.Run(1.0);
  const auto goals = game.ui()->goalController->currentlyDisplayedElement();
  game.Tap(goals->goalViews[0]->buttonPlay->object());
  game.Run(4.0);
  EXPECT_FALSE(game.map());
  EXPECT_TRUE(game.logic()->IsGameInProgress());
}

// Saves pictures of the map and the hub on each kind of screen, in three languages.
TEST_F(HolidayTest, LooksRightEverywhere) {
  const std::pair<engine::Screen::Device, const char*> screens[] = {
      {{720, 1280}, "DE"}, {{1080, 2376}, "JA"}, {{1536, 2048}, "EN"}, {{2340, 1080}, "DE"}, {{1334, 750}, "JA"}};
  for (const auto& [screen, language] : screens) {
    const std::string name = std::to_string(screen.width) + "x" + std::to_string(screen.height) + language;
    HolidayGame game(screen, engine::DateTime(2026, 7, 27, 12));
    ZORLocalization::SetLanguage(language, false);
    game.event().MarkEventAttempted();
    game.PlayLevel(23);
    game.manager().ShowSagaMap(false);
    game.Settle();
    EXPECT_TRUE(game.map());
    game.SavePicture("holiday map " + name);
    game.Tap("Home");
    game.Run(1.5);
    game.SavePicture("holiday hub " + name);
  }
}

// The last player was at a challenge before a barrier. The next player must begin with an ordinary first level.
TEST_F(HolidayTest, BeginsAnewForAnotherPlayer) {
  HolidayGame game;
  game.PlayLevel(36);
  game.WinLevel();
  game.ui()->DismissAllViewsImmediately();
  game.manager().ResetPlayerAccountData();
  game.manager().DealNextEventGame();
  game.Run(3.0);
  EXPECT_FALSE(game.objective().IsChallenge());
  game.WinLevel();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 2);
  game.Tap("Play");
  EXPECT_TRUE(game.RunUntil([&] { return game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress(); }));
}

}  // namespace
}  // namespace ZOR
