#include <gtest/gtest.h>

#include <limits>

#include "app/ZORUserSettings.h"
#include "cards/ZORDealAsset.h"
#include "engine/core/Log.h"
#include "engine/device/Input.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/game/toolbar/ZORToolbarElements.h"

namespace ZOR {
namespace {

// A single move completes the first row of this deal.
constexpr const char* ALMOST_A_ROW =
    "AS 2S 3S 4S 5S -- -- 6S AH 2H 3H 4H 5H 6H AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --";

// The celebration darkens the cards of a complete row one after another. There are four such celebrations, which take
// turns.
TEST(InterruptedPlayTest, TheCelebrationOfARowDoesNotChangeTheNextDeal) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  for (int32_t way = 0; way < 4; ++way) {
    logic->HandleMoveMade({.fromStackIdx = 7, .toStackIdx = 5, .numCards = 1});
    game.Run(0.7);
    logic->DealReplay();
    logic->FinishDealAnimationImmediately();
    game.Run(1.0);
    EXPECT_EQ(game.Card("6S")->GetLeftVertexColor(), QuarrowGameLogic::CARD_HIGHLIGHT_COLOR) << way;
    EXPECT_EQ(game.Card("5S")->GetLeftVertexColor(), QuarrowGameLogic::CARD_SHADED_COLOR) << way;
  }
}

TEST(InterruptedPlayTest, NothingIsShuffledWhileARowIsCelebrated) {
  TableGame game(ALMOST_A_ROW, {}, TableGame::Type::Random);
  const auto logic = game.logic();
  logic->HandleMoveMade({.fromStackIdx = 7, .toStackIdx = 5, .numCards = 1});
  game.Run(0.5);
  game.Tap("Shuffle");
  game.Run(3.0);
  EXPECT_EQ(logic->GetNumMiniShufflesUsed(), 0);
  game.Tap("Shuffle");
  EXPECT_EQ(logic->GetNumMiniShufflesUsed(), 1);
}

// The celebration removes the grey shade from the cards. The next deal must have the shade again.
TEST(InterruptedPlayTest, TheCelebrationOfAWinDoesNotChangeTheNextDeal) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  const auto deal = engine::Make<QuarrowDeal>(ZORDealBase::Type::Random);
  deal->LoadEncodedDealOrder(ZORDealAsset::GetEncodedStringForDeal(
      "AS 2S 3S 4S 5S 7S 6S AH 2H 3H 4H 5H 6H 7S AC 2C 3C 4C 5C 6C 7S AD 2D 3D 4D 5D 6D 7S"));
  logic->DealGame(deal, false);
  logic->FinishDealAnimationImmediately();
  logic->HandleMoveMade({.fromStackIdx = 6, .toStackIdx = 5, .numCards = 1});
  ASSERT_TRUE(game.RunUntil([&] { return logic->IsDoingWinningSequence(); }));
  logic->DealReplay();
  logic->FinishDealAnimationImmediately();
  game.Run(5.0);
  EXPECT_EQ(game.Card("5S")->GetLeftVertexColor(), QuarrowGameLogic::CARD_SHADED_COLOR);
}

TEST(InterruptedPlayTest, ADealMayBeGivenUpInTheFrameInWhichItIsDealt) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  logic->HandleMoveMade({.fromStackIdx = 7, .toStackIdx = 5, .numCards = 1});
  int32_t errors = 0;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&errors](engine::LogLevel level, const std::string&) { errors += level == engine::LogLevel::Error; });
  QuarrowGameManager::AsGM()->baseSettings().isAudioEnabled = false;  // without sounds, the cards are dealt at once
  logic->DealReplay();
  logic->LoseGame(true);
  game.Run(1.0);
  EXPECT_EQ(errors, 0);
}

