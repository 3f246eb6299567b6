#include "app/DealInPlay.h"

#include "cards/ZORDealBase.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

std::shared_ptr<ZORDealBase> DealInPlay() {
  const auto logic = ZORGameLogic::instance();
  return logic ? logic->currDealBase() : nullptr;
}

bool IsDealGoingOn() {
  const auto logic = ZORGameLogic::instance();
  return logic->IsGameInProgress() || logic->IsDoingWinningSequence();
}

bool IsOrdinaryDealInPlay() {
  using enum ZORDealBaseType;
  const auto deal = DealInPlay();
  const ZORDealBaseType type = deal ? deal->type() : Invalid;
  return type == Random || type == Winning || type == Daily || type == Tutorial || type == Numbered;
}

}  // namespace ZOR
