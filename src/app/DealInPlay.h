#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;

// The current deal, for code outside the game logic. Missing before the first deal, and where there is no game.
std::shared_ptr<ZORDealBase> DealInPlay();

// True while a deal is played, and during the steps after a win. DealInPlay() still answers the deal after that.
bool IsDealGoingOn();

// Whether the deal in play belongs to no event. Jigsaw and garden get their supplies only from such deals.
bool IsOrdinaryDealInPlay();

}  // namespace ZOR