// The first click moves a card away, so the second click would hit the card beside it.
TEST(InterruptedPlayTest, ADoubleClickAtTheEdgeOfACardPlaysNoNeighbour) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D -- 4D 5D 6D", {},
                 ZORDealBaseType::Random);
  game.Run(1.0);
  const auto placeOf = [&game](const char* card) { return Game::PlaceOf(game.Card(card)->object()); };
  const glm::vec2 four = placeOf("4D"), five = placeOf("5D"), edge = glm::mix(four, five, 0.47f);
  for (int i = 0; i < 2; ++i) {
    game.Tap(edge);
    game.Run(0.13);
  }
  EXPECT_NE(placeOf("4D"), four);
  EXPECT_EQ(placeOf("5D"), five);
  game.Tap(five);
  game.Run(0.5);
  EXPECT_NE(placeOf("5D"), five) << "who is quick";
}

// A click with a moving mouse counts as a short drag, and the card flies back.
TEST(InterruptedPlayTest, ACardThatFliesBackCanBePlayedAtOnce) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D -- 4D 5D 6D", {},
                 ZORDealBaseType::Random);
  game.Run(1.0);
  const glm::vec2 four = Game::PlaceOf(game.Card("4D")->object());
  game.Drag(four, four + glm::vec2(0, -60), 0.1);
  game.Run(0.15);
  game.Tap(four);
  game.Run(1.0);
  EXPECT_EQ(game.logic()->logicState().moveDataStack.size(), 1u);
}

// The second click hits the flying Ace and must not send it to another gap. After a long frame, both clicks arrive
// together.
TEST(InterruptedPlayTest, ADoubleClickPlaysAnAceOnce) {
  for (const double longFrame : {0.02, 0.1, 0.4}) {
    TableGame game("-- AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C AD 2D 3D 4D 5D -- 6D", {},
                   ZORDealBaseType::Random);
    game.Run(1.0);
    const glm::vec2 place = Game::PlaceOf(game.Card("AS")->object());
    engine::Input::TouchBegan(0, place);
    game.Step();
    engine::Input::TouchEnded(0, place);
    engine::Input::TouchBegan(0, place);
    engine::Input::TouchEnded(0, place);
    game.Step(longFrame);
    game.Run(1.0);
    EXPECT_EQ(game.logic()->logicState().moveDataStack.size(), 1u) << longFrame;
  }
}

// A tap on a card that can't move lets the cards of its rank wiggle.
TEST(InterruptedPlayTest, ACardThatWigglesIsPlayedThoughAnotherOneFliesOverIt) {
  TableGame game("AS 2S 5S 6S 2H 3H -- AH 3C -- 4H 5H 6H 4C AD 2D 6D 3D 5D 4D -- AC 2C 5C 6C 3S 4S --", {},
                 ZORDealBaseType::Random);
  game.Run(1.0);
  const auto placeOf = [&game](const char* card) { return Game::PlaceOf(game.Card(card)->object()); };
  for (const glm::vec2 place : {placeOf("4D"), placeOf("4C"), placeOf("4H")}) {
    game.Tap(place);
    game.Run(0.17);
  }
  EXPECT_EQ(game.logic()->logicState().moveDataStack.size(), 2u);
}

// The end of an event removes its deal from the table.
TEST(InterruptedPlayTest, ADealThatIsRemovedEndsItsAnimationsWithoutErrors) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  int32_t errors = 0;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&errors](engine::LogLevel level, const std::string&) { errors += level == engine::LogLevel::Error; });
  for (const bool isShuffled : {true, false}) {
    game.Deal(ALMOST_A_ROW);
    if (isShuffled) {
      logic->PerformMiniShuffle();
    } else {
      logic->HandleMoveMade({.fromStackIdx = 7, .toStackIdx = 5, .numCards = 1});
    }
    game.Run(0.1);
    QuarrowGameManager::AsGM()->ClearCurrDeal();
    game.Run(3.0);
    EXPECT_EQ(errors, 0) << isShuffled;
  }
}

