#include "quarrow/QuarrowWinningDealsManagerUtils.h"

#include <string>

#include "account/ZORNickname.h"
#include "account/ZORNicknameConfig.h"
#include "app/ZORGameManagerBase.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"
#include "quarrow/QuarrowDeal.h"

namespace ZOR {

void QuarrowWinningDealsManagerUtils::ReportWinningDealResults(ZORWinningDealsManagerBase& manager,
                                                               std::shared_ptr<ZORDealBase> deal,
                                                               std::shared_ptr<ZORGameWonResult> results) {
  const auto quarrowDeal = std::dynamic_pointer_cast<QuarrowDeal>(deal);
  const auto& ranks = results->winningDealLeaderboardResults;
  const auto& nickname = ZORGameManagerBase::instance()->nicknameManager;
  if (!quarrowDeal || !ranks || !ranks->newBestOnLeaderboards || !nickname) return;

  const auto report = [manager = engine::Ref(&manager), deal = quarrowDeal, results, nickname] {
    manager->ReportWinningDealStatsAsynch({{"v", "0"},
                                           {"g", std::to_string(deal->gameId())},
                                           {"p", "android"},
                                           {"m", std::to_string(results->moves())},
                                           {"t", std::to_string(results->time())},
                                           {"ty", deal->type() == ZORDealBaseType::Daily ? "dc" : "wd"},
                                           {"a", nickname->nicknameUuid()},
                                           {"u", std::to_string(results->undosUsed())},
                                           {"h", std::to_string(results->hintsUsed())},
                                           {"s", std::to_string(results->score())},
                                           {"f", results->wasReplay() ? "0" : "1"},
                                           {"hard", deal->hardModeEnabled() ? "1" : "0"}});
  };
  if (nickname->HasValidNickname()) {
    report();
  } else {
    ZORNicknameConfig::Show({&manager, report});
  }
}

}  // namespace ZOR
