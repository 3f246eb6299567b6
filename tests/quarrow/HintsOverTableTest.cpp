#include <gtest/gtest.h>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "tween/ZORTweenerBase.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/game/header/ZORHintsBannerController.h"
#include "ui/game/header/ZORHintsBannerElements.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {
namespace {

// Hints and notices have the same place below the cards.
class HintsOverTableTest : public testing::Test {
 protected:
  using ToastType = ZORToastManagerToastType;
  static constexpr const char* SEVERAL_MOVES =
      "AS 2S 3S 4S -- 6H 5D AH 2H 5S 3H -- 4D 6S AC 2C 3C 4C 5C 6C -- AD 2D 3D 5H 4H -- 6D";

  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  static bool IsHintShowing() { return ui()->hintBanner->object()->isActiveInTree(); }
  static bool IsNoticeShowing() { return ui()->toastManager->IsToastOfTypeShowing(ToastType::DealInfo); }
  static void Tell(const char* text) {
    const auto notice = engine::Make<ZORToastConfig>(text, ToastImages::None, 4.0f);
    notice->canBeDismissedEarly = false;
    ui()->EnqueueToast(ToastType::DealInfo, notice);
  }
};

TEST_F(HintsOverTableTest, HintsThatThePlayerAsksForComeBeforeNotices) {
  AlmostWonGame game;
  game.Deal(SEVERAL_MOVES, TableGame::Type::Random);
  Tell("The first notice");
  Tell("The second notice");
  game.Run(1.0);
  ASSERT_TRUE(IsNoticeShowing());
  game.logic()->PerformHints();
  game.Run(0.7);
  game.SavePicture("hint after notice");
  EXPECT_EQ(ui()->hintBanner->currentlyDisplayedElement()->hintLabel->text(), "Possible move 1 of 3");
  EXPECT_TRUE(IsHintShowing());
  EXPECT_FALSE(IsNoticeShowing());
  ASSERT_TRUE(game.RunUntil([] { return !IsHintShowing(); }, 20.0));
  game.Run(0.5);
  EXPECT_TRUE(IsNoticeShowing());
}

TEST_F(HintsOverTableTest, AnArrowPointsAtACardFromBelow) {
  TableGame game(SEVERAL_MOVES);
  const engine::Ref<ZORCard> card = game.Card("6H");
  const QuarrowUIManager::HintArrowTweens tweens = ui()->ShowHintArrow(*card->transform(), 0.5f, 0.0f, 3.0f);
  tweens.fade->Start();
  tweens.bounce->Start();
  game.Run(1.0);
  game.SavePicture("hint arrow");
  EXPECT_FLOAT_EQ(ui()->emphasizedHintsArrow->color().a, 1.0f);
  const glm::vec2 arrow = Game::PlaceOf(ui()->emphasizedHintsArrow->object()), at = Game::PlaceOf(card->object());
  EXPECT_NEAR(arrow.x, at.x, 1.0f);
  EXPECT_LT(arrow.y, at.y - card->transform()->localScale().y / 2.0f);
  EXPECT_GT(arrow.y, at.y - card->transform()->localScale().y * 2.0f);
  game.Run(4.0);
  EXPECT_FLOAT_EQ(ui()->emphasizedHintsArrow->color().a, 0.0f);
}

// The words of a lesson stay until the next move.
TEST_F(HintsOverTableTest, ANoticeWaitsForTheWordsOfALesson) {
  TableGame game(SEVERAL_MOVES);
  ASSERT_TRUE(game.RunUntil(IsHintShowing, 20.0));
  Tell("New goals");
  game.Run(3.0);
  game.SavePicture("words of a lesson");
  EXPECT_TRUE(IsHintShowing());
  EXPECT_FALSE(IsNoticeShowing());
  game.Tap(game.Card("5S")->object());
  EXPECT_TRUE(game.RunUntil(IsNoticeShowing, 2.0));
  EXPECT_FALSE(IsHintShowing());
}

TEST_F(HintsOverTableTest, NoneShowWhileTheCardsAreShuffled) {
  AlmostWonGame game;
  game.Deal(SEVERAL_MOVES, TableGame::Type::Random);
  game.logic()->PerformMiniShuffle();
  game.Run(0.2);
  game.logic()->PerformHints();
  EXPECT_FALSE(game.logic()->hintManagerBase()->ShowingHints());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  game.Run(0.5);
  game.logic()->PerformHints();
  EXPECT_TRUE(game.logic()->hintManagerBase()->ShowingHints());
}

// Some levels limit the number of hints.
TEST_F(HintsOverTableTest, APressThatShowsNothingUsesNoHint) {
  AlmostWonGame game;
  game.Deal(SEVERAL_MOVES, TableGame::Type::Random);
  const auto tapFourTimes = [&] {
    for (int32_t i = 0; i < 4; ++i) {
      game.Press(game.PlaceOf(Game::Find("Hint")));
      game.Run(0.1);  // a finger rests longer than a frame
      game.Release();
      game.Run(0.1);
    }
    return game.logic()->logicState().hintsUsed;
  };
  EXPECT_EQ(tapFourTimes(), 1);
  EXPECT_TRUE(IsHintShowing());
  game.logic()->PerformMiniShuffle();
  EXPECT_EQ(tapFourTimes(), 1);
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  EXPECT_EQ(tapFourTimes(), 2);
}

TEST_F(HintsOverTableTest, TheAdviceToShuffleTakesASecondLikeEachMove) {
  AlmostWonGame game;
  game.Deal("AS 3S 2S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --",
            TableGame::Type::Random);
  game.logic()->PerformHints();
  game.Run(0.6);
  game.SavePicture("advice to shuffle");
  EXPECT_TRUE(IsHintShowing());
  game.Run(0.6);
  EXPECT_FALSE(IsHintShowing());
}

// --- Stuck, with the shuffle used ---

class StuckTest : public HintsOverTableTest {
 protected:
  void GetStuck(TableGame::Type type) {
    game.Deal("AS 4H 5D 2C 6S 3D -- AH 6C 2S 5H 3S 4D -- AC 5S 6D 3H 2D 4C -- AD 2H 4S 6H 3C 5C --", type);
    game.logic()->PerformMiniShuffle();
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    while (!game.logic()->IsOutOfMoves()) {
      ASSERT_FALSE(game.logic()->HasGameBeenWon());
      game.logic()->HandleMoveMade(game.logic()->hintManager()->GetUsefulMovesList().front());
      game.Run(0.5);
    }
  }

