#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr int32_t BANNER_AD_HEIGHT_PHONE = 50;
constexpr int32_t BANNER_AD_HEIGHT_TABLET = 90;
constexpr const char* AD_DATA_EVENT_NAME = "AdData";

// What an ad has earned.
struct AdRevenue {
  std::string placement = "Unknown";
  std::string tier;
  std::string source = "None";
  double amount = 0.0;
  std::string asReceived = "0";
};

AdRevenue RevenueOf(const ZOREventParameters& params) {
  AdRevenue revenue;
  for (const auto& [key, value] : params) {
    const bool isPrice = key == "parameter_price";
    double perThousand = 0.0;
    if (key == "parameter_tier") {
      revenue.tier = value;
    } else if (key == "parameter_placementid") {
      revenue.placement = value;
    } else if ((isPrice || key == "parameter_pricefloor") && engine::ParseNumber(value, perThousand) &&
               perThousand > 0.0) {
      revenue.source = isPrice ? "price" : "floor";
      revenue.amount = perThousand / 1000.0;
      revenue.asReceived = value;
    }
  }
  return revenue;
}

std::string FormatOfAd(std::string_view eventName, std::string_view tier) {
  if (tier == "Internal") return "CP";
  if (eventName == "Rewarded") return "RWD";
  if (eventName == "Banner") return "BAN";
  if (eventName == "NativeAd") return "NAT";
  return "INT";
}

void LogAdRevData(std::string_view eventName, const ZOREventParameters& params) {
  const AdRevenue revenue = RevenueOf(params);
  const std::string format = FormatOfAd(eventName, revenue.tier);
  std::string amount = engine::Format("{0:F8}", revenue.amount);
  amount.erase(amount.find_last_not_of('0') + 1);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::AppsFlyer, "af_ad_view",
                                {{"af_adrev_ad_type", format},
                                 {"placement_id", revenue.placement},
                                 {"af_currency", "USD"},
                                 {"af_revenue", amount},
                                 {"revenue_source", revenue.source},
                                 {"revenue_ac2", revenue.asReceived}});
  ZORAnalyticsManager::LogEventWithTypedParameters(
      AnalyticsServices::Firebase, "ad_impression",
      {{"ad_format", format}, {"ad_unit_name", revenue.placement}, {"currency", "USD"}, {"value", revenue.amount}});
}

std::string PlaceOfBanner() {
  const auto top = ZAVUIManagerBase::instance()->GetTopmostUI();
  const auto* displayer = dynamic_cast<const ZAVIBannerAdDisplayer*>(top.get());
  return displayer ? displayer->GetBannerTrackingName() : "Playfield";
}

}  // namespace

// --- Banners ---

void ZORAdManager::ShowBannerAd(BannerAdPosition position) {
  if (AreBannerAdsEnabled() && ZORUtil::IsInternetAvailable()) adController->showBanner(position);
}

void ZORAdManager::OnBannerAdReady() {
  _hasReceivedBannerAd = true;
  onBannerAdReady.Trigger();
}

void ZORAdManager::DismissBannerAd() {
  _hasReceivedBannerAd = false;
  if (adController) adController->clearBanner();
}

int32_t ZORAdManager::GetBannerAdHeight() {
  return ZAVUIManagerBase::instance()->isTablet() ? BANNER_AD_HEIGHT_TABLET : BANNER_AD_HEIGHT_PHONE;
}

// --- Reports of the ad library ---

void ZORAdManager::OnLogAdData(const std::string& json) {
  engine::Json report;
  engine::Json::Parse(json, report);
  const engine::Json& entries = report["eventdata"];
  if (entries.items().empty()) {
    ZORLogger::LogError("[ZORAdManager.OnLogAdData - Ads] Failed to log Ad Data!");
    return;
  }
  std::string eventName;
  ZOREventParameters params;
  for (const engine::Json& entry : entries.items()) {
    const std::string& key = entry["key"].AsText();
    if (key.empty() || entry["value"].kind() != engine::Json::Kind::Text || key == "ksx_global_id") continue;
    const std::string& value = entry["value"].AsText();
    if (key == "td_session_event") {
      eventName = value;
    } else {
      params[engine::ToLower("parameter_" + key)] = value;
    }
  }
  LogAdData(eventName, std::move(params));
}

void ZORAdManager::LogAdData(const std::string& eventName, ZOREventParameters params) {
  if (eventName == "Banner") params["parameter_banner_placement"] = PlaceOfBanner();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, eventName.empty() ? AD_DATA_EVENT_NAME : eventName,
                                params);
  LogAdRevData(eventName, params);
}

ZOREventParameters ZORAdManager::GetLastAdFlurryParams() {
  return {
      {ZORAnalyticsKeys::LAST_INTERSTITIAL_AD_NETWORK, adController ? adController->getLastDisplayAdNetworkName() : ""},
      {ZORAnalyticsKeys::LAST_REWARDED_AD_NETWORK, lastRewardedAdNetwork()},
      {ZORAnalyticsKeys::LAST_REWARDED_AD_SOURCE, lastRewardedAdSource()},
      {ZORAnalyticsKeys::AD_TYPE, std::string(engine::NameOf(currentDisplayAdType))},
      {ZORAnalyticsKeys::CONNECTION_TYPE, ZORAnalyticsManager::GetConnectionType()}};
}

ZOREventParameters ZORAdManager::GetLastAdTreasureParams() {
  ZOREventParameters params = GetLastAdFlurryParams();
  params[ZORAnalyticsKeys::LAST_AD_NETWORKS] = GetLastAdNets();
  return params;
}

void ZORAdManager::OnCrashData(const std::string& value, const std::string& key) {
  if (!key.empty()) ZORFirebaseCrashlyticsHandler::SetCustomKey(key, value);
}

}  // namespace ZOR
