#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/travel/JourneyGame.h"
#include "events/travel/ZORDealObjectiveStatFindTravelTokens.h"
#include "events/travel/ZORTravelSouvenirCardToken.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "events/travel/ZORTravelSouvenirScrapbookElements.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/ZORObjectiveGoal.h"
#include "harness/KilledGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "ui/framework/audio/ZORMusicManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

// A moment at which a souvenir journey is interrupted. The player has won nine levels before.
struct Moment {
  const char* name;
  bool isWon;  // whether the tenth level is won by then
  void (*reach)(SouvenirGame& game);
};
const Moment MOMENTS[] = {
    {"under the plane to a deal", false,
     [](SouvenirGame& game) {
       game.manager().HandleEventSelected();
       game.Run(0.6);
     }},
    {"under the plane with a level in play", false,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Run(4.0);
       game.manager().HandleEventSelected();
       game.Run(0.6);
     }},
    {"in the deal", false,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Run(4.0);
     }},
    {"with the last card on its way", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Deal(game.DEAL, ZORDealBaseType::TravelSouvenirEvent);
       game.Run(2.0);
       game.Tap(game.Card("6D")->object());
       game.Run(0.2);
     }},
    {"in the victory", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Deal(game.DEAL, ZORDealBaseType::TravelSouvenirEvent);
       game.Run(2.0);
       game.Win();
       game.Run(0.5);
     }},
    {"under the plane to the map", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Triumph();
       game.LeaveTable();
       game.Run(0.7);
     }},
    {"while the shop is paid", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Triumph();
       game.LeaveTable();
       game.Run(2.4);
     }},
    {"while the scrapbook slides in", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.Triumph();
       game.LeaveTable();
       EXPECT_TRUE(game.RunUntil([&] { return game.IsScrapbookShowing(); }));
       game.Run(0.8);
     }},
    {"with the scrapbook open", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.WinLevel();
     }},
    {"while the scrapbook goes", true,
     [](SouvenirGame& game) {
       game.manager().DealNextEventGame();
       game.WinLevel();
       game.Tap("Play");
       game.Run(0.5);
     }},
    {"on the map", false,
     [](SouvenirGame& game) {
       game.event().MarkEventAttempted();
       game.manager().HandleEventSelected();
       game.Settle();
     }},
};

class SouvenirTest : public FreshGame {};
class InterruptedSouvenirTest : public KilledGame, public testing::WithParamInterface<Moment> {};
INSTANTIATE_TEST_SUITE_P(, InterruptedSouvenirTest, testing::ValuesIn(MOMENTS), [](const auto& moment) {
  std::string name = moment.param.name;
  std::ranges::replace(name, ' ', '_');
  return name;
});

TEST_F(SouvenirTest, ComesByPlaneAndBringsASouvenirIntoTheScrapbook) {
  SouvenirGame game;
  game.manager().HandleEventSelected();
  EXPECT_TRUE(game.manager().IsTransitionPlaying());
  game.Run(0.9);
  game.SavePicture("souvenir plane");
  game.Settle();
  EXPECT_EQ(game.logic()->currDealBase()->type(), ZORDealBaseType::TravelSouvenirEvent);
  game.WinLevel();
  ASSERT_TRUE(game.map());
  game.SavePicture("souvenir second level");

  game.event().SetEventProgress(9);
  game.manager().DealNextEventGame();
  game.Triumph();
  game.LeaveTable();
  game.Run(1.4);
  for (int i = 0; i < 16; i++) {
    game.SavePicture("souvenir earned " + std::to_string(i + 10));
    game.Run(0.3);
  }
  ASSERT_TRUE(game.IsScrapbookShowing());
  game.Settle();
  game.SavePicture("souvenir scrapbook");
  game.Tap("Play");
  game.Run(0.4);
  game.SavePicture("souvenir pours");
  game.Settle();
  EXPECT_FALSE(game.IsScrapbookShowing());
  game.SavePicture("souvenir way on");
  game.Tap("Play");
  game.Run(2.0);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
}

