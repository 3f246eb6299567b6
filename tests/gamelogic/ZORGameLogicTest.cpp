#include "cards/ZORDealReplayer.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/SmallTable.h"
#include "gamelogic/ZORHoldUndoBehavior.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

constexpr ZORMoveData MOVE{0, 1, 1};

class ZORGameLogicTest : public SmallTableTest {
 protected:
  std::string Log() { return std::exchange(logic->log, {}); }
  engine::Ref<ZORMessageBoxController> Box() { return game.ui()->GetShowingUI<ZORMessageBoxController>(); }
};

// --- Dealing ---

TEST_F(ZORGameLogicTest, ADealEndsAfterItsAnimationOrByItself) {
  logic->DealGame(engine::Make<TableDeal>(), false);
  EXPECT_EQ(logic->gameState(), ZORGameLogic::State::Dealing);
  game.Run(0.1);
  EXPECT_EQ(Log(), "animate ");
  game.Run(1.5);
  EXPECT_EQ(Log(), "");
  game.Run(0.6);  // the animation hasn't reported its end, so the dealing ends after some time
  EXPECT_EQ(Log(), "dealt ");
  EXPECT_EQ(logic->gameState(), ZORGameLogic::State::Normal);

  logic->DealGame(engine::Make<TableDeal>(), false);
  game.Run(0.1);
  logic->FinishDealAnimationImmediately();
  game.Run(3.0);
  EXPECT_EQ(Log(), "animate dealt ");
}

TEST_F(ZORGameLogicTest, WhatCannotBeDealtLeavesTheGameAsItIs) {
  Deal();
  const auto deal = logic->currDealBase();
  logic->HandleMoveMade(MOVE);
  logic->DealGame(nullptr, false);
  logic->DealGame(engine::Make<TableDeal>(ZORDealBaseType::Invalid), false);
  EXPECT_EQ(logic->currDealBase(), deal);
  EXPECT_EQ(logic->totalMovesMade(), 1);
  EXPECT_EQ(Log(), "");
}

TEST_F(ZORGameLogicTest, OnlyTheLatestDealGoesOnAfterItsAd) {
  // An ad that goes on until the test closes it.
  struct Ads : ZORAdManager {
    void DoFirstUpdate() override {}
    bool DisplayAd(const engine::Function<bool()>&, engine::Callback<> started, engine::Callback<> finished,
                   engine::Callback<>) override {
      started();
      close.push_back(finished);
      return true;
    }
    std::vector<engine::Callback<>> close;
  };
  const auto ads = Add<Ads>();
  logic->wantsAd = true;
  logic->DealGame(engine::Make<TableDeal>(), false);
  logic->DealGame(engine::Make<TableDeal>(), false);
  ASSERT_EQ(ads->close.size(), 2u);
  Log();
  ads->close[0]();
  game.Run(0.1);
  EXPECT_EQ(Log(), "");
  ads->close[1]();
  game.Run(0.1);
  EXPECT_EQ(Log(), "animate ");
}

TEST_F(ZORGameLogicTest, AnEntryPointCountsForOneDealOnly) {
  logic->SetLastKnownEntryPoint("PlayMenu");
  Deal();
  EXPECT_EQ(logic->currDealBase()->dealEntryPoint(), "PlayMenu");
  Deal();
  EXPECT_EQ(logic->currDealBase()->dealEntryPoint(), "");
}

// --- Moves ---

