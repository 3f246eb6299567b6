#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Text.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoTracker.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORNetworkingManager.h"
#include "services/network/ZORNetworkingUtil.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr double BADGE_DAYS = 3.0;
constexpr float CLICK_ACTION_COOLDOWN_TIMER = 3.0f;

bool IsAdTagForResultsPromo(std::string_view tag) {
  return tag.find("result") != std::string_view::npos;
}

// The analytics events that a tray with ads for other games reports.
struct EventNames {
  const char* impression;
  const char* click;
  const char* install;
};
constexpr EventNames TRAY_EVENTS{"CP_Tray_Impression", "CP_Tray_Click", "CP_Tray_Install"};
constexpr EventNames RESULTS_EVENTS{"CP_Results_Tray_Impression", "CP_Results_Tray_Click", "CP_Results_Tray_Install"};

const EventNames& EventsOf(std::string_view tag) {
  return IsAdTagForResultsPromo(tag) ? RESULTS_EVENTS : TRAY_EVENTS;
}

}  // namespace

void SendCrossPromoTracker(const std::string& url) {
  if (!url.empty()) ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(ZAVRESTMethod::GET, url, "");
}

// --- Assigning games to places ---

const ZORCrossPromoManager::Promo* ZORCrossPromoManager::GetPromo(const std::string& argTag) const {
  const auto found = assignedPromos.find(argTag);
  return found == assignedPromos.end() ? nullptr : &found->second;
}

void ZORCrossPromoManager::ReassignAllKsxAdTags() {
  assignedPromos.clear();
  for (const std::string& tag : crossPromoAdTags) AssignKsxAdForTag(tag);
}

void ZORCrossPromoManager::ReloadCrossPromoAd(const std::string& argTag) {
  if (IsCrossPromoAdReady(argTag)) AssignKsxAdForTag(argTag);
}

bool ZORCrossPromoManager::IsAssigned(const ZORCrossPromoSpotData& data) const {
  return std::any_of(assignedPromos.begin(), assignedPromos.end(),
                     [&data](const auto& entry) { return entry.second.data.get() == &data; });
}

bool ZORCrossPromoManager::TryAssign(const std::string& tag, const std::shared_ptr<const ZORCrossPromoSpotData>& data) {
  const auto image = LoadImage(data->imageUrl);
  if (!image) return false;
  assignedPromos[tag] = {data, image};
  CrossPromoAdReady.Trigger(tag);
  return true;
}

void ZORCrossPromoManager::AssignKsxAdForTag(const std::string& tag) {
  assignedPromos.erase(tag);
  const bool isForResults = IsAdTagForResultsPromo(tag);
  const SpotList promos = TrayOf(isForResults).promos;  // a copy, since listeners may change the list
  if (isForResults && resultsScreenTrayEnabled) currentResultPromoIndex = 0;
  if (!isForResults || resultsScreenTrayEnabled) {
    for (const auto& promo : promos) {
      if (!IsAssigned(*promo) && TryAssign(tag, promo)) return;
    }
    return;
  }
  // Without a tray, the results show a single game: each time the next one in the list.
  const auto count = static_cast<int32_t>(promos.size());
  if (currentResultPromoIndex < 0 || currentResultPromoIndex >= count) currentResultPromoIndex = 0;
  for (int32_t i = 0; i < count; ++i) {
    const int32_t index = (currentResultPromoIndex + i) % count;
    if (!TryAssign(tag, promos[static_cast<size_t>(index)])) continue;
    currentResultPromoIndex = index;
    return;
  }
}

// --- Changing the order at each opening of a tray ---

bool ZORCrossPromoManager::UsesOrderings(const Tray& tray) const {
  return midSessionTrayVariationSupported && _cachedEndpointUrl.find("promotionordering") != std::string::npos &&
         !tray.promotionOrderings.empty();
}

bool ZORCrossPromoManager::ShouldTrayResetScrollPositionOnOpen(bool isForResultsScreen) const {
  const Tray& tray = TrayOf(isForResultsScreen);
  return UsesOrderings(tray) && tray.promotionOrderings.size() > 1;
}

void ZORCrossPromoManager::OnTrayWillOpen(bool isForResultsScreen) {
  Tray& tray = TrayOf(isForResultsScreen);
  if (!UsesOrderings(tray)) return;
  SpotList ordered;
  for (const int32_t id : tray.promotionOrderings[tray.nextOrdering++ % tray.promotionOrderings.size()]) {
    const auto found =
        std::find_if(tray.promos.begin(), tray.promos.end(), [id](const auto& promo) { return promo->id == id; });
    if (found != tray.promos.end()) ordered.push_back(*found);
  }
  const auto firstLow =
      std::stable_partition(ordered.begin(), ordered.end(), [](const auto& promo) { return promo->isHighPriority(); });
  if (!isForResultsScreen) numHighPriorityPromos = static_cast<int32_t>(firstLow - ordered.begin());
  tray.promos = std::move(ordered);
  ReassignAllKsxAdTags();
}

// --- Events for promotions that players see ---