TEST_F(SouvenirTest, EndsWithTheThirdSouvenirAndKeepsAllOfThem) {
  {
    SouvenirGame game;
    game.event().SetEventProgress(29);
    game.manager().DealNextEventGame();
    game.Triumph();
    game.LeaveTable();
    game.Run(5.0);
    game.SavePicture("souvenir third");
    game.Settle();
    game.SavePicture("souvenir completed");
    game.Tap("Home");
    game.Run(0.5);
    game.Settle();
    EXPECT_FALSE(game.map());
    game.SavePicture("souvenir rewards");
  }
  SouvenirGame game;
  EXPECT_TRUE(game.event().IsEventCompleted());
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 3);
}

TEST_P(InterruptedSouvenirTest, GoesOnWhenTheEventEnds) {
  SouvenirGame game;
  game.event().SetEventProgress(9);
  GetParam().reach(game);
  engine::Clock::Hold(game.event().GetEventEndTime().AddSeconds(5).ToUniversalTime());
  ASSERT_TRUE(game.RunUntil([&] { return !game.manager().activeEvent(); }));
  game.Run(3.0);
  if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
  game.Settle();
  EXPECT_FALSE(game.map());
  EXPECT_FALSE(game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress());
  EXPECT_TRUE(game.ui()->IsViewDisplayed()) << "the player hears of it";
  game.SavePicture(std::string("ended ") + GetParam().name);
  game.PressKey(engine::Key::Escape);
  game.Run(2.0);
  EXPECT_TRUE(game.ui()->IsInputEnabled());
  game.SavePicture(std::string("ended and closed ") + GetParam().name);
}

constexpr const char* MOMENT_OF_KILL = "MOMENT_OF_KILL";

TEST(KilledSouvenirTest, IsKilled) {
  const char* const moment = std::getenv(MOMENT_OF_KILL);
  if (!moment) GTEST_SKIP();
  SouvenirGame game;
  game.event().SetEventProgress(9);
  MOMENTS[std::atoi(moment)].reach(game);
  raise(SIGKILL);
}

TEST_P(InterruptedSouvenirTest, GoesOnAfterAKill) {
  if (!GetParam().isWon) GTEST_SKIP() << "nothing to lose yet";
  const auto moment = std::ranges::find(MOMENTS, GetParam().reach, &Moment::reach);
  TakeOverFrom("--gtest_filter=KilledSouvenirTest.IsKilled", MOMENT_OF_KILL, static_cast<int>(moment - MOMENTS));
  SouvenirGame game;
  EXPECT_EQ(game.event().highestUnlockedLevel(), 11);
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  EXPECT_TRUE(game.event().rewardsStatus()->IsNewlyEarned());
  game.manager().HandleEventSelected();
  game.Settle();
  if (game.map()) game.Tap("Play");
  game.Run(2.0);
  EXPECT_TRUE(game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress());
}

TEST_P(InterruptedSouvenirTest, KeepsWhatWasWonBeforeAKillAndItsEnd) {
  if (!GetParam().isWon) GTEST_SKIP() << "nothing to lose yet";
  const auto moment = std::ranges::find(MOMENTS, GetParam().reach, &Moment::reach);
  TakeOverFrom("--gtest_filter=KilledSouvenirTest.IsKilled", MOMENT_OF_KILL, static_cast<int>(moment - MOMENTS));
  SouvenirGame game({}, {2026, 3, 12, 20});
  ASSERT_TRUE(game.RunUntil([&] { return game.manager().expiredEvent() != nullptr; }));
  EXPECT_EQ(game.manager().expiredEvent()->GetEventProgress(), 10);
}

