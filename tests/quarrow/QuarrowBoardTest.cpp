#include "quarrow/QuarrowBoard.h"

#include <gtest/gtest.h>

#include "quarrow/Boards.h"

namespace ZOR {
namespace {

using enum QuarrowLoneAces;

TEST(QuarrowBoard, CardsGoRightOfTheOneBeforeThem) {
  const QuarrowBoard board = Board(
      "-- 5H 6H -- -- 2C --"
      " AS -- 3S");
  const auto card = [](int rank, ZORCardSuit suit) { return QuarrowCard::Of(ZORCardRank{rank}, suit); };
  struct {
    int cell;
    QuarrowCard card;
    bool fits;
  } const cases[] = {
      {0, card(1, ZORCardSuit::Clubs), true},     // any Ace fits into the first column
      {0, card(2, ZORCardSuit::Clubs), false},    // only Aces fit into the first column
      {3, card(6, ZORCardSuit::Hearts), false},   // no card fits behind a Six
      {3, card(1, ZORCardSuit::Spades), false},   // an Ace fits only into the first column
      {4, card(2, ZORCardSuit::Spades), false},   // no card fits behind a gap
      {6, card(3, ZORCardSuit::Clubs), true},     // the next card of the same suit fits
      {6, card(3, ZORCardSuit::Spades), false},   //
      {7, card(1, ZORCardSuit::Hearts), false},   // this cell is taken
      {8, card(2, ZORCardSuit::Spades), true},    //
      {14, card(1, ZORCardSuit::Spades), true},   //
      {14, card(0, ZORCardSuit::Spades), false},  // a gap can't be moved
  };
  for (const auto& c : cases) EXPECT_EQ(board.CanAdd(c.cell, c.card), c.fits) << "cell " << c.cell;
}

TEST(QuarrowBoard, LoneAcesAreLockedOnlyForSomeOrWhenAllAreInPlace) {
  QuarrowBoard board = Board(
      "AH 2H 3H 4H 5S -- --"
      " AC -- 2C -- -- -- --"
      " AS -- -- -- -- -- --"
      " -- AD");
  EXPECT_FALSE(board.IsLocked(7, Movable));
  EXPECT_TRUE(board.IsLocked(7, Locked));
  EXPECT_TRUE(board.CanRemove(7));
  EXPECT_EQ(board.GetNumLockedCardsInRow(0), 4);
  EXPECT_FALSE(board.IsLocked(4, Locked));
  EXPECT_EQ(board.GetNumLockedCards(Movable), 4);
  EXPECT_EQ(board.GetNumLockedCards(Locked), 6);

  EXPECT_TRUE(board.CanMoveBeMade({22, 21}));
  EXPECT_FALSE(board.CanMoveBeMade({0, 21}));
  board.Move({22, 21});
  EXPECT_TRUE(board.AreAllAcesInPosition());
  EXPECT_FALSE(board.CanRemove(7));
  EXPECT_EQ(board.GetNumLockedCards(Movable), 7);
}

TEST(QuarrowBoard, IsWonWithFourRunsUpToTheSix) {
  QuarrowBoard board = Board(
      "AH 2H 3H 4H 5H 6H --"
      " AC 2C 3C 4C 5C 6C --"
      " AS 2S 3S 4S 5S 6S --"
      " AD 2D 3D 4D 5D -- 6D");
  EXPECT_EQ(board.GetNumSuitsComplete(), 3);
  EXPECT_FALSE(board.HasGameBeenWon());
  EXPECT_EQ(board.GetDesiredRankForGapImage(26), ZORCardRank::Six);
  EXPECT_EQ(board.GetDesiredRankForGapImage(6), ZORCardRank::Seven);
  EXPECT_EQ(board.GetDesiredRankForGapImage(27), ZORCardRank::None);
  board.Move({27, 26});
  EXPECT_TRUE(board.HasGameBeenWon());
}

TEST(QuarrowBoard, OnlyAWholeDealCanBeDealt) {
  QuarrowBoard board = Board(
      "AH 2H 3H 4H 5H 6H --"
      " AC 2C 3C 4C 5C 6C --"
      " AS 2S 3S 4S 5S 6S --"
      " AD 2D 3D 4D 5D 6D --");
  EXPECT_TRUE(board.IsWhole());
  board.cells[6].number = 25;
  EXPECT_FALSE(board.IsWhole());
  board.cells[6] = board.cells[0];
  EXPECT_FALSE(board.IsWhole());
  board.cells[0] = {};
  EXPECT_TRUE(board.IsWhole());
}

}  // namespace
}  // namespace ZOR