void ZORCrossPromoManager::CrossPromoSpotImpression(const std::string& argTag) {
  const Promo* promo = GetPromo(argTag);
  if (!promo) return;
  if (ZORUtil::IsInternetAvailable()) SendCrossPromoTracker(promo->data->ksxImpressionTracker);
  if (IsAdTagForResultsPromo(argTag)) ++currentResultPromoIndex;
  const EventNames& events = EventsOf(argTag);
  TrackCrossPromoAttribution(events.impression, events.install, *promo->data);
}

void ZORCrossPromoManager::TrayOpenImpression() {
  SendCrossPromoTracker(ksxTrayOpenTracker);
  SendOrderTracker(false);
  ZOREventParameters parameters = GetCrossPromoTrayAnalyticParameters(false);
  std::vector<std::string> installed;
  for (const auto& promo : toolbarTray.promos) {
    if (!promo->isHighPriority()) installed.push_back(promo->analyticsAppName);
  }
  if (!installed.empty()) parameters["low_priority_ks_games"] = engine::Join(installed, ",");
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, TRAY_EVENTS.impression, parameters);
}

void ZORCrossPromoManager::ResultsTrayOpenImpression(std::string_view openAnimation) {
  SendOrderTracker(true);
  ZOREventParameters parameters = GetCrossPromoTrayAnalyticParameters(true);
  parameters["cp_animation"] = openAnimation;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, RESULTS_EVENTS.impression, parameters);
}

void ZORCrossPromoManager::SendOrderTracker(bool isForResultsScreen) const {
  const std::string& tracker = TrayOf(isForResultsScreen).ksxPromotionOrderTracker;
  if (tracker.empty()) return;
  std::vector<std::string> ids;
  for (const std::string& tag : crossPromoAdTags) {
    const Promo* promo = IsAdTagForResultsPromo(tag) == isForResultsScreen ? GetPromo(tag) : nullptr;
    if (promo) ids.push_back(std::to_string(promo->data->id));
  }
  SendCrossPromoTracker(ZORNetworkingUtil::SetQueryParameter(tracker, "promotionIds", engine::Join(ids, ",")));
}

ZOREventParameters ZORCrossPromoManager::GetCrossPromoTrayAnalyticParameters(bool isForResultsScreen) const {
  ZOREventParameters parameters;
  for (const std::string& tag : crossPromoAdTags) {
    const Promo* promo = IsAdTagForResultsPromo(tag) == isForResultsScreen ? GetPromo(tag) : nullptr;
    if (!promo) continue;
    const std::string& name = promo->data->analyticsAppName;
    parameters[tag] = name.empty() ? "Unknown" : name;
  }
  return parameters;
}

// --- Taps on promotions ---

void ZORCrossPromoManager::CrossPromoAdClick(const std::string& argTag) {
  if (std::exchange(clickActionLock, true)) return;
  ZORTimerManager::instance()->StartCountdownTimer(CLICK_ACTION_COOLDOWN_TIMER,
                                                   {this, [this] { clickActionLock = false; }});
  const EventNames& events = EventsOf(argTag);
  const Promo* promo = GetPromo(argTag);
  const auto data = promo ? promo->data : nullptr;
  const std::string appName = !data ? "" : data->analyticsAppName.empty() ? data->titleText : data->analyticsAppName;
  if (data) {
    if (ZORUtil::IsInternetAvailable()) {
      SendCrossPromoTracker(data->ksxClickTracker);
      ZORUtil::TriggerAttributionLink(data->kochavaAttribution);
    }
    if (!data->OpenAppOrNavigateToStorePage()) ZAVUIManagerBase::instance()->ShowNetworkNotAvailableMessageBox();
    TrackCrossPromoAttribution(events.click, events.install, *data);
  }
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, events.click,
                                {{"placementTag", argTag}, {"appName", appName}});
}

void ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(std::string argUrl) {
  if (argUrl.empty() || !ZORUtil::IsInternetAvailable()) return;
  const auto replace = [&argUrl](std::string_view place, const std::string& value) {
    argUrl = engine::ReplaceAll(argUrl, place, ZORNetworkingManager::UrlEncode(value));
  };
  replace("[KSID]", ZORAdManager::instance()->GetKSXID());
  replace("[appLanguage]", ZORLocalization::currentLoadedLanguage());
  replace("[deviceOsVersion]", ZORUtil::GetDeviceOSVersion());
  replace("[GAID]", ZORUtil::GetDeviceId());
  SendCrossPromoTracker(argUrl);
}

// --- The mark on the toolbar's button ---

bool ZORCrossPromoManager::ShouldBadgeCrossPromoTray() const {
  if (currentTrayBadgeId.empty() || currentTrayBadgeId == lastUsedTrayBadgeId) return false;
  const engine::DateTime install = ZORGameManagerBase::instance()->freshInstallDateTime();
  return (ZORDateTime::Now() - install).totalDays() >= BADGE_DAYS;
}

void ZORCrossPromoManager::ClearCrossPromoBadge() {
  if (!currentTrayBadgeId.empty()) lastUsedTrayBadgeId = currentTrayBadgeId;
}

}  // namespace ZOR
