#include "gamelogic/winningdeals/ZORPlayableWinningDealsManager.h"

#include "account/ZORNickname.h"
#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {

void ZORPlayableWinningDealsManager::Fields(engine::FieldVisitor& fields) {
  ZORWinningDealsManagerBase::Fields(fields);
  fields("randomDealsReportURL", randomDealsReportURL);
}

void ZORPlayableWinningDealsManager::ReportNewDealOrSolution(const ZORGameLogicState& state,
                                                             const ZORGameWonResult& wonResult) {
  const auto deal = state.currDealBase();
  if (!deal || deal->type() != ZORDealBase::Type::Random) return;
  const auto& nickname = ZORGameManagerBase::instance()->nicknameManager;
  DoWinningDealRequestAsynch({{"s", state.GetEncodedMoves()},
                              {"l", std::to_string(deal->layoutId())},
                              {"j", "0"},
                              {"v", "0"},
                              {"g", std::to_string(wonResult.score())},
                              {"t", std::to_string(wonResult.time())},
                              {"m", std::to_string(wonResult.moves())},
                              {"d", deal->GetEncodedDealOrder()},
                              {"a", nickname && nickname->HasValidNickname() ? nickname->nicknameUuid() : "."},
                              {"c", ZORUtil::GetCountryCode()},
                              {"u", std::to_string(state.undosUsed)},
                              {"h", std::to_string(state.hintsUsed)}},
                             randomDealsReportURL, nullptr);
}

}  // namespace ZOR
