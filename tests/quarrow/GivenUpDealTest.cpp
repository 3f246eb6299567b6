#include <gtest/gtest.h>

#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "engine/core/Clock.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/game/toolbar/ZORToolbarElements.h"

namespace ZOR {
namespace {

class GivenUpDealTest : public testing::Test {
 protected:
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  void GiveUp(AlmostWonGame& game) {
    ui()->ShowPlayMenu();
    game.Run(1.0);
    game.Tap("GiveUp");
    game.Run(1.0);
    game.SavePicture("give up");
    game.Tap("Button2");
    game.Run(1.5);
  }

  static void WinTwice(AlmostWonGame& game) {
    game.WinToResults();
    game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
    game.WinToResults();
  }

  // From here on it counts.
  static void Begin(AlmostWonGame& game) { game.logic()->logicState().movesMade = 1; }
};

// The menu for the next deal is there before the old one has ended.
TEST_F(GivenUpDealTest, LeavesNothingToGiveUp) {
  AlmostWonGame game;
  GiveUp(game);
  game.SavePicture("given up");
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  EXPECT_TRUE(Game::Find("RandomDeal"));
  EXPECT_FALSE(Game::Find("GiveUp"));
  EXPECT_FALSE(ui()->toolBar->currentlyDisplayedElement()->GetToolbarButtonIsInteractable(ZORToolbarButtons::Hint))
      << "there are no cards";
}

TEST_F(GivenUpDealTest, CountsAsALossOnlyTheFirstTime) {
  AlmostWonGame game;
  for (const bool isReplay : {false, true}) {
    if (isReplay) game.logic()->DealReplay();
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    ui()->ShowEndDealMessageBox();
    const auto box = ui()->GetShowingUI<ZORMessageBoxController>();
    EXPECT_EQ(box->currentlyDisplayedElement()->mainText->object()->isActive(), !isReplay);
    game.Run(1.0);
    game.SavePicture("give up a replay");
    game.Tap("Button1");
    game.Run(1.0);
  }
}

TEST_F(GivenUpDealTest, CanBeChosenInTheCalendarLikeOneThatWasNeverDealt) {
  AlmostWonGame game;
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  game.logic()->DealDailyChallenge(ZORDateTime::Now());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  GiveUp(game);
  game.SavePicture("given up, daily");
  const auto calendar = ui()->GetShowingUI<ZORDailyChallengesController>();
  ASSERT_TRUE(calendar);
  EXPECT_EQ(calendar->currentlyDisplayedElement()->playButton->label->text(), ZORLocalization::Get(LocKey::ZOR::PLAY));
}

TEST_F(GivenUpDealTest, EachDealCountsOnceFromItsFirstMove) {
  enum Step { Move, Replay, GiveUp, Win, TakeAnother };
  const std::pair<std::vector<Step>, int32_t> GAMES[] = {
      {{TakeAnother}, 0},
      {{Replay, TakeAnother}, 0},
      {{Move, TakeAnother}, 1},
      {{Move, Replay, TakeAnother}, 1},
      {{Replay, Move, Replay, Move, TakeAnother}, 1},
      {{Move, GiveUp, Replay, Move, TakeAnother}, 1},
      {{Move, Replay, GiveUp, Replay, Move, GiveUp}, 1},
      {{Win, Replay, Move, TakeAnother}, 0},
      {{Win, Replay, Move, Replay, GiveUp}, 0},
  };
  AlmostWonGame game;
  const auto logic = game.logic();
  logic->UpdateTutorialDealToExitTutorial();
  for (const auto& [steps, numLosses] : GAMES) {
    SCOPED_TRACE(testing::PrintToString(steps));
    game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
    const int32_t numLost = logic->stats()->GetNumGamesEverLost();
    for (const Step step : steps) {
      if (step == Move) Begin(game);
      if (step == Replay) logic->DealReplay();
      if (step == GiveUp) GivenUpDealTest::GiveUp(game);
      if (step == Win) game.Win();
      if (step == TakeAnother) logic->LeaveDealAndThen({logic, [&] { logic->DealNewRandomGame(); }})();
      ASSERT_TRUE(game.RunUntil([&] { return logic->gameState() == ZORGameLogic::State::Normal; }));
    }
    EXPECT_EQ(logic->stats()->GetNumGamesEverLost() - numLost, numLosses);
  }
}

// Two wins would end: the player is asked. Later on there is nothing to lose.
TEST_F(GivenUpDealTest, AnotherDealAsksBeforeARowOfWinsEnds) {
  AlmostWonGame game;
  WinTwice(game);
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  Begin(game);
  const auto inPlay = game.logic()->currDeal();
  const auto chooseRandomDeal = [&] {
    ui()->ShowPlayMenu();
    game.Run(1.0);
    game.Tap("RandomDeal");
    game.Run(1.0);
  };
  chooseRandomDeal();
  game.SavePicture("a row would end");
  game.Tap("Button1");
  game.Run(1.0);
  EXPECT_EQ(game.logic()->currDeal(), inPlay);
  EXPECT_TRUE(game.logic()->IsGameInProgress());

  chooseRandomDeal();
  game.Tap("Button2");
  game.Run(2.0);
  const auto next = game.logic()->currDeal();
  EXPECT_NE(next, inPlay);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_FALSE(ui()->IsViewDisplayed());
  EXPECT_EQ(game.logic()->stats()->GetNumGamesEverLost(), 1);

  chooseRandomDeal();
  EXPECT_NE(game.logic()->currDeal(), next);
}

TEST_F(GivenUpDealTest, NoWayToAnotherDealEndsARowWithoutAWord) {
  const std::pair<const char*, void (*)(AlmostWonGame&)> WAYS[] = {
      {"the first daily challenge", [](AlmostWonGame&) { ui()->ShowCalendarOrDealDailyChallenge(); }},
      {"a welcome back",
       [](AlmostWonGame& game) {
         ui()->ShowWelcomeBackPopup();
         game.Run(1.0);
         game.Tap("Button2");
       }},
      {"a puzzle", [](AlmostWonGame&) { ZORJigsawEventsManager::instance()->OnDealPlayNow(); }},
      {"a goal", [](AlmostWonGame&) { ui()->ShowDealForfeitPopup(nullptr, false); }}};
  AlmostWonGame game;
  WinTwice(game);
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::TravelEvent);
  const auto inPlay = game.logic()->currDeal();
  for (const auto& [way, go] : WAYS) {
    SCOPED_TRACE(way);
    go(game);
    game.Run(1.0);
    const auto box = ui()->GetShowingUI<ZORMessageBoxController>();
    ASSERT_TRUE(box);
    EXPECT_TRUE(box->currentlyDisplayedElement()->mainText->text().ends_with(
        ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY)));
    game.Tap("Button1");
    game.Run(1.0);
    EXPECT_EQ(game.logic()->currDeal(), inPlay);
    EXPECT_TRUE(game.logic()->IsGameInProgress());
  }
}