// A link or a second copy of the game may ask for the next deal at any moment.
TEST(InterruptedPlayTest, AWinCountsThoughTheNextDealComesBeforeItsLastCardHasLanded) {
  AlmostWonGame game;
  const auto logic = game.logic();
  const int32_t before = logic->stats()->GetNumGamesEverWon();
  game.Tap(game.Card("6D")->object());
  ASSERT_TRUE(logic->IsWaitingOnAnimationForGameWon());
  logic->DealNextGame();
  EXPECT_EQ(logic->stats()->GetNumGamesEverWon(), before + 1);
  game.Run(3.0);
  EXPECT_TRUE(logic->CanCardsBeTouchedRightNow());
  EXPECT_TRUE(QuarrowUIManager::gameInstance()->toolBar->currentlyDisplayedElement()->GetToolbarButtonIsInteractable(
      ZORToolbarButtons::Play));
}

// An event may limit the number of moves, and the winning move may be one too many.
TEST(InterruptedPlayTest, ADealThatIsLostWithItsLastMoveIsNotWonLater) {
  AlmostWonGame game;
  const auto logic = game.logic();
  const int32_t before = logic->stats()->GetNumGamesEverWon();
  game.Tap(game.Card("6D")->object());
  logic->LoseGame(false);
  game.Step();
  EXPECT_FALSE(logic->IsWaitingOnAnimationForGameWon());
  game.Run(3.0);
  EXPECT_EQ(logic->stats()->GetNumGamesEverWon(), before);
}

// A damaged save may contain the largest possible numbers.
TEST(InterruptedPlayTest, CountersStayAtTheirLimit) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  constexpr int32_t LIMIT = std::numeric_limits<int32_t>::max();
  QuarrowGameLogicState& state = logic->logicState();
  state.movesMade = state.hintsUsed = state.undosUsed = LIMIT;
  logic->PerformHints();
  logic->HandleMoveMade({.fromStackIdx = 14, .toStackIdx = 20, .numCards = 1});
  logic->HandleMoveMade({.fromStackIdx = 7, .toStackIdx = 5, .numCards = 1});
  ASSERT_TRUE(game.RunUntil([&] {
    logic->PerformUndo();
    return logic->logicState().moveDataStack.empty();
  }));
  EXPECT_EQ(state.movesMade, LIMIT);
  EXPECT_EQ(state.hintsUsed, LIMIT);
  EXPECT_EQ(state.undosUsed, LIMIT);
}

// The move that completes a row may also lose the level. The player can then take the move back during the celebration.
TEST(InterruptedPlayTest, AMoveThatCompletedARowIsTakenBackWhileThatIsCelebrated) {
  TableGame game(ALMOST_A_ROW);
  const QuarrowBoard before = game.logic()->GetBoard();
  game.Tap(game.Card("6S")->object());
  game.Run(0.4);
  EXPECT_NE(game.logic()->GetBoard(), before);
  game.logic()->PerformUndoAtOnce();
  EXPECT_EQ(game.logic()->GetBoard(), before);
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
}

TEST(InterruptedPlayTest, UndoWorksAtOnceWhenTheScreenChangesWhileARowIsCelebrated) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  logic->HandleMoveMade({.fromStackIdx = 7, .toStackIdx = 5, .numCards = 1});
  game.Run(0.4);
  EXPECT_EQ(logic->GetNumSuitsComplete(), 3);
  game.Resize({.width = 1920, .height = 1080});
  logic->PerformUndo();
  EXPECT_EQ(logic->GetNumSuitsComplete(), 2);
}

// Escape undoes a move, even while a finger rests on a card.
TEST(InterruptedPlayTest, AnUndoneMiniShuffleTakesTheCardFromTheFinger) {
  TableGame game(ALMOST_A_ROW);
  const auto logic = game.logic();
  const auto isReady = [&] { return logic->CanCardsBeTouchedRightNow(); };
  logic->PerformMiniShuffle();
  ASSERT_TRUE(game.RunUntil(isReady));
  game.Press(game.PlaceOf(game.Card("6S")->object()));
  logic->PerformUndo();
  game.Release();
  EXPECT_TRUE(game.RunUntil(isReady));
  EXPECT_EQ(logic->GetNumSuitsComplete(), 2);  // as before the mini-shuffle
}

}  // namespace
}  // namespace ZOR
