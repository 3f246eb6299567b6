#pragma once

#include <cstdint>
#include <vector>

#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// The mini-shuffle deals all unlocked cards again, to the right of the locked cards. Players can use it once in a deal.
// The result depends only on the original deal and the unlocked cards, so a replay gets the same result.

// Returns the cards that the mini-shuffle deals again, before they are shuffled. First comes a gap for each complete
// row, then the unlocked cards, sorted by suit and rank.
std::vector<QuarrowCard> GetMiniShuffleCards(const QuarrowBoard& board);

// Returns the seed for the shuffle. "dealt" is the board at the start of the deal.
int32_t GetMiniShuffleSeed(const QuarrowBoard& dealt, int32_t shuffleIndex);

// Returns the moves that lay out the cards in this order. Each row gets a gap after its locked cards.
std::vector<QuarrowMove> GetMiniShuffleMoves(const QuarrowBoard& board, const std::vector<QuarrowCard>& order);

// Makes all moves at the same time, so that a card can move to another card's old cell.
void PerformMoves(QuarrowBoard& board, const std::vector<QuarrowMove>& moves);

void PerformMiniShuffle(QuarrowBoard& board, const QuarrowBoard& dealt);

}  // namespace ZOR
