#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/device/Input.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "events/royalgarden/GardenGame.h"
#include "events/royalgarden/ZORRoyalGardenContextualUITooltipController.h"
#include "events/royalgarden/ZORRoyalGardenInfoScreenController.h"
#include "events/royalgarden/ZORRoyalGardenRewardCollectionReward.h"
#include "events/royalgarden/ZORRoyalGardenWateringCansEarnedController.h"
#include "harness/FreshGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::Screen;

constexpr Screen::Device UPRIGHT{.width = 720, .height = 1280};
constexpr Screen::Device LYING{.width = 1280, .height = 720};

template <class Type>
bool IsOpen() {
  return static_cast<bool>(engine::Scenes::FindComponent<Type>());
}

// Plays as a player would, by taps. The saved files stay between two starts of the game.
class GardenJourneyTest : public FreshGame {};

TEST_F(GardenJourneyTest, TheIntroductionLeadsANewPlayerUntilNoCanIsLeft) {
  GardenGame game;
  const auto hub = ZOREventsHubManager::instance();
  hub->ShowEventsHub();
  game.Run(1.0);
  game.SavePicture("garden_hub");
  game.Tap("PlayFirst");
  game.Run(0.9);
  EXPECT_TRUE(IsOpen<ZORRoyalGardenInfoScreenController>());
  game.PressKey(engine::Key::Escape);
  game.Run(0.5);
  EXPECT_TRUE(IsOpen<ZORRoyalGardenInfoScreenController>()) << "it is closed by a tap";
  game.SavePicture("garden_info");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Tap(glm::vec2(360, 200));
  game.Run(1.0);

  // A hand points at a cell with a flower. Only this cell can be watered.
  const auto board = game.manager()->GetGameScreen()->gardenBoardView();
  ASSERT_TRUE(board->isShowingPointerFTUE());
  game.SavePicture("garden_pointer");
  const auto& garden = game.event()->gardenGameData();
  const int32_t cans = game.event()->unusedWateringCans();
  for (int32_t cell = 0; cell < garden.GetNumberOfBoardCells(); cell++) {
    game.Water({cell % garden.gridWidth, cell / garden.gridWidth});
    if (game.event()->unusedWateringCans() < cans) break;
  }
  EXPECT_FALSE(board->isShowingPointerFTUE());
  EXPECT_EQ(game.event()->unusedWateringCans(), cans - 1);
  EXPECT_EQ(game.Find("Number")->GetComponent<engine::Label>()->text(), std::to_string(cans - 1)) << "on the sign";
  EXPECT_EQ(garden.GetNumberOfIncompleteCells(), garden.GetNumberOfBoardCells() - 1);
  const auto flowers = game.HiddenFlowers();
  EXPECT_EQ(static_cast<int32_t>(flowers.size()), garden.GetTotalNumBoardPiecePositions() - 1);

  for (int i = 0; i < cans - 1; i++) game.Water(flowers[i]);
  EXPECT_FALSE(IsOpen<ZORRoyalGardenContextualUITooltipController>());
  game.Water(flowers[cans - 1]);
  game.Run(0.5);
  EXPECT_EQ(game.event()->unusedWateringCans(), 0);
  EXPECT_TRUE(IsOpen<ZORRoyalGardenContextualUITooltipController>()) << "how to get more";
  game.SavePicture("garden_no_cans");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Tap("PlayGold");  // also closes the bubble
  EXPECT_TRUE(game.playfield()->gameplayFolder()->isActiveInTree()) << "the garden slides away from the cards";
  game.Run(1.0);
  EXPECT_FALSE(IsOpen<ZORRoyalGardenContextualUITooltipController>());
  EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
  EXPECT_TRUE(game.logic()->IsGameInProgress()) << "back at the deal";
  game.SavePicture("garden_back_at_deal");
}

