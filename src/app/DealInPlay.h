#pragma once

#include <memory>

namespace ZOR {

class ZORDealBase;

// For all that asks from outside the game logic. None before the first deal, and where there is no game.
std::shared_ptr<ZORDealBase> DealInPlay();

// A deal that is over stays the current one. This holds only until its victory has ended.
bool IsDealGoingOn();

// One that belongs to no event: it feeds those that have no deals of their own.
bool IsOrdinaryDealInPlay();

}  // namespace ZOR
