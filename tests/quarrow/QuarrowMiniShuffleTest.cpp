#include "quarrow/QuarrowMiniShuffle.h"

#include <gtest/gtest.h>

#include "quarrow/Boards.h"

namespace ZOR {
namespace {

TEST(QuarrowMiniShuffle, LaysTheFreeCardsBehindTheRunsAndAGap) {
  const QuarrowBoard board = Board(
      "AS 2S 3S 4S 5S 6S 6H"  // this row is complete, so only its last cell takes part
      " AD 2D 3D 2H -- -- 3H"
      " 2C AC 4H 5H 3C 4C 5C"
      " AH -- 6C 4D 5D 6D --");
  const std::vector<QuarrowCard> cards = GetMiniShuffleCards(board);
  const QuarrowBoard expectedCards = Board("-- 4D 5D 6D AC 2C 3C 4C 5C 6C 2H 3H 4H 5H 6H");
  EXPECT_TRUE(std::equal(cards.begin(), cards.end(), expectedCards.cells.begin()));
  EXPECT_EQ(cards.size(), 15u);

  QuarrowBoard after = board;
  PerformMoves(after, GetMiniShuffleMoves(board, cards));
  EXPECT_EQ(after, Board("AS 2S 3S 4S 5S 6S --"
                         " AD 2D 3D -- 4D 5D 6D"
                         " -- AC 2C 3C 4C 5C 6C"
                         " AH -- 2H 3H 4H 5H 6H"));
}

TEST(QuarrowMiniShuffle, SeedFollowsFromTheDealtBoard) {
  const QuarrowBoard dealt = Board(
      "-- -- -- -- AS 2S 3S 4S 5S 6S AD 2D 3D 4D 5D 6D"
      " AC 2C 3C 4C 5C 6C AH 2H 3H 4H 5H 6H");
  EXPECT_EQ(GetMiniShuffleSeed(dealt, 0), 65535);
  EXPECT_EQ(GetMiniShuffleSeed(dealt, 1), 65536);
}

}  // namespace
}  // namespace ZOR