TEST_F(GardenJourneyTest, WinsLeadToThreeGardensWhosePotIsAmongTheRewards) {
  {
    GardenGame game;
    ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers();
    game.WinToResults();
    EXPECT_EQ(game.event()->unusedWateringCans(), game.manager()->startingWateringCans() + 6);
    game.Run(1.0);
    game.SavePicture("garden_results");
    EXPECT_EQ(ScreenGame::Flaws(), "");
    game.manager()->hasSeenRoyalGardenFTUE = game.manager()->hasRoyalGardenPointerDismissed = true;
    game.Tap("Go");
    game.Run(1.5);
    ASSERT_TRUE(game.manager()->IsEventViewDisplayed());
    for (int32_t tier = 0; tier < 3; tier++) {
      game.FindAllFlowers();
      EXPECT_EQ(game.event()->currentTierIndex(), tier + 1) << "at once";
      game.Run(0.2);
      EXPECT_FALSE(game.Find("PlayGold")) << "there is nothing to press before the celebration is over";
      game.SavePicture("garden_won" + std::to_string(tier));
      game.Run(9.0);
      game.SavePicture("garden_done" + std::to_string(tier));
      EXPECT_EQ(ScreenGame::Flaws(), "");
      game.Tap("PlayGold");
      game.Run(4.0);
    }
    EXPECT_TRUE(game.event()->IsEventCompleted());
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    EXPECT_TRUE(IsOpen<ZOREventsRewardCollectionController>());
    game.SavePicture("garden_rewards");
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    EXPECT_TRUE(game.ui()->IsViewDisplayed(game.ui()->playMenu)) << "the way on";
    game.SavePicture("garden_way_on");
    game.PressKey(engine::Key::Escape);
    game.Run(1.0);
    game.Tap("Play");
    game.Run(1.0);
    EXPECT_TRUE(game.ui()->IsViewDisplayed(game.ui()->playMenu)) << "the buttons round the cards work";
  }
  GardenGame game;
  EXPECT_EQ(game.manager()->GetNumGardensCompleted(), 3);
  ZOREventsHubManager::instance()->ShowEventsRewardCollection();
  game.Run(1.0);
  EXPECT_EQ(engine::Scenes::FindComponents<ZORRoyalGardenRewardCollectionReward>(engine::Among::Active).size(), 1u);
}

TEST(GardenTest, TheDeviceMayBeTurnedAndTheBackKeyPressedAtAnyMoment) {
  for (const bool isTurned : {true, false}) {
    GardenGame game;
    game.OpenGarden();
    const auto interrupt = [&](const char* what, float moment) {
      SCOPED_TRACE(std::string(what) + " after " + std::to_string(moment));
      game.Run(moment);
      if (isTurned) {
        game.Resize(Screen::width() < Screen::height() ? LYING : UPRIGHT);
      } else {
        game.PressKey(engine::Key::Escape);
      }
      game.Run(1.0);
      EXPECT_TRUE(game.ui()->IsInputEnabled());
      if (!game.manager()->IsEventViewDisplayed()) game.OpenGarden();
      EXPECT_EQ(ScreenGame::Flaws(), "");
    };
    for (const float moment : {0.05f, 0.4f, 0.8f}) {
      const auto flowers = game.HiddenFlowers();
      game.event()->AwardWateringCans(1);
      const int32_t cans = game.event()->unusedWateringCans();
      game.Water(flowers.front());
      interrupt("a cell", moment);
      EXPECT_EQ(game.event()->unusedWateringCans(), cans - 1);
      EXPECT_EQ(game.HiddenFlowers().size(), flowers.size() - 1);
    }
    for (const float moment : {0.1f, 1.0f, 2.5f, 4.0f}) {
      if (game.event()->IsEventCompleted()) break;
      const int32_t tier = game.event()->currentTierIndex();
      game.FindAllFlowers();
      interrupt("a celebration", moment);
      EXPECT_EQ(game.event()->currentTierIndex(), tier + 1);
      if (game.event()->IsEventCompleted()) break;
      // Whatever was interrupted, these taps lead to the next garden.
      for (int i = 0; i < 3 && game.manager()->IsCurrentGardenCompleted(); i++) {
        game.Tap(game.Find("PlayGold") ? "PlayGold" : "Home");
        if (i == 0) interrupt("the way to the next garden", moment * 0.25f);
        game.Run(3.0);
      }
      EXPECT_FALSE(game.manager()->IsCurrentGardenCompleted());
      EXPECT_FALSE(game.HiddenFlowers().empty());
    }
  }
}

TEST(GardenTest, TellsHowToGetCansAlsoAfterTheSettings) {
  GardenGame game;
  game.OpenGarden();
  while (game.manager()->SpendWateringCan()) continue;
  game.Tap("Settings");
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);
  game.Run(7.0);
  EXPECT_FALSE(IsOpen<ZORRoyalGardenContextualUITooltipController>());
  game.Run(3.0);
  EXPECT_TRUE(IsOpen<ZORRoyalGardenContextualUITooltipController>());
}

