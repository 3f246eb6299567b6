#pragma once

#include <cstdint>
#include <vector>

#include "cards/ZORDealBaseCardRankSuit.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// Whether the Aces start where the shuffle put them, or each at the start of a row.
enum class QuarrowAces : uint8_t { InFirstColumn, AtRandom };

// The deal of a seed: the same on every device.
QuarrowBoard GetShuffledDeal(int32_t seed, QuarrowAces aces);

// Swaps Aces from other columns with the first cards of the rows that don't begin with an Ace.
void MoveAllAcesFirst(QuarrowBoard& deal);

// The board that a card order lays out; any rank above Six is a gap. False when the order can't be dealt: it needs each
// of the 24 cards once and four gaps.
bool GetDealtBoard(const std::vector<ZORDealBaseCardRankSuit>& cardOrderList, QuarrowBoard& deal);

// The card order of a board, with Sevens of Clubs for the gaps.
std::vector<ZORDealBaseCardRankSuit> GetCardOrderList(const QuarrowBoard& deal);

}  // namespace ZOR
