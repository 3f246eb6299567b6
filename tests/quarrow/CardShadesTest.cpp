#include <gtest/gtest.h>

#include "harness/TableGame.h"

namespace ZOR {
namespace {

// A complete row is shaded little by little while it is celebrated, in one of four ways. Successive deals take turns.
TEST(CardShadesTest, ARowThatIsStillCelebratedLeavesTheNextDealAlone) {
  TableGame game("AS 2S 3S 4S 5S -- -- 6S AH 2H 3H 4H 5H 6H AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --");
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

}  // namespace
}  // namespace ZOR
