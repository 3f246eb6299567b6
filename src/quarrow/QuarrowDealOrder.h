#pragma once

#include <cstdint>
#include <vector>

#include "cards/ZORDealBaseCardRankSuit.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

enum class QuarrowAces : uint8_t { InFirstColumn, AtRandom };

// The same seed gives the same deal on every device.
QuarrowBoard GetShuffledDeal(int32_t seed, QuarrowAces aces);

// Puts an Ace at the start of each row. The card that was there takes the Ace's old place.
void MoveAllAcesFirst(QuarrowBoard& deal);

// Converts a card order to a board, in which cards above Six become gaps, since the game has no such cards. Returns
// false unless the order has each of the 24 cards once and four gaps.
bool GetDealtBoard(const std::vector<ZORDealBaseCardRankSuit>& cardOrderList, QuarrowBoard& deal);

// Converts a board to a card order. Sevens of Clubs stand for the gaps, since the game has no Sevens.
std::vector<ZORDealBaseCardRankSuit> GetCardOrderList(const QuarrowBoard& deal);

}  // namespace ZOR