TEST_P(InterruptedSouvenirTest, GoesOnAfterTheBackKey) {
  SouvenirGame game;
  game.event().SetEventProgress(9);
  GetParam().reach(game);
  game.PressKey(engine::Key::Escape);
  game.Run(0.3);
  game.PressKey(engine::Key::Escape);
  EXPECT_TRUE(game.RunUntil([&] { return !game.logic()->IsWinPending(); }));
  if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
  game.Settle();
  EXPECT_EQ(game.event().highestUnlockedLevel(), GetParam().isWon ? 11 : 10);
  if (!game.map() && !game.manager().IsPlayingEventDeal()) {
    game.ui()->DismissAllViewsImmediately();
    game.event().MarkEventAttempted();
    game.manager().HandleEventSelected();
    game.Settle();
  }
  for (int taps = 0; taps < 2 && game.map(); taps++) {  // the first tap may close the scrapbook
    game.Tap("Play");
    game.Run(0.5);
    game.Settle();
  }
  game.Run(3.0);
  EXPECT_TRUE(game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress());
}

TEST_P(InterruptedSouvenirTest, GoesOnWhenTheDeviceIsTurned) {
  SouvenirGame game({.width = 540, .height = 960});
  game.event().SetEventProgress(9);
  GetParam().reach(game);
  game.Resize({.width = 960, .height = 540});
  game.Run(0.3);
  game.SavePicture(std::string("turned ") + GetParam().name);
  if (game.logic()->IsDoingWinningSequence()) game.LeaveTable();
  game.Settle();
  game.SavePicture(std::string("turned and settled ") + GetParam().name);
  if (game.IsScrapbookShowing()) {
    game.Tap("Play");
    game.Settle();
  }
  if (game.map()) game.Tap("Play");
  game.Run(3.0);
  EXPECT_TRUE(game.manager().IsPlayingEventDeal() && game.logic()->IsGameInProgress());
}

// Tokens hide under cards that lie face down. This game has no such cards, so the test turns some over.
TEST_F(SouvenirTest, FindsTokensUnderCardsThatAreTurned) {
  SouvenirGame game;
  game.manager().DealNextEventGame();
  game.Deal("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C 6D AD 2D 3D -- 5D 4D --",
            ZORDealBaseType::TravelSouvenirEvent);
  const auto stat = engine::Make<ZORDealObjectiveStatFindTravelTokens>();
  stat->ImportStatValueFromDealObjective(-1, -1, "1,2", 0);
  game.manager().currentDealObjective()->backingGoal()->stats.push_back(stat);
  const auto turn = [&](const char* card, ZORCardSide side) {
    game.Card(card)->FlipToSide(side);
    game.Run(0.5);
    stat->Evaluate(*game.logic());
  };
  turn("AS", ZORCardSide::Back);
  turn("2S", ZORCardSide::Back);
  game.manager().OnDealDealt();
  game.Run(0.2);
  game.SavePicture("tokens");
  EXPECT_EQ(stat->GetNumFoundTokens(), 0);

  turn("AS", ZORCardSide::Front);
  EXPECT_EQ(stat->GetNumFoundTokens(), 1);
  EXPECT_EQ(stat->GetGoalStatCurrentProgress(), 0) << "its coin is still on the way";
  game.SavePicture("token flashes");
  for (int i = 0; i < 4; i++) {
    game.Run(0.3);
    game.SavePicture("token flies " + std::to_string(i));
  }
  game.Run(0.5);
  EXPECT_EQ(stat->GetGoalStatCurrentProgress(), 1);
  turn("AS", ZORCardSide::Back);
  EXPECT_EQ(stat->GetNumFoundTokens(), 0) << "taken back";
  turn("AS", ZORCardSide::Front);
  game.Run(2.0);
  turn("2S", ZORCardSide::Front);
  EXPECT_TRUE(stat->IsAchieved());
  EXPECT_GT(game.manager().GetObjectiveWinningSequenceDelay(), 0.5f) << "the last one takes the long way";
  for (int i = 0; i < 6; i++) {
    game.SavePicture("last token " + std::to_string(i));
    game.Run(0.3);
  }
  game.Run(1.0);
  EXPECT_FALSE(engine::Scenes::FindComponent<ZORTravelSouvenirCardToken>(engine::Among::Active));
  game.manager().OnDealDealt();
  EXPECT_EQ(engine::Scenes::FindComponents<ZORTravelSouvenirCardToken>().size(), 2u) << "the same ones";

  game.Resize({.width = 1280, .height = 720});
  stat->ResetGoalStatProgress();
  stat->Evaluate(*game.logic());
  EXPECT_FALSE(game.ui()->toolBar->IsToolbarShowing()) << "a lying screen has it where the coin goes";
  game.Run(4.0);
  EXPECT_TRUE(game.ui()->toolBar->IsToolbarShowing());

  game.manager().OnDealDealt();
  stat->ResetGoalStatProgress();
  stat->Evaluate(*game.logic());
  game.Run(0.9);
  EXPECT_EQ(game.manager().GetNumTokenAnimationsInProgress(), 2);
  game.Resize({.width = 720, .height = 1280});
  EXPECT_EQ(game.manager().GetNumTokenAnimationsInProgress(), 0) << "the header is somewhere else";
  game.Run(1.0);
  EXPECT_TRUE(game.ui()->toolBar->IsToolbarShowing());

  game.manager().OnDealDealt();
  engine::Scenes::FindComponent<ZORTravelSouvenirCardToken>()->object()->Destroy();
  game.Run(0.1);
  EXPECT_GE(game.manager().GetObjectiveWinningSequenceDelay(), 0.0f) << "a token may have gone with its card";
}