// Who has chosen the next deal isn't led to where it is chosen.
TEST_F(GivenUpDealTest, AnotherDealInPlaceOfTheDailyOneOpensNoCalendar) {
  AlmostWonGame game;
  WinTwice(game);
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  game.logic()->DealDailyChallenge(ZORDateTime::Now());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  Begin(game);
  ui()->ShowPlayMenu();
  game.Run(1.0);
  game.Tap("RandomDeal");
  game.Run(1.0);
  game.Tap("Button2");
  game.Run(2.0);
  EXPECT_TRUE(game.logic()->IsGameInProgress());
  EXPECT_FALSE(ui()->IsViewDisplayed());
}

TEST_F(GivenUpDealTest, AJourneyBegunFromTheHubAsksToo) {
  AlmostWonGame game(AlmostWonGame::Type::Random, {}, [] { engine::Clock::Hold({2026, 6, 10, 12}); });
  WinTwice(game);
  game.Deal(AlmostWonGame::DEAL, AlmostWonGame::Type::Random);
  Begin(game);
  const auto journeys = ZORTravelEventsManager::instance();
  const auto hub = ZOREventsHubManager::instance();
  hub->ShowEventsHub();
  game.Run(1.0);
  hub->HandleEventSelected(journeys->ZOREventManagerBase::activeEvent());
  game.Run(1.0);
  game.SavePicture("a row would end for a journey");
  EXPECT_FALSE(journeys->IsPlayingEventDeal());
  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([&] { return journeys->IsPlayingEventDeal() && !ui()->IsViewDisplayed(); }));
  game.Run(1.0);
  game.SavePicture("a journey in place of a row");
}

}  // namespace
}  // namespace ZOR
