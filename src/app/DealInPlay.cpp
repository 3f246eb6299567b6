#include "app/DealInPlay.h"

#include "app/ZORGameManagerBase.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

std::shared_ptr<ZORDealBase> DealInPlay() {
  const auto app = ZORGameManagerBase::instance();
  const auto logic = app ? app->gameLogicBase() : nullptr;
  return logic ? logic->currDealBase() : nullptr;
}

}  // namespace ZOR
