/*
 * Plays a deal many times and returns the rounded percentage of wins. PlayAndWin moves until no
 * useful move is left, with one mini-shuffle on the way, and asks ChooseMove which move to make.
 */
#include "FairPlayer.h"

#include "engine/core/Random.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

using namespace ZOR;

namespace {

constexpr int kPlays = 300;

QuarrowMove ChooseMove(const QuarrowBoard& board, const QuarrowUsefulMoves& moves, engine::Random& random) {
  if (moves.size() == 1) return moves[0];
  QuarrowMove best;
  // Below any value, so the first move is taken. Later moves must be strictly better.
  int bestValue = -1;
  for (const QuarrowMove& move : moves) {
    QuarrowBoard after = board;
    after.Move(move);
    const int value = GetUsefulMovesList(after).size() * 4 + after.GetNumLockedCards(QuarrowLoneAces::Movable) * 2 +
                      random.Next(0, 5);
    if (value <= bestValue) continue;
    best = move;
    bestValue = value;
  }
  return best;
}

bool PlayAndWin(const QuarrowBoard& deal, engine::Random& random) {
  QuarrowBoard board = deal;
  // Runs at most twice: before the shuffle and after it.
  for (bool shuffled = false;; shuffled = true) {
    for (auto moves = GetUsefulMovesList(board); !moves.empty(); moves = GetUsefulMovesList(board)) {
      board.Move(ChooseMove(board, moves, random));
    }
    if (board.HasGameBeenWon()) return true;
    if (shuffled) return false;
    PerformMiniShuffle(board, deal);
  }
}

}  // namespace

int MeasureWinRate(const QuarrowBoard& deal, int32_t seed) {
  // All plays draw from one generator, so they can differ.
  engine::Random random(seed);
  int wins = 0;
  for (int play = 0; play < kPlays; ++play) wins += PlayAndWin(deal, random);
  // Adding half of kPlays rounds: 200 wins give 20150 / 300 = 67.
  return (wins * 100 + kPlays / 2) / kPlays;
}
