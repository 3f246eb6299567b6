#pragma once

#include <cstdint>
#include <vector>

#include "quarrow/QuarrowBoard.h"

namespace engine {
class Random;
}

namespace ZOR {

// Simulates a player, to find out how hard deals are and how they can be won.
//
// The simulated player only makes moves that the game would show as hints, and looks one move ahead. The best move
// leaves many useful moves and locks many cards. A useful move counts twice as much as a locked card, and small random
// errors are added. Without useful moves, the player uses the mini-shuffle if it's allowed, or loses.

enum class QuarrowShuffles : uint8_t { None, One };

struct QuarrowWin {
  int moves = 0;  // the mini-shuffle counts as one move
  bool wasShuffled = false;
};

// Plays a deal once and returns the board at the end. In "played", an empty move stands for the mini-shuffle.
QuarrowBoard PlayOnce(const QuarrowBoard& deal, QuarrowShuffles shuffles, engine::Random& random,
                      std::vector<QuarrowMove>& played);

// How often a deal is played to measure its win rate.
constexpr int kQuarrowPlays = 300;

// Plays a deal kQuarrowPlays times and returns the wins. The seed determines the player's random errors.
std::vector<QuarrowWin> PlayOften(const QuarrowBoard& deal, int32_t seed,
                                  QuarrowShuffles shuffles = QuarrowShuffles::One);

// The result is in percent.
int MeasureWinRate(const QuarrowBoard& deal, int32_t seed, QuarrowShuffles shuffles = QuarrowShuffles::One);

// Returns the moves that win a deal, or an empty list if no solution is found. The result is always the same. The
// mini-shuffle is only used if no solution without it is found.
std::vector<QuarrowMove> FindSolution(const QuarrowBoard& deal);

}  // namespace ZOR