// Only what happens once a second may allocate memory, also while a shop is in view on the map.
TEST_F(SouvenirTest, IdleFramesAllocateNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  SouvenirGame game;
  const auto countFrames = [&game] {
    game.Run(12.0);
    int frames = 0;
    for (int i = 0; i < 120; i++) frames += AllocationsOf([&game] { game.Step(); }) > 0 ? 1 : 0;
    return frames;
  };
  game.event().MarkEventAttempted();
  game.event().SetEventProgress(8);
  game.manager().HandleEventSelected();
  game.Settle();
  EXPECT_LE(countFrames(), 6) << "on the map";
  game.Tap("Play");
  EXPECT_LE(countFrames(), 6) << "in a deal";
}

TEST_F(SouvenirTest, GoesOnWithoutMusicOffersAndPrompts) {
  SouvenirGame game;
  ZORGameManagerBase::instance()->baseSettings().isAudioEnabled = false;
  game.manager().HandleEventPromptsCheckBoxToggle(true);
  EXPECT_FALSE(game.manager().AttemptToShowStartupPrompt());
  game.manager().HandleEventSelected();
  game.Settle();
  game.WinLevel();
  ASSERT_TRUE(game.map());
  EXPECT_FALSE(ZORMusicManager::instance()->isPlaying());
}

// The other device has won more levels and a souvenir.
TEST_F(SouvenirTest, GoesOnAtTheLevelThatAnotherDeviceHasReached) {
  SouvenirGame game;
  ZORDictionaryStorage cloud;
  game.event().SetEventProgress(12);
  game.manager().SaveFreeToOrvaneCloudData(cloud);
  game.event().SetEventProgress(3);
  game.manager().DealNextEventGame();
  game.Run(3.0);
  game.manager().MergeNewDataFromCloud(cloud, nullptr);
  game.Run(3.0);
  game.Settle();
  EXPECT_EQ(game.event().highestUnlockedLevel(), 13);
  EXPECT_EQ(game.event().rewardsStatus()->GetCurrentRewardStatusValue(), 1);
  EXPECT_FALSE(game.logic()->IsGameInProgress()) << "a deal of a level that is done";
  EXPECT_FALSE(game.map());
  game.SavePicture("souvenir merged");
  game.PressKey(engine::Key::Escape);
  game.Tap("Button1");
  game.Run(0.2);
  game.Settle();
  EXPECT_TRUE(game.map());
}

TEST_F(SouvenirTest, AStartedJourneyCanBeFinishedAfterJourneysWereSwitchedOff) {
  SouvenirGame game;
  SetField(game.manager(), "isEnabledByDefault", "false");
  game.event().MarkEventAttempted();
  game.manager().DoFirstUpdate();
  EXPECT_TRUE(game.manager().IsFeatureEnabled());
  ASSERT_TRUE(game.manager().activeEvent());
  game.manager().ResetPlayerAccountData();
  game.manager().DoFirstUpdate();
  game.Run(2.0);
  EXPECT_FALSE(game.manager().activeEvent());
  EXPECT_FALSE(game.manager().IsFeatureEnabled());
}