TEST(GardenTest, WhatAnotherDeviceHasMayArriveAtAnyMoment) {
  struct Moment {
    bool isCollected;
    float seconds;
  };
  for (const Moment& moment : {Moment{false, 0.2f}, {false, 2.0f}, {false, 9.0f}, {true, 0.6f}, {true, 2.0f}}) {
    SCOPED_TRACE(std::to_string(moment.isCollected) + " " + std::to_string(moment.seconds));
    GardenGame game;
    game.OpenGarden();
    game.FindAllFlowers();
    if (moment.isCollected) {
      game.Run(9.0);
      game.Tap("PlayGold");
    }
    game.Run(moment.seconds);
    game.MergeOwnCloud();
    game.Run(1.0);
    EXPECT_EQ(ScreenGame::Flaws(), "");
    const auto flowers = game.HiddenFlowers();
    ASSERT_FALSE(flowers.empty());
    game.Water(flowers.front());
    EXPECT_EQ(game.HiddenFlowers().size(), flowers.size() - 1) << "the next garden is there";
    game.Run(1.0);
    game.Tap("Play");
    game.Run(1.0);
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
  }
  GardenGame game;
  game.OpenGarden();
  game.manager()->hasRoyalGardenPointerDismissed = false;
  game.MergeOwnCloud();
  const auto board = game.manager()->GetGameScreen()->gardenBoardView();
  EXPECT_TRUE(board->isShowingPointerFTUE());
  game.MergeOwnCloud();
  EXPECT_TRUE(board->isShowingPointerFTUE()) << "or no button would ever work";
}

TEST(GardenTest, AnEventMayEndUnderTheGardenInACelebrationAndWhileCansFly) {
  {
    GardenGame game;
    game.OpenGarden();
    game.Tap("Info");
    game.Run(1.0);
    engine::Clock::Hold(DateTime(2026, 3, 8, 10, 1));
    game.Run(3.0);
    EXPECT_FALSE(IsOpen<ZORRoyalGardenInfoScreenController>()) << "what it explains is over";
  }
  {
    GardenGame game;
    game.OpenGarden();
    game.FindAllFlowers();
    game.Run(1.5);
    engine::Clock::Hold(DateTime(2026, 3, 8, 10, 1));
    game.Run(3.0);
    EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
    EXPECT_FALSE(game.manager()->HasActiveEvent());
    EXPECT_EQ(game.manager()->GetNumGardensCompleted(), 1);
    EXPECT_TRUE(game.ui()->IsInputEnabled());
    EXPECT_TRUE(ZOREventsHubManager::instance()->IsEventsHubDisplayed());
  }
  GardenGame game(UPRIGHT, DateTime(2026, 3, 15, 9, 30));
  ASSERT_TRUE(game.manager()->HasActiveEvent());
  game.manager()->HandleEventBoardViewed();
  game.event()->engagedWithEventStartedPrompt = true;
  game.Win();
  EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.ui()->wateringCansEarnedController); }, 60.0));
  game.Run(0.8);
  engine::Clock::Hold(DateTime(2026, 3, 15, 10, 1));
  EXPECT_TRUE(game.RunUntil([&] { return !game.ui()->wateringCansEarnedController; }, 5.0));
  game.Run(5.0);
  EXPECT_TRUE(game.ui()->IsInputEnabled());
}

TEST(GardenTest, CansFlyToTheButtonAndItsNumberIsRightAfterwards) {
  for (const float turnedAfter : {0.1f, 0.6f, 1.3f, 1.8f, 10.0f}) {
    GardenGame game;
    game.manager()->HandleEventBoardViewed();
    game.event()->engagedWithEventStartedPrompt = true;
    game.Win();
    ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(game.ui()->wateringCansEarnedController); }, 60.0));
    const auto isGone = [&] { return !game.ui()->wateringCansEarnedController; };
    game.Run(0.5);
    if (turnedAfter == 10.0f) game.SavePicture("garden_cans");
    game.PressKey(engine::Key::Escape);
    EXPECT_FALSE(isGone()) << "the player only watches";
    if (!game.RunUntil(isGone, turnedAfter)) game.Resize(LYING);
    EXPECT_TRUE(game.RunUntil(isGone, 2.5)) << turnedAfter;
    EXPECT_EQ(game.event()->GetPlayfieldButtonBadgeNumber(), game.event()->unusedWateringCans());
    EXPECT_TRUE(game.RunUntil([&] { return game.ui()->IsResultsUIShowing(); }, 30.0)) << turnedAfter;
  }
}