TEST_F(ZORGameLogicTest, MovesAreRecordedWithWhatUndoesThem) {
  Deal();
  int numAttempts = 0;
  logic->HandleMoveMade({0, 1, 0}, engine::Callback<>([&numAttempts] { ++numAttempts; }));  // a move that isn't allowed
  EXPECT_EQ(numAttempts, 1);
  EXPECT_EQ(logic->totalMovesMade(), 0);
  game.Run(1.0);
  EXPECT_EQ(logic->gameplayTime(), 0.0f);  // the clock waits for the first move

  logic->HandleMoveMade(MOVE);
  logic->HandleMoveMade({1, 0, 1, -1, true}, nullptr, false);
  EXPECT_EQ(logic->totalMovesMade(), 2);
  EXPECT_EQ(logic->totalMovesMadeNoUndos(), 1);
  EXPECT_EQ(logic->player->movesMade, 1);
  EXPECT_TRUE(logic->GetLastMoveMadeData()->isUndo);
  game.Run(1.0);
  EXPECT_NEAR(logic->gameplayTime(), 1.0f, 0.1f);
}

TEST_F(ZORGameLogicTest, TheClockRestsUnderAMessageAndGoesOnWithTheNextMove) {
  Deal();
  logic->HandleMoveMade(MOVE);
  game.Run(1.5);
  logic->PauseGameplayTimerIfNeeded();
  game.Run(1.0);
  logic->AdjustGameplayTimerForResumedFocus();
  EXPECT_EQ(logic->gameplayTime(), 2.0f);
  game.Run(1.0);
  EXPECT_EQ(logic->gameplayTime(), 2.0f);
  logic->HandleMoveMade(MOVE);
  game.Run(0.5);
  EXPECT_NEAR(logic->gameplayTime(), 2.5f, 0.1f);
}

TEST_F(ZORGameLogicTest, UndoGoesOnWhileItIsHeld) {
  const auto behavior = engine::Make<ZORHoldUndoBehavior>();
  behavior->delayUntilNextTrigger = engine::Curve::Line(0.0f, 0.5f, 2.0f, 0.1f);
  behavior->numPromptsToUser = 1;
  behavior->individualUndoThreshold = 2;
  logic->holdUndoBehavior = behavior;
  Deal();
  logic->StartHoldUndoBehavior();
  game.Run(0.4);
  EXPECT_EQ(Log(), "");
  EXPECT_FALSE(logic->isPerformingHoldUndo());
  game.Run(0.7);
  EXPECT_EQ(Log(), "undo undo ");
  logic->StopHoldUndoBehavior();
  EXPECT_TRUE(logic->isPerformingHoldUndo());  // otherwise letting go of the button would undo another move
  game.Run(0.3);
  EXPECT_FALSE(logic->isPerformingHoldUndo());
  EXPECT_EQ(Log(), "");
}

TEST_F(ZORGameLogicTest, AfterManySingleUndosThePlayerIsToldOnceToHoldTheButton) {
  const auto behavior = engine::Make<ZORHoldUndoBehavior>();
  behavior->numPromptsToUser = 1;
  behavior->individualUndoThreshold = 2;
  logic->holdUndoBehavior = behavior;
  Deal();
  for (int i = 0; i < 2; ++i) logic->PerformUndo();
  logic->HandleMoveMade(MOVE);
  for (int i = 0; i < 2; ++i) logic->PerformUndo();
  EXPECT_FALSE(Box());
  logic->PerformUndo();
  ASSERT_TRUE(Box());
  Box()->Dismiss();
  game.Run(1.0);
  for (int i = 0; i < 5; ++i) logic->PerformUndo();
  EXPECT_FALSE(Box());
}

// --- No more moves, and lost deals ---

TEST_F(ZORGameLogicTest, WithoutMovesThePlayerIsOfferedAnotherDeal) {
  Deal();
  logic->isOutOfMoves = true;
  logic->ScheduleOutOfMovesCheck(3.0f);
  game.Run(2.0);
  logic->ScheduleOutOfMovesCheck(3.0f);  // as after another move
  game.Run(7.5);
  EXPECT_FALSE(Box());
  game.Run(1.0);
  ASSERT_TRUE(Box());
  Box()->currentlyDisplayedElement()->button2->onClick.Trigger();
  EXPECT_EQ(Log(), "next ");
  game.Run(1.0);

  Deal(engine::Make<TableDeal>(ZORDealBaseType::Daily));
  EXPECT_FALSE(logic->AttemptToShowOutOfMovesMessage());
}

