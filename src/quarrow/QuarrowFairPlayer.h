#pragma once

#include <cstdint>
#include <vector>

#include "quarrow/QuarrowBoard.h"

namespace engine {
class Random;
}

namespace ZOR {

// Plays deals to find out how hard they are and how they are won.
//
// A fair player knows the rules and looks one move ahead: of the moves that the game itself would hint at, he makes the
// one after which the most moves are open and the most cards are locked, where an open move counts twice as much as a
// locked card and his eye may be wrong by as much as one open move. When he is stuck he takes the mini-shuffle, if he
// may; when he is stuck again, he has lost.

enum class QuarrowShuffles : uint8_t { None, One };

struct QuarrowWin {
  int moves = 0;  // the mini-shuffle is one
  bool wasShuffled = false;
};

// The board as he leaves it, and his moves. An empty move is the mini-shuffle.
QuarrowBoard PlayOnce(const QuarrowBoard& deal, QuarrowShuffles shuffles, engine::Random& random,
                      std::vector<QuarrowMove>& played);

// So often he plays a deal to find out about it.
constexpr int kQuarrowPlays = 300;

// Those of his plays that he wins. The seed decides where his eye is wrong.
std::vector<QuarrowWin> PlayOften(const QuarrowBoard& deal, int32_t seed,
                                  QuarrowShuffles shuffles = QuarrowShuffles::One);

// Their share in percent.
int MeasureWinRate(const QuarrowBoard& deal, int32_t seed, QuarrowShuffles shuffles = QuarrowShuffles::One);

// The moves of a play that wins, the same ones each time; none when he doesn't find any. He takes the mini-shuffle only
// when he can't do without.
std::vector<QuarrowMove> FindSolution(const QuarrowBoard& deal);

}  // namespace ZOR
