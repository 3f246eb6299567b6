#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORTimers.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameWonResult.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {
namespace {

// The server that collects finished deals checks the signature with the same salt.
constexpr std::string_view REPORT_SALT = QUARROW_REPORT_SALT;

void AddJigsawParameters(ZOREventParameters& parameters) {
  const auto jigsaw = Available<ZORJigsawEventsManager>();
  if (!jigsaw || !jigsaw->activeEvent() || !jigsaw->IsPlayingEventDeal()) return;
  for (const auto& [key, value] : jigsaw->CreateJigsawAnalyticsParams()) parameters[key] = value;
}

}  // namespace

// --- Events ---

ZOREventParameters QuarrowGameLogic::GameBaseAnalyticsParameters(const ZORDealBase& deal) const {
  const auto* quarrowDeal = dynamic_cast<const QuarrowDeal*>(&deal);
  ZOREventParameters parameters{
      {"orientation", QuarrowUIManager::gameInstance()->GetCurrentDeviceAndOrientationString()},
      {"shuffle", GetShuffleTypeString(deal)},
      {"mode", quarrowDeal && quarrowDeal->hardModeEnabled() ? "hard" : "normal"}};
  if (deal.type() == ZORDealBase::Type::Numbered) parameters["GameId"] = std::to_string(deal.gameId());
  parameters["DealsInOrder"] = std::to_string(_numberedDealsPlayedInOrder);
  parameters["DealsInOrderStreak"] = std::to_string(_numberedDealsPlayedInOrderStreak);
  return parameters;
}

// Adds the number only while the player still gets the deals for beginners.
void QuarrowGameLogic::AddTutorialNumberToEventParamsIfNeeded(ZOREventParameters& parameters, int32_t number) const {
  const QuarrowGameManager& app = *QuarrowGameManager::AsGM();
  if (number > std::ssize(app.tutorialDeals) + std::ssize(app.postTutorialInitialDeals)) return;
  parameters["tutorialnumber"] = std::to_string(number);
}

ZOREventParameters QuarrowGameLogic::GameDealtAnalyticsParameters(const ZORDealBase& argDeal, bool isReplay) const {
  ZOREventParameters parameters = GameBaseAnalyticsParameters(argDeal);
  AddTutorialNumberToEventParamsIfNeeded(parameters, isReplay ? nextTutorialDealIndex : nextTutorialDealIndex + 1);
  AddJigsawParameters(parameters);
  return parameters;
}

ZOREventParameters QuarrowGameLogic::GameEndAnalyticsParameters(const ZORDealBase& argDeal,
                                                                const ZORGameWonResult* argResults) const {
  ZOREventParameters parameters = GameBaseAnalyticsParameters(argDeal);
  AddTutorialNumberToEventParamsIfNeeded(parameters, nextTutorialDealIndex);
  parameters["Undos"] = std::to_string(argResults ? argResults->undosUsed() : logicState().undosUsed);
  parameters["Hints"] = std::to_string(argResults ? argResults->hintsUsed() : logicState().hintsUsed);
  AddJigsawParameters(parameters);
  return parameters;
}

void QuarrowGameLogic::AddCustomTreasureDataEndGameParameters(ZOREventParameters& argEventParams,
                                                              const ZORDealBase& argDeal,
                                                              const ZORGameWonResult* argResults) const {
  ZORGameLogic::AddCustomTreasureDataEndGameParameters(argEventParams, argDeal, argResults);
  argEventParams["num_shuffle_used"] = std::to_string(numMiniShufflesUsed);
  argEventParams["num_shuffle_attempts"] = std::to_string(numMiniShufflesAttempted);
}

// --- Reports of finished deals, from which win rates are calculated ---

void QuarrowGameLogic::SendDealCollectionReport(bool argGameWon, const ZORDealBase& argDeal) {
  const std::string address = baseURL ? baseURL->platformValue() : std::string();
  const auto* deal = dynamic_cast<const QuarrowDeal*>(&argDeal);
  if (address.empty() || !deal || wasDebugWin() || deal->type() != ZORDealBase::Type::Random ||
      deal->IsOutOfSyncWithSettings() || !deal->IsFromDealCollection()) {
    return;
  }
  const std::vector<ZORMoveData>& moves = logicState().totalMovesDataStack;
  ZORNetworkingManager::Query parameters{
      {"v", "0"},
      {"s", std::to_string(deal->dealIndex())},
      {"w", argGameWon ? "True" : "False"},
      {"h", deal->hardModeEnabled() ? "1" : "0"},
      {"m", ZORMiniMoveData::ConvertListToJson(ZORMoveData::ToMiniMoveData(moves))},
      {"n", std::to_string(moves.size())},
      {"t", std::to_string(static_cast<int32_t>(logicState().gameplayTimer->time()))},
      {"c", deal->GetDealOrderAsByteString()},
      {"d", deal->GetEncodedDealOrder()}};
  parameters["signature"] =
      ZORUtil::CalcServerSignatureFromDictionary(parameters, ZORUtil::SignedText::ValuesOnly, REPORT_SALT);
  ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, address,
                                                dealCollectionURL ? dealCollectionURL->platformValue() : std::string(),
                                                nullptr, parameters);
}

}  // namespace ZOR