  AlmostWonGame game;
};

TEST_F(StuckTest, OnlyTutorialDealsSayThatNoMoveIsLeft) {
  for (const auto type : {TableGame::Type::Tutorial, TableGame::Type::Random}) {
    GetStuck(type);
    game.Run(3.5);
    EXPECT_EQ(IsHintShowing(), type == TableGame::Type::Tutorial);
  }
}

TEST_F(StuckTest, AChallengeOffersToShowTheSolution) {
  GetStuck(TableGame::Type::Daily);
  ASSERT_TRUE(game.RunUntil([] { return static_cast<bool>(ui()->GetShowingUI<ZORMessageBoxController>()); }, 20.0));
  game.Run(0.5);
  game.SavePicture("stuck in a daily challenge");
  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([this] { return game.logic()->IsGameBeingReplayed(); }));
}

TEST_F(StuckTest, TheOfferOfANewDealWarnsWhenARowOfWinsWouldEnd) {
  game.WinToResults();
  game.Deal(AlmostWonGame::DEAL, TableGame::Type::Random);
  game.WinToResults();
  GetStuck(TableGame::Type::Random);
  ASSERT_TRUE(game.RunUntil([] { return static_cast<bool>(ui()->GetShowingUI<ZORMessageBoxController>()); }));
  game.Run(0.5);
  game.SavePicture("no moves left, and a row of wins");
  const auto box = ui()->GetShowingUI<ZORMessageBoxController>()->currentlyDisplayedElement();
  EXPECT_TRUE(box->mainText->text().ends_with(ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY)));
}

TEST_F(StuckTest, TheOfferOfANewDealIgnoresATapMeantForACard) {
  const auto isAsked = [] { return static_cast<bool>(ui()->GetShowingUI<ZORMessageBoxController>()); };
  GetStuck(TableGame::Type::Random);
  const auto inPlay = game.logic()->currDeal();
  ASSERT_TRUE(game.RunUntil(isAsked));
  game.Run(0.35);
  game.Tap("Button2");
  game.Run(1.0);
  EXPECT_TRUE(isAsked());
  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->currDeal() != inPlay; }));
}

class StuckAfterRestartTest : public FreshGame {};

TEST_F(StuckAfterRestartTest, ADealWithoutMovesStillSaysSo) {
  {
    AlmostWonGame game;
    const auto logic = game.logic();
    logic->UpdateTutorialDealToExitTutorial();
    game.Deal("AS 4H 5D 2C 6S 3D -- AH 6C 2S 5H 3S 4D -- AC 5S 6D 3H 2D 4C -- AD 2H 4S 6H 3C 5C --",
              TableGame::Type::Random);
    logic->PerformMiniShuffle();
    ASSERT_TRUE(game.RunUntil([&] { return logic->CanCardsBeTouchedRightNow(); }));
    while (!logic->IsOutOfMoves()) {
      logic->HandleMoveMade(logic->hintManager()->GetUsefulMovesList().front());
      game.Run(0.5);
    }
    ZORGameManagerBase::instance()->baseSettings().eventsEnabled = false;  // news of events would come first
    engine::Frame::Pause(true);
  }
  Game game("scenes/Main");
  const auto isAsked = [] { return QuarrowUIManager::gameInstance()->GetShowingUI<ZORMessageBoxController>(); };
  EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(isAsked()); }, 15.0));
}

}  // namespace
}  // namespace ZOR