TEST_F(GardenJourneyTest, AFinishedGardenCountsWhateverComesNext) {
  {
    GardenGame game;
    game.OpenGarden();
    game.FindAllFlowers();
  }  // the game ends before the celebration has begun
  GardenGame game;
  EXPECT_EQ(game.manager()->GetNumGardensCompleted(), 1);
  game.OpenGarden();
  EXPECT_FALSE(game.HiddenFlowers().empty()) << "the next one is there";
  game.Tap("Pot 1");  // back to the first garden
  game.Run(1.5);
  game.SavePicture("garden_back");
  EXPECT_EQ(ScreenGame::Flaws(), "");
  game.Water({0, 0});
  EXPECT_FALSE(IsOpen<ZORRoyalGardenContextualUITooltipController>());
  game.MergeOwnCloud();
  EXPECT_TRUE(game.manager()->GetGameScreen()->IsLookingBack()) << "news from elsewhere lead nobody away";
  game.Tap("Pot 2");
  game.Run(1.5);
  const size_t flowers = game.HiddenFlowers().size();
  game.Water(game.HiddenFlowers().front());
  EXPECT_EQ(game.HiddenFlowers().size(), flowers - 1);
}

TEST(GardenTest, ClosingItsAnnouncementBetweenTwoDealsLeadsToThePlayMenu) {
  for (const bool isByKey : {false, true}) {
    GardenGame game;
    ZORGameManagerBase::instance()->ClearCurrDeal();
    ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers();
    game.ui()->ShowPlayMenu();  // each start of the game opens the play menu
    ASSERT_TRUE(game.manager()->AttemptToShowNewFeaturePopup());
    game.Run(1.0);
    isByKey ? game.PressKey(engine::Key::Escape) : game.Tap("Button1");
    game.Run(1.0);
    EXPECT_EQ(game.ui()->GetTopDisplayedView(), game.ui()->playMenu) << isByKey;
  }
}

TEST(GardenTest, EventsThatOrdinaryDealsFeedTakeTurns) {
  GardenGame game;
  std::string week;
  for (int day = 8; day < 15; day++) {
    engine::Clock::Hold(DateTime(2026, 3, day, 12));
    game.Run(2.5);
    for (const auto& kind : ZOREventsHubManager::instance()->eventManagers()) {
      const bool hasDeals = kind->GetEventDealType() != ZORDealBaseType{};
      if (!hasDeals && kind->IsEventInProgress()) week += kind->EVENTS_TYPE_PREFIX().front();
    }
  }
  EXPECT_EQ(week, "PPBBBRR") << "puzzles from Sunday, Brain Training from Tuesday, the garden from Friday";
}

TEST(GardenTest, ResultsHaveRoomForTheGarden) {
  for (const Screen::Device& shape : kScreenShapes) {
    GardenGame game(shape);
    ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers();
    ZORLocalization::SetLanguage("DE", false);
    game.WinToResults();
    game.Run(1.5);
    const std::string name = std::to_string(shape.width) + "x" + std::to_string(shape.height);
    game.SavePicture("garden_results_" + name);
    EXPECT_TRUE(game.Find("Go")) << name;
    EXPECT_EQ(ScreenGame::Flaws(), "") << name;
  }
}

TEST(GardenTest, ANewDealRemindsOfUnusedCans) {
  GardenGame game;
  ZOREventsHubManager::instance()->RemoveEventLockoutForNewUsers();
  game.manager()->hasSeenEarnedCansAnimation = true;
  game.event()->AwardWateringCans(10);
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  EXPECT_TRUE(game.ui()->IsToastOfTypeQueuedOrShowing(ZORToastManagerToastType::EventPlayfieldButton));
}

// The player taps where the buttons of the table were, while the garden opens over them.
TEST(GardenTest, TouchesWhileItOpensDoNothing) {
  GardenGame game;
  game.Deal("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6D -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6H --",
            ZORDealBaseType::Random);
  const glm::vec2 shuffle = game.PlaceOf(game.Find("Shuffle"));
  ZOREventsHubManager::instance()->ShowEventsHub();
  game.Run(1.0);
  game.Tap("PlayFirst");
  for (const glm::vec2 place : {shuffle, glm::vec2(360, 30), glm::vec2(360, 200)}) {
    game.Run(0.05);
    game.Tap(place);
  }
  game.Run(1.0);
  EXPECT_EQ(game.logic()->GetNumMiniShufflesUsed(), 0);
  EXPECT_FALSE(game.ui()->IsViewDisplayed(game.ui()->playMenu));
  EXPECT_EQ(game.event()->unusedWateringCans(), game.manager()->startingWateringCans());
}

