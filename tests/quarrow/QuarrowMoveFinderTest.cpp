#include "quarrow/QuarrowMoveFinder.h"

#include <gtest/gtest.h>

#include "quarrow/Boards.h"

namespace ZOR {
namespace {

std::vector<QuarrowMove> Useful(std::string_view text) {
  const QuarrowUsefulMoves moves = GetUsefulMovesList(Board(text));
  return {moves.begin(), moves.end()};
}

TEST(QuarrowMoveFinder, ShowsAcesFirstAndThoseThatMeetTheirTwoBeforeOthers) {
  const std::string_view board =
      "-- 3H 4H 5H AS -- 2H"
      " -- 2S 3S AD 2D 3D --"
      " AC 4S 5S 6S 2C 3C 4C"
      " AH 4D 5D 6D 5C 6C 6H";
  // The Ace of Spades moves to the gap before its Two, and the Ace of Diamonds to the first gap. Aces in the first
  // column stay there, and the Four of Diamonds has to wait.
  EXPECT_EQ(Useful(board), (std::vector<QuarrowMove>{{4, 7}, {10, 0}}));
  EXPECT_EQ(GetBestMove(Board(board), 14), (QuarrowMove{14, 0}));
}

TEST(QuarrowMoveFinder, AnAceInTheFirstColumnIsShownOnlyOnItsWayToItsTwo) {
  EXPECT_EQ(Useful("AS 3S 4S -- 2H 3H 4H"
                   " -- 2S -- -- -- -- --"
                   " AH 3C -- -- -- -- --"
                   " AD 4C"),
            (std::vector<QuarrowMove>{{0, 7}}));
}

TEST(QuarrowMoveFinder, CardsForGapsComeInReadingOrder) {
  EXPECT_EQ(Useful("AS 3D 6S -- 2S 4H --"
                   " AD 5S 5H -- 4D 2D 3S"
                   " AC 4S 3H 2C 5C 6C 6H"
                   " AH 4C 6D -- 5D 3C 2H"),
            (std::vector<QuarrowMove>{{9, 6}, {20, 10}}));
  EXPECT_EQ(Useful("AS -- 6S 3D 2S 4H --"
                   " AD -- 5H 6H 4D 2D 3S"
                   " AC 4S 3H 2C 5C 6C 5S"
                   " AH 4C 6D -- 5D 3C 2H"),
            (std::vector<QuarrowMove>{{4, 1}, {9, 6}, {12, 8}}));
}

}  // namespace
}  // namespace ZOR
