#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;

// The current deal, for code outside the game logic. Null before the first deal.
std::shared_ptr<ZORDealBase> DealInPlay();

// True while a deal is played and during the steps after a win. DealInPlay() returns the deal even after these steps.
bool IsDealGoingOn();

// Whether the current deal belongs to no event. Jigsaw and garden get their supplies only from such deals.
bool IsOrdinaryDealInPlay();

}  // namespace ZOR