TEST_F(ZORGameLogicTest, TheOutOfMovesMessageIsDroppedWhileAnotherMessageIsOpen) {
  Deal();
  logic->isOutOfMoves = true;
  logic->ScheduleOutOfMovesCheck(0.0f);
  const auto other = game.ui()->CreateMessageBox();
  game.ui()->ShowMessageBox(other);
  game.Run(6.0);
  EXPECT_EQ(Box(), other);
  other->Dismiss();
  game.Run(7.0);
  EXPECT_FALSE(Box());
  logic->ScheduleOutOfMovesCheck(3.0f);
  game.Run(8.5);
  EXPECT_TRUE(Box());
}

TEST_F(ZORGameLogicTest, ADealIsLostOnceItWasTouchedUnlessTheSameCardsAreDealtAgain) {
  const auto another = engine::Make<TableDeal>();
  another->LoadEncodedDealOrder("2111");
  const auto move = [this] {
    game.Run(3.0);
    logic->HandleMoveMade(MOVE);
    Log();
  };
  Deal();
  logic->DealGame(another, false);
  EXPECT_EQ(Log(), "");
  move();
  logic->DealGame(engine::Make<TableDeal>(), false);
  EXPECT_EQ(Log(), "lost ");
  EXPECT_EQ(logic->lastGameScoreInfo(), "lost");
  move();
  logic->DealReplay();
  EXPECT_EQ(Log(), "");
  move();
  logic->DealGame(another, false);
  EXPECT_EQ(Log(), "lost ");
}

// --- Wins ---

TEST_F(ZORGameLogicTest, AWinAlwaysReachesItsSteps) {
  for (const bool fails : {false, true}) {
    Deal();
    logic->HandleMoveMade(MOVE);
    logic->statisticsFail = fails;
    logic->OnGameWon();
    logic->OnGameWon();  // a second call must not win the deal again
    EXPECT_EQ(Log(), "won steps ");
    ASSERT_TRUE(logic->gameWonResultBase());
    EXPECT_EQ(logic->gameWonResultBase()->score(), fails ? 0 : 7);
    EXPECT_FALSE(logic->IsGameInProgress());
    EXPECT_EQ(logic->lastGameScoreInfo(), "Won");
  }
}

TEST_F(ZORGameLogicTest, ASaveCompletesAPendingWinFirst) {
  Deal();
  logic->isWinPending = true;
  app->SavePreferences({.force = true, .beforeFirstUpdate = true});
  EXPECT_EQ(Log(), "won steps ");
  // The saved game contains the win.
  auto& saved = ZORStorageManager::instance()->GetAndReloadStorageReader(engine::Folders::Data());
  EXPECT_EQ(saved.GetString("LastGameScoreInfo", ""), "Won");
}

// --- A solution that is shown ---

TEST_F(ZORGameLogicTest, AShownSolutionLeavesThePlayersGameAlone) {
  struct Replayer : ZORDealReplayer {
    using ZORDealReplayer::ZORDealReplayer;
    bool IsActive() const override { return isActive; }
    bool isActive = true;
  };
  Deal();
  logic->HandleMoveMade(MOVE);
  const auto replayer = engine::Make<Replayer>(*logic);
  logic->replayer = replayer;
  EXPECT_FALSE(logic->IsGameInProgress());
  logic->HandleMoveMade(MOVE);
  logic->HandleMoveMade(MOVE);
  EXPECT_EQ(logic->totalMovesMade(), 2);
  EXPECT_EQ(logic->GetLogicStateForGoal().movesMade, 1);
  replayer->isActive = false;
  EXPECT_EQ(logic->totalMovesMade(), 1);
  EXPECT_TRUE(logic->IsGameInProgress());
}

}  // namespace
}  // namespace ZOR
