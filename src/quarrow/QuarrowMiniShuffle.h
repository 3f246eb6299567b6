#pragma once

#include <cstdint>
#include <vector>

#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// Once in a deal all cards that aren't locked are dealt anew behind the locked ones. What comes out follows from the
// deal as it was dealt and from the cards that are still free, so that a replay gets the same.

// The cards that a mini-shuffle deals anew, in the order from which it mixes them: first a gap for each complete row,
// then the free cards by suit and rank.
std::vector<QuarrowCard> GetMiniShuffleCards(const QuarrowBoard& board);

// The seed of a deal's mini-shuffle; the deal's board is the one that was dealt.
int32_t GetMiniShuffleSeed(const QuarrowBoard& dealt, int32_t shuffleIndex);

// Where each card goes when they are laid out in this order: behind the run of each row a gap, then the cards.
std::vector<QuarrowMove> GetMiniShuffleMoves(const QuarrowBoard& board, const std::vector<QuarrowCard>& order);

// All card moves at once; a card may go where another one was.
void PerformMoves(QuarrowBoard& board, const std::vector<QuarrowMove>& moves);

// The whole of it, as an ordinary deal has it.
void PerformMiniShuffle(QuarrowBoard& board, const QuarrowBoard& dealt);

}  // namespace ZOR
