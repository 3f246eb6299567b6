#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "quarrow/QuarrowDealOrder.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

using enum QuarrowLoneAces;

// Only Aces in the first column may still have legal moves. The move finder leaves these moves out, since an Ace gains
// nothing in another row.
void ExpectNoOtherMoves(const QuarrowBoard& board) {
  for (int8_t from = 0; from < QuarrowBoard::kCells; ++from) {
    for (int8_t to = 0; to < QuarrowBoard::kCells; ++to) {
      if (!board.CanMoveBeMade({from, to})) continue;
      ASSERT_TRUE(board.cells[from].IsAce() && QuarrowBoard::Column(from) == 0);
    }
  }
}

void PlayUntilStuck(QuarrowBoard& board, engine::Random& random) {
  int moves = 0;
  for (auto useful = GetUsefulMovesList(board); !useful.empty(); useful = GetUsefulMovesList(board)) {
    const QuarrowMove move = useful[random.Next(0, useful.size())];
    ASSERT_TRUE(board.CanMoveBeMade(move));
    ASSERT_EQ(GetBestMove(board, move.from), move);
    const QuarrowBoard before = board;
    board.Move(move);
    ASSERT_TRUE(board.IsWhole());
    ASSERT_GE(board.GetNumLockedCards(Locked), before.GetNumLockedCards(Locked));
    for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
      if (before.IsLocked(cell, Movable)) {
        ASSERT_EQ(board.cells[cell], before.cells[cell]);
      }
    }
    ASSERT_LT(++moves, 100);  // the moves must come to an end
  }
  ExpectNoOtherMoves(board);
}

TEST(RandomPlay, KeepsTheRulesOverThousandsOfDeals) {
  engine::Random random(7);
  int wins = 0;
  for (int32_t seed = 0; seed < 3000; ++seed) {
    const QuarrowBoard deal = GetShuffledDeal(seed, seed % 2 ? QuarrowAces::AtRandom : QuarrowAces::InFirstColumn);
    QuarrowBoard board = deal;
    PlayUntilStuck(board, random);
    if (!board.HasGameBeenWon()) {
      const QuarrowBoard stuck = board;
      PerformMiniShuffle(board, deal);
      ASSERT_TRUE(board.IsWhole());
      ASSERT_GE(board.GetNumLockedCards(Locked), stuck.GetNumLockedCards(Locked));
      for (int row = 0; row < QuarrowBoard::kRows; ++row) {
        if (stuck.GetRunLength(row) == 6) continue;
        ASSERT_EQ(board.GetRunLength(row), stuck.GetRunLength(row));
        ASSERT_TRUE(board.cells[QuarrowBoard::Cell(row, stuck.GetRunLength(row))].IsGap());
      }
      PlayUntilStuck(board, random);
    }
    wins += board.HasGameBeenWon();
    ASSERT_EQ(board.HasGameBeenWon(), board.GetNumLockedCards(Movable) == QuarrowBoard::kCards);
    if (HasFatalFailure()) FAIL() << "deal " << seed;
  }
  EXPECT_GT(wins, 500);
}

}  // namespace
}  // namespace ZOR
