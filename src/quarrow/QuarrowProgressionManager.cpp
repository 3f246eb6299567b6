#include "quarrow/QuarrowProgressionManager.h"

#include "goals/progression/ZORGameWonExpResult.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowProgressionManager)

std::shared_ptr<ZORGameWonExpResult> QuarrowProgressionManager::AddExpForGameWon(
    std::shared_ptr<ZORDealBase> argDealWon, const ZORDailyChallengeResults& argDailyResults) {
  if (QuarrowGameManager::AsGM()->gameLogic->IsTutorialDeal()) return engine::Make<ZORGameWonExpResult>(0);
  return ZORProgressionManager::AddExpForGameWon(std::move(argDealWon), argDailyResults);
}

}  // namespace ZOR
