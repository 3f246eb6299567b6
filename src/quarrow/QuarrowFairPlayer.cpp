#include "quarrow/QuarrowFairPlayer.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

// The deals of the game's files are won in at least 5 % of all plays, so this many plays find a solution.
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

}  // namespace

QuarrowBoard PlayOnce(const QuarrowBoard& deal, QuarrowShuffles shuffles, engine::Random& random,
                      std::vector<QuarrowMove>& played) {
  played.clear();
  QuarrowBoard board = deal;
  for (bool shuffled = false;; shuffled = true) {
    for (auto moves = GetUsefulMovesList(board); !moves.empty(); moves = GetUsefulMovesList(board)) {
      const QuarrowMove move = ChooseMove(board, moves, random);
      board.Move(move);
      played.push_back(move);
    }
    if (board.HasGameBeenWon() || shuffled || shuffles == QuarrowShuffles::None) return board;
    PerformMiniShuffle(board, deal);
    played.emplace_back();
  }
}

std::vector<QuarrowWin> PlayOften(const QuarrowBoard& deal, int32_t seed, QuarrowShuffles shuffles) {
  engine::Random random(seed);
  std::vector<QuarrowWin> wins;
  std::vector<QuarrowMove> moves;
  for (int play = 0; play < kQuarrowPlays; ++play) {
    if (!PlayOnce(deal, shuffles, random, moves).HasGameBeenWon()) continue;
    wins.push_back({static_cast<int>(moves.size()), std::ranges::any_of(moves, &QuarrowMove::IsNone)});
  }
  return wins;
}

int MeasureWinRate(const QuarrowBoard& deal, int32_t seed, QuarrowShuffles shuffles) {
  const int wins = static_cast<int>(PlayOften(deal, seed, shuffles).size());
  return (wins * 100 + kQuarrowPlays / 2) / kQuarrowPlays;
}

std::vector<QuarrowMove> FindSolution(const QuarrowBoard& deal) {
  engine::Random random(0);
  std::vector<QuarrowMove> moves;
  for (const QuarrowShuffles shuffles : {QuarrowShuffles::None, QuarrowShuffles::One}) {
    for (int play = 0; play < kPlaysForSolution; ++play) {
      if (PlayOnce(deal, shuffles, random, moves).HasGameBeenWon()) return moves;
    }
  }
  return {};
}

}  // namespace ZOR
