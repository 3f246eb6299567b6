#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;

// The current deal, for code outside the game logic. Null before the first deal.
std::shared_ptr<ZORDealBase> DealInPlay();

// True while a deal is played and while its win is celebrated. DealInPlay() returns the deal even after that.
bool IsDealGoingOn();

// Whether the current deal belongs to no event. Players win jigsaw pieces and watering cans only in such deals.
bool IsOrdinaryDealInPlay();

}  // namespace ZOR
