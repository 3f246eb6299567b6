#include "services/ads/ZORRewardedAdEvents.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORStatistics.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

void SetAll(ZORTypedEventParameters& params, const ZORTypedEventParameters& others) {
  for (const auto& [key, value] : others) params[key] = value;
}

template <class Manager>
engine::Ref<Manager> InPlay() {
  const auto manager = Available<Manager>();
  return manager && manager->IsPlayingEventDeal() ? manager : nullptr;
}

}  // namespace

ZORRewardedAdEventParams::ZORRewardedAdEventParams(std::string_view gameLocation, std::string_view rewardType,
                                                   int32_t rewardAmount)
    : adParams({{"Entry_Point", gameLocation},
                {"Reward_Detail", engine::Format("{0}_{1}", rewardType, rewardAmount)},
                {"Gained_Reward", rewardAmount}}) {}

void ZORRewardedAdEventHandler::SetLastRewardedNetworkInfo(std::string network, std::string source,
                                                           std::string adNets) {
  lastRewardedAdNetworkName = std::move(network);
  lastRewardedAdSourceName = std::move(source);
  lastAdNets = std::move(adNets);
}

void ZORRewardedAdEventHandler::OnAdRequested(const Params& params) {
  Log("RVRequested", params);
}

void ZORRewardedAdEventHandler::OnAdStarted(const Params& params) {
  Log("RVStarted", params);
}

void ZORRewardedAdEventHandler::OnAdCompleted(const Params& params) {
  Log("RVCompleted", params);
}

void ZORRewardedAdEventHandler::OnAdRewarded(const Params& params) {
  const auto ads = ZORAdManager::instance();
  ads->rvsWatchedInCurrentSession(ads->rvsWatchedInCurrentSession() + 1);
  ZORGameLogic::instance()->statisticsBase()->UpdateCumulativeRecord(1, {ZORStatistics::STAT_LIFETIME_RV_WATCHED});
  Log("RVRewarded", params);
  ZORGameManagerBase::instance()->SavePreferences({.force = true, .cloud = CloudSaveType::SaveWithoutRules});
}

void ZORRewardedAdEventHandler::OnAdSkipped(const Params& params) {
  Log("RVSkipped", params);
}

void ZORRewardedAdEventHandler::OnAdFailed(const std::string& errorMessage, const Params& params) {
  Log("RVFailed", params, {{"Failed_Reason", errorMessage}});
}

void ZORRewardedAdEventHandler::OnAdClicked(const Params& params) {
  Log("RVClicked", params);
}

void ZORRewardedAdEventHandler::Log(const char* event, const Params& params, const Params& details) const {
  const auto log = [&](AnalyticsServices service, Params told) {
    for (const auto& [key, value] : details) told[key] = value;
    ZORAnalyticsManager::LogEventWithTypedParameters(service, event, told);
  };
  log(AnalyticsServices::Flurry, GetAdParams(params));
  log(AnalyticsServices::TreasureData, GetTreasureAdParams(params));
}

ZORTypedEventParameters ZORRewardedAdEventHandler::GetAdParams(Params params) const {
  params[ZORAnalyticsKeys::CONNECTION_TYPE] = ZORAnalyticsManager::GetConnectionType();
  params[ZORAnalyticsKeys::LAST_REWARDED_AD_NETWORK] = lastRewardedAdNetworkName;
  params[ZORAnalyticsKeys::LAST_REWARDED_AD_SOURCE] = lastRewardedAdSourceName;
  return params;
}

ZORTypedEventParameters ZORRewardedAdEventHandler::GetTreasureAdParams(Params params) const {
  params = GetAdParams(std::move(params));
  params[ZORAnalyticsKeys::LAST_AD_NETWORKS] = lastAdNets;
  params["rv_watched_current_session"] = ZORAdManager::instance()->rvsWatchedInCurrentSession();

  const auto deal = ZORGameLogic::instance()->currDealBase();
  // Players also watch ads to get new goals. Such an ad has nothing to do with the current deal.
  const bool isForGoals = std::any_of(params.begin(), params.end(), [](const auto& param) {
    return param.second == engine::Json(ZORAnalyticsKeys::RVRewardType::NEW_GOALS);
  });
  const auto weekly = Available<ZORWeeklyEventsManager>();
  if (weekly && deal && deal->type() == ZORDealBaseType::WeeklyEvent && !isForGoals) {
    SetAll(params, weekly->GetWeeklyEventsRVTreasureData());
  }
  if (const auto holiday = InPlay<ZORHolidayEventsManager>()) SetAll(params, holiday->GetHolidayEventsRVTreasureData());
  if (const auto travel = InPlay<ZORTravelEventsManager>()) SetAll(params, travel->GetTravelEventsRVTreasureData());
  if (const auto souvenirs = InPlay<ZORTravelSouvenirEventsManager>()) {
    SetAll(params, souvenirs->GetTravelEventsRVTreasureData());
  }
  return params;
}

}  // namespace ZOR