TEST_F(SouvenirTest, CustomerSupportRestoresOnlyJourneysThatExisted) {
  SouvenirGame game;
  ASSERT_TRUE(game.manager().HandleRestoreParameters({{"travelSouvenir", "120"}}));
  const auto first = [](const auto& manager) { return manager.eventArchiveCollection().GetEventArchives().back(); };
  const ZORTravelEventsManager& travel = *ZORTravelEventsManager::instance();
  EXPECT_EQ(game.manager().GetNumRewardsEarned() + travel.GetNumRewardsEarned(), 120);
  EXPECT_EQ(first(game.manager())->startTime.year(), 2024);
  EXPECT_EQ(travel.GetNumRewardsEarned(), 7);
  EXPECT_EQ(first(travel)->startTime.year(), 2023);
}

TEST_F(SouvenirTest, IsPresentedOnceToThoseWhoKnowTheGame) {
  SouvenirGame game;
  EXPECT_FALSE(game.manager().AttemptToShowSouvenirNewFeaturePopup()) << "all is new to a new player";
  ZORDictionaryStorage saved;
  game.manager().SaveMyData(saved);
  saved.SetBool("shouldSeeTravelSouvenirNewFeaturePrompt", true);
  game.manager().LoadMyData(saved);
  EXPECT_TRUE(game.manager().AttemptToShowSouvenirNewFeaturePopup());
  game.Run(1.0);
  game.SavePicture("souvenir new feature");
  game.Tap("Play");
  game.Run(1.0);
  game.Settle();
  EXPECT_EQ(game.logic()->currDealBase()->type(), ZORDealBaseType::TravelSouvenirEvent);
  EXPECT_FALSE(game.manager().AttemptToShowSouvenirNewFeaturePopup());
}

// Checks the map with a barrier, the question at the barrier, and the last page of the scrapbook.
TEST_F(SouvenirTest, FitsEveryScreen) {
  const auto check = [](SouvenirGame& game, const std::string& what) {
    EXPECT_EQ(ScreenGame::Flaws(), "") << what;
    game.SavePicture(what);
  };
  for (const engine::Screen::Device& shape : kScreenShapes) {
    SouvenirGame game(shape);
    for (const char* language : {"EN", "DE", "JA"}) {
      const std::string name = engine::Format(" {0}x{1} {2}", shape.width, shape.height, language);
      ZORLocalization::SetLanguage(language, false);
      game.event().MarkEventAttempted();
      game.event().SetEventProgress(11);
      game.event().UpdateBlockerLevel();
      game.event().SetEventProgress(12);
      game.event().blockerDefinition().SetBlockerState(ZORSagaMapBlockerState::InProgress);
      game.event().blockerDefinition().SetBlockerUnblockTime(engine::Clock::Now().AddHours(3));
      game.manager().HandleEventSelected();
      game.Settle();
      check(game, "souvenir barrier" + name);
      game.map()->sagaMapWorldSpaceController()->scroller()->onNodeClicked(13);
      game.Run(1.5);
      check(game, "souvenir question" + name);
      game.PressKey(engine::Key::Escape);
      game.Run(1.0);
      game.Tap("Home");
      game.Settle();

      game.event().SetEventProgress(30);
      game.event().rewardsStatus()->SetCurrentRewardStatusValue(3);
      game.manager().ShowSagaMap(true);
      game.Settle();
      check(game, "souvenir book" + name);
      game.Tap("Rewards");
      game.Run(0.5);
      game.Settle();
      check(game, "souvenir rewards" + name);
      game.event().ResetEventProgress();
      game.ui()->DismissAllViewsImmediately();
      game.Run(0.5);
    }
  }
}

}  // namespace
}  // namespace ZOR