TEST(GardenTest, ATipDoesNotBlockTheNextCan) {
  GardenGame game;
  game.OpenGarden();
  const auto cell = game.HiddenFlowers().front();
  game.Water(cell);
  game.Run(1.0);
  game.Water(cell);
  game.Run(0.1);
  EXPECT_TRUE(IsOpen<ZORRoyalGardenContextualUITooltipController>()) << "there is a flower to see";
  const int32_t cans = game.event()->unusedWateringCans();
  game.Water(game.HiddenFlowers().front());
  EXPECT_EQ(game.event()->unusedWateringCans(), cans - 1) << "who is quick";
}

TEST(GardenTest, ATouchOnABubbleOnlyClosesIt) {
  GardenGame game({.width = 1280, .height = 720});
  game.OpenGarden();
  const int32_t cans = game.event()->unusedWateringCans();
  game.Tap("Number");  // the number of cans on the sign
  game.Run(1.0);
  const auto bubble = game.ui()->GetShowingUI<ZORRoyalGardenContextualUITooltipController>();
  ASSERT_TRUE(bubble);
  game.Tap(bubble->currentlyDisplayedElement()->text->object());
  game.Run(1.0);
  EXPECT_FALSE(IsOpen<ZORRoyalGardenContextualUITooltipController>());
  EXPECT_EQ(game.event()->unusedWateringCans(), cans);
}

TEST(GardenTest, NoCanIsSpentOnACellThatHasJustComeUnderTheFinger) {
  GardenGame game;
  game.OpenGarden();
  const int32_t cans = game.event()->unusedWateringCans();
  const auto cell = game.HiddenFlowers().front();
  game.Tap("Info");
  game.Run(1.0);
  game.Water(cell);  // closes the introduction
  game.Run(0.2);
  game.Water(cell);
  EXPECT_EQ(game.event()->unusedWateringCans(), cans) << "after a second tap";
  game.Run(1.0);
  game.Water(cell);
  EXPECT_EQ(game.event()->unusedWateringCans(), cans - 1);
}

TEST(GardenTest, ADoubleTapDealsOneDeal) {
  GardenGame game;
  game.WinToResults();
  game.ui()->DismissResultsUI();
  game.OpenGarden();
  int32_t deals = 0;
  game.logic()->onNewDeal += {game.manager(), [&deals](auto&&...) { deals++; }};
  const glm::vec2 play = game.PlaceOf(game.Find("Play"));
  game.Tap(play);
  game.Tap(play);
  game.Run(3.0);
  EXPECT_EQ(deals, 1);
  EXPECT_FALSE(game.manager()->IsEventViewDisplayed());
}

TEST(GardenTest, FewerAnimationsLeadStraightOnAndAnIdleGardenAllocatesNothing) {
  GardenGame game;
  ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled = true;
  game.OpenGarden();
  if (CanCountAllocations()) {
    game.Run(1.0);
    EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u);
    while (game.manager()->SpendWateringCan()) continue;
    game.Water(game.HiddenFlowers().front());  // no can is left
    game.Run(3.0);
    EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u);
  }
  const std::vector<GardenGame::Cell> flowers = game.HiddenFlowers();
  const glm::vec2 toCorner = (game.PlaceOfCell({1, 0}) - game.PlaceOfCell({0, 1})) * 0.42f;
  game.FindAllFlowers();
  game.Run(1.6);
  game.SavePicture("garden_fewer_animations");
  for (const GardenGame::Cell flower : flowers) {
    const engine::Color ground = game.PixelAt(game.PlaceOfCell(flower) + toCorner);
    EXPECT_GT(ground.g, ground.r) << "a lawn instead of earth";
  }
  game.Tap("PlayGold");
  game.Run(0.1);
  EXPECT_FALSE(game.manager()->IsCurrentGardenCompleted());
  EXPECT_FALSE(game.HiddenFlowers().empty());
}

TEST(GardenTest, ItFitsEveryScreenInEveryLanguage) {
  for (const Screen::Device& shape : kScreenShapes) {
    GardenGame game(shape);
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      const std::string name = std::to_string(shape.width) + "x" + std::to_string(shape.height) + "_" + language;
      game.OpenGarden();
      game.SavePicture("garden_" + name);
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      game.Tap(game.PlaceOfCell({game.event()->gardenGameData().gridWidth / 2, -1}));  // the sign
      game.Run(0.4);
      game.SavePicture("garden_tip_" + name);
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      game.Tap("Info");
      game.Run(0.6);
      game.SavePicture("garden_info_" + name);
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      game.Tap(glm::vec2(20, 20));
      game.Run(0.8);
      game.Tap("Home");
      game.Run(1.0);
      game.PressKey(engine::Key::Escape);
      game.Run(1.0);
    }
  }
}

}  // namespace
}  // namespace ZOR
