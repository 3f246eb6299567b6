#include "quarrow/QuarrowDailyChallengesManager.h"

#include <utility>

#include "engine/core/Random.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUserSettings.h"
#include "quarrow/QuarrowWinningDealsManagerUtils.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

const char* EventOf(ZORDailyChallengeTrophyType trophy) {
  switch (trophy) {
    case ZORDailyChallengeTrophyType::Bronze:
      return ZORAnalyticsKeys::EARNED_BRONZE_TROPHY;
    case ZORDailyChallengeTrophyType::Silver:
      return ZORAnalyticsKeys::EARNED_SILVER_TROPHY;
    case ZORDailyChallengeTrophyType::Gold:
      return ZORAnalyticsKeys::EARNED_GOLD_TROPHY;
    default:
      return nullptr;
  }
}

}  // namespace

ENGINE_COMPONENT(QuarrowDailyChallengesManager)

// --- The two types of deals ---

int32_t QuarrowDailyChallengesManager::GetCurrentDealTypeIndex() const {
  return QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled ? 1 : 0;
}

int32_t QuarrowDailyChallengesManager::GetDealTypeIndexFromDeal(const ZORDealBase& argDeal) const {
  return dynamic_cast<const QuarrowDeal&>(argDeal).hardModeEnabled() ? 1 : 0;
}

int32_t QuarrowDailyChallengesManager::GetDailyChallengeDealTypeIndex(bool useDealTypeFromCurrentDeal) const {
  const auto deal = useDealTypeFromCurrentDeal ? ZORGameLogic::instance()->currDealBase() : nullptr;
  return deal ? GetDealTypeIndexFromDeal(*deal) : GetCurrentDealTypeIndex();
}

// --- Deals ---

ZORWinningDealsManagerBase::Parameters QuarrowDailyChallengesManager::GetRequestParams(
    const ZORWinningDealRequestInfo& info) const {
  return {{"g", std::to_string(info.gameId)},
          {"c", info.date.ToText("yyyy-MM-dd")},
          {"p", "android"},
          {"h", std::to_string(info.gameTypeIndex)},
          // A random value, so that the answer never comes from a cache.
          {"z", std::to_string(engine::Random::General().Next(0, 1000))},
          {"v", "0"},
          {"statRows", "100"},
          {"statTabs", "3"}};
}

std::shared_ptr<ZORDealBase> QuarrowDailyChallengesManager::CreateGameDeal() const {
  return engine::Make<QuarrowDeal>();
}

std::shared_ptr<ZORDealBase> QuarrowDailyChallengesManager::CreateDealFromParserResult(
    const std::shared_ptr<ZORWinDealParserResult>& argResult, const ZORWinningDealRequestInfo& info) const {
  return QuarrowDeal::CreateDailyChallengeDeal(argResult, info.date);
}

std::shared_ptr<ZORDealBase> QuarrowDailyChallengesManager::CreateDealOnBoard(engine::DateTime day,
                                                                              int32_t dealTypeIndex) const {
  return QuarrowDeal::CreateDailyChallengeDeal(day, dealTypeIndex == 1);
}

// --- Wins ---

void QuarrowDailyChallengesManager::SetDataForDay(engine::DateTime argDay, ZORDailyChallengeStatus argStatus,
                                                  int32_t argScore, int32_t argTime, int32_t argMoves) {
  const auto trophyBefore = archives()->GetCurrentTrophyForMonth(argDay);
  ZORDailyChallengesManager::SetDataForDay(argDay, argStatus, argScore, argTime, argMoves);
  const auto trophy = archives()->GetCurrentTrophyForMonth(argDay);
  const char* const event = trophy == trophyBefore ? nullptr : EventOf(trophy);
  if (event) ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

void QuarrowDailyChallengesManager::ReportWinningDealResults(std::shared_ptr<ZORDealBase> argDeal,
                                                             std::shared_ptr<ZORGameWonResult> argResults) {
  QuarrowWinningDealsManagerUtils::ReportWinningDealResults(*this, std::move(argDeal), std::move(argResults));
}

// A stuck player can still use the mini-shuffle, so the prompt only appears afterwards.
void QuarrowDailyChallengesManager::CheckForStuckPrompt(bool argAutoHint) {
  const auto& logic = QuarrowGameManager::AsGM()->gameLogic;
  if (logic->GetNumMiniShufflesUsed() < QuarrowGameLogic::GetMaxMiniShufflesAllowed()) return;
  ZORDailyChallengesManager::CheckForStuckPrompt(argAutoHint);
}

}  // namespace ZOR
