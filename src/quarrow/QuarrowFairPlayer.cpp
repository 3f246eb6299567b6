#include "quarrow/QuarrowFairPlayer.h"

#include "engine/core/Random.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

constexpr int kPlays = 300;
// A deal of the files is won in one of twenty plays at least.
constexpr int kPlaysForSolution = 1000;

QuarrowMove ChooseMove(const QuarrowBoard& board, const QuarrowUsefulMoves& moves, engine::Random& random) {
  if (moves.size() == 1) return moves[0];
  QuarrowMove best;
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

// Whether he wins. His moves are added to the list, if there is one.
bool Play(const QuarrowBoard& deal, QuarrowShuffles shuffles, engine::Random& random,
          std::vector<QuarrowMove>* played) {
  QuarrowBoard board = deal;
  for (bool shuffled = false;; shuffled = true) {
    for (auto moves = GetUsefulMovesList(board); !moves.empty(); moves = GetUsefulMovesList(board)) {
      const QuarrowMove move = ChooseMove(board, moves, random);
      board.Move(move);
      if (played) played->push_back(move);
    }
    if (board.HasGameBeenWon()) return true;
    if (shuffled || shuffles == QuarrowShuffles::None) return false;
    PerformMiniShuffle(board, deal);
    if (played) played->emplace_back();
  }
}

}  // namespace

int MeasureWinRate(const QuarrowBoard& deal, int32_t seed, QuarrowShuffles shuffles) {
  engine::Random random(seed);
  int wins = 0;
  for (int play = 0; play < kPlays; ++play) wins += Play(deal, shuffles, random, nullptr);
  return (wins * 100 + kPlays / 2) / kPlays;
}

std::vector<QuarrowMove> FindSolution(const QuarrowBoard& deal) {
  engine::Random random(0);
  std::vector<QuarrowMove> moves;
  for (const QuarrowShuffles shuffles : {QuarrowShuffles::None, QuarrowShuffles::One}) {
    for (int play = 0; play < kPlaysForSolution; ++play) {
      moves.clear();
      if (Play(deal, shuffles, random, &moves)) return moves;
    }
  }
  return {};
}

}  // namespace ZOR
