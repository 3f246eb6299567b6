#include "appearance/ZORDeckThemesAnalytics.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORStatistics.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORConversionValueAnalytics.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr const char* DAILY_CHALLENGE_DATE = "DailyChallengeDate";

}  // namespace

ZOREventParameters ZORGameLogic::GameDealtAnalyticsParameters(const ZORDealBase& argDeal, bool) const {
  ZOREventParameters parameters{{"shuffle", GetShuffleTypeString(argDeal)},
                                {"orientation", ZAVUIManagerBase::instance()->GetCurrentDeviceAndOrientationString()},
                                {"layout", argDeal.GetAnalyticsNameForLayout()},
                                {ZORAnalyticsKeys::RANDOM_SEED, std::to_string(argDeal.randomSeed())}};
  const auto jigsaw = Available<ZORJigsawEventsManager>();
  if (jigsaw && jigsaw->IsPlayingEventDeal()) {
    for (const auto& [key, value] : jigsaw->CreateJigsawAnalyticsParams()) parameters[key] = value;
  }
  return parameters;
}

ZOREventParameters ZORGameLogic::GameEndAnalyticsParameters(const ZORDealBase& argDeal,
                                                            const ZORGameWonResult* argResults) const {
  const ZORGameLogicState& state = logicStateBase();
  const auto seconds = static_cast<int32_t>(state.gameplayTimer->time());
  const ZORGameWonResult* won = argResults;
  ZOREventParameters parameters =
      GameDealtAnalyticsParameters(argDeal, won ? won->wasReplay() : state.isCurrGameReplay);
  parameters["Undos"] = std::to_string(won ? won->undosUsed() : state.undosUsed);
  parameters["Hints"] = std::to_string(won ? won->hintsUsed() : state.hintsUsed);
  parameters["deal_time"] = std::to_string(won ? won->time() : seconds);
  parameters[ZORAnalyticsKeys::MOVES] = std::to_string(won ? won->moves() : state.movesMade);
  return parameters;
}

ZOREventParameters ZORGameLogic::GetParamsForGameWonAnalyticEvent(const ZORDealBase& argCompletedDeal,
                                                                  const ZORGameWonResult&) const {
  ZOREventParameters parameters{{"shuffle", GetShuffleTypeString(argCompletedDeal)},
                                {"orientation", ZAVUIManagerBase::instance()->GetCurrentDeviceAndOrientationString()},
                                {"layout", argCompletedDeal.GetAnalyticsNameForLayout()}};
  if (const auto progression = Available<ZORProgressionManager>()) {
    for (const auto& [key, value] : progression->GetProgressionEventInformation()) parameters.Add(key, value);
  }
  if (argCompletedDeal.type() == ZORDealBaseType::Daily) {
    parameters[DAILY_CHALLENGE_DATE] = engine::Format(ZORLocalization::currentCulture(), "{0:d}", ZORDateTime::Now());
  }
  return parameters;
}

void ZORGameLogic::LogAnalyticsForNewDeal(const ZORDealBase& argDeal, bool argIsReplay) {
  const bool isDaily = argDeal.type() == ZORDealBaseType::Daily;
  ZOREventParameters parameters = GameDealtAnalyticsParameters(argDeal, argIsReplay);
  ZORDeckThemesAnalytics::AddDeckProgressParameters(parameters);
  if (isDaily) parameters[DAILY_CHALLENGE_DATE] = engine::Format("{0:d}", ZORDateTime::Now());
  const auto ads = ZORAdManager::instance();
  if (ads && ads->AreAdsEnabled() && ads->GetAdStatus()) ads->GetAdStatus()->ApplyToEventParameters(parameters);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::GAME_DEALT, parameters);

  if (const auto goals = Available<ZORGoalsManager>()) goals->AddGoalsParameters(parameters);
  if (const auto puzzles = Available<ZORPuzzleManager>()) puzzles->AddPuzzleDealParameters(parameters, nullptr);
  AddCustomTreasureDataDealParameters(parameters, argDeal, argIsReplay);
  ZORAnalyticsManager::LogDealEvent(ZORAnalyticsKeys::GAME_DEALT, parameters);

  if (isDaily) {
    const auto challenges = Available<ZORDailyChallengesManager>();
    ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::DAILY_DEAL_DEALT,
                                  {{"Notifications", challenges && challenges->notificationsEnabled() ? "On" : "Off"},
                                   {"isReplay", argIsReplay ? "Yes" : "No"}});
  }
  if (analyticsComparisonDealType == ZORDealBaseType::Daily) LogDealAfterDailyChallenge(argDeal.type());
  if (const auto statistics = statisticsBase()) {
    ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::GamesDealt, statistics->GetNumGamesEverStarted());
  }
}

void ZORGameLogic::LogDealAfterDailyChallenge(ZORDealBaseType type) const {
  using enum ZORDealBaseType;
  const char* event = type == Random    ? ZORAnalyticsKeys::RD_AFTER_DC
                      : type == Winning ? ZORAnalyticsKeys::WD_AFTER_DC
                      : type == Daily   ? ZORAnalyticsKeys::DC_AFTER_DC
                                        : nullptr;
  if (event) ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, event);
}

void ZORGameLogic::AddCustomTreasureDataDealParameters(ZOREventParameters& argEventParams, const ZORDealBase& argDeal,
                                                       bool) const {
  argEventParams["deal_entry_point"] = argDeal.dealEntryPoint();
}

void ZORGameLogic::AddCustomTreasureDataEndGameParameters(ZOREventParameters& argEventParams,
                                                          const ZORDealBase& argDeal, const ZORGameWonResult*) const {
  argEventParams["deal_entry_point"] = argDeal.dealEntryPoint();
}

void ZORGameLogic::LogStatisticsForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  if (const auto statistics = statisticsBase()) statistics->UpdateGameStartedStatistics(argDeal, argIsReplay);
  if (const auto ads = ZORAdManager::instance()) ads->IncrementNumberOfGamesSinceLastAd();
}

}  // namespace ZOR
