#pragma once

#include <cstdint>

#include "quarrow/QuarrowBoard.h"

// Plays deals to find out how hard they are.
//
// A fair player knows the rules and looks one move ahead: of the moves that the game itself would hint at, he makes the
// one after which the most moves are open and the most cards are locked, where an open move counts twice as much as a
// locked card and his eye may be wrong by as much as one open move. When he is stuck he takes the mini-shuffle; when he
// is stuck again, he has lost. The win rate is the share of his plays that he wins, in percent; the seed decides where
// his eye is wrong.
int MeasureWinRate(const ZOR::QuarrowBoard& deal, int32_t seed);
