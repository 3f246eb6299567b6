#include "services/ads/ZORInternalAdDisplayManager.h"

#include <utility>

#include "app/ZORInternalAdsConfigs.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORHouseAdController.h"
#include "services/ads/ZORInternalRewardedVideoController.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {

namespace {

// Returns the next ad in turn. Null when the list is shorter than in the last run and the index is too high.
template <class Ad>
const Ad* TakeNext(const std::vector<Ad>& ads, int32_t& index) {
  if (index < 0 || static_cast<size_t>(index) >= ads.size()) return nullptr;
  const Ad& next = ads[static_cast<size_t>(index)];
  index = (index + 1) % static_cast<int32_t>(ads.size());
  return &next;
}

}  // namespace

ENGINE_COMPONENT(ZORInternalAdDisplayManager)

void ZORInternalAdDisplayManager::OnWake() {
  if (!staysInGame) return object()->Destroy();
  ZORSingletonManagerBehaviour::OnWake();
}

void ZORInternalAdDisplayManager::DoFirstUpdate() {
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORInternalAdDisplayManager::OnAdParamsReady});
}

void ZORInternalAdDisplayManager::OnAdParamsReady() {
  areInternalHouseAndDemographicAdsEnabled = ZORAdManager::GetAdParamInt("internalads", 1) > 0;
  areInternalRewardedVideosEnabled = ZORAdManager::GetAdParamInt("internalrewardedads", 1) > 0;
}

// --- Pictures ---

void ZORInternalAdDisplayManager::AttemptShowHouseAd(engine::Callback<> onAdDismissed) {
  if (!areInternalHouseAndDemographicAdsEnabled || AttemptShowDemographicAd(onAdDismissed)) return;
  const auto* ad = androidInternalAdsConfigs ? TakeNext(androidInternalAdsConfigs->ads, nextHouseAdIndex) : nullptr;
  const auto ui = ZAVUIManagerBase::instance();
  const auto view =
      ad && ad->adBaseData
          ? ui->InstantiateMultiLayoutUI<ZORHouseAdController>(ui->prefabDefs().internalHouseAdControllerPath)
          : nullptr;
  if (!view) return onAdDismissed();

  view->onAdButtonPressed = {this, [link = ad->kochavaurl, page = ad->adBaseData->clickurl] {
                               ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(link);
                               engine::Device::OpenLink(page);
                             }};
  view->onClosed = {this, [this, onAdDismissed, page = ad->adBaseData->clickurl](bool wasClicked) {
                      onAdDismissed();
                      LogZORAdEventForAdType(AdType::Interstitial, wasClicked, page);
                    }};
  view->SetAdImage(ad->adBaseData);
  ui->ShowView(view);
  ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(ad->impressionUrl);
  ++numHouseAdsAndDemographicAdsShownThisSession;
}

// --- Questions about the player ---

DemographicAdType ZORInternalAdDisplayManager::GetNextDemographicAdType() const {
  const auto ads = ZORAdManager::instance();
  if (!ads->demoAdsEnabled()) return DemographicAdType::None;
  const int32_t allowed = ZORAdManager::GetAdParamInt("alloweddemoasks", 0);
  if (ads->GetDemographicGender().empty() && genderDemographicAdsShown < allowed) return DemographicAdType::Gender;
  if (ads->GetDemographicAgeRange().empty() && ageDemographicAdsShown < allowed) return DemographicAdType::Age;
  return DemographicAdType::None;
}

bool ZORInternalAdDisplayManager::AttemptShowDemographicAd(const engine::Callback<>& onAdDismissed) {
  const DemographicAdType question = GetNextDemographicAdType();
  if (question == DemographicAdType::None) return false;
  ++(question == DemographicAdType::Gender ? genderDemographicAdsShown : ageDemographicAdsShown);
  const auto ui = ZAVUIManagerBase::instance();
  const auto view =
      ui->InstantiateMultiLayoutUI<ZORDemographicAdController>(ui->prefabDefs().internalDemographicAdControllerPath);
  if (!view) return false;
  view->ConfigureForAdType(question);
  view->onAdDismissed = onAdDismissed;
  view->onResponseRecorded = engine::Callback<>(
      [] { ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "ClickedDemographicAd"); });
  ui->ShowView(view);
  ++numHouseAdsAndDemographicAdsShownThisSession;
  return true;
}

// --- Videos ---

bool ZORInternalAdDisplayManager::AttemptToDisplayRewardedVideo() {
  if (!areInternalRewardedVideosEnabled || !androidInternalAdsConfigs) return false;
  const auto* video = TakeNext(androidInternalAdsConfigs->videoAds, nextRewardedVideoIndex);
  if (!video || !video->adBaseData) return false;
  const auto ui = ZAVUIManagerBase::instance();
  const auto view = ui->InstantiateMultiLayoutUI<ZORInternalRewardedVideoController>(
      ui->prefabDefs().internalRewardedVideoAdControllerPath);
  if (!view) return false;

  using Outcome = ZORInternalRewardedVideoController::Outcome;
  view->SetRewardedVideo(androidInternalAdsConfigs->internalAdsVideoDirectory + "/" + video->adBaseData->creative,
                         video->adBaseData->clickurl);
  view->onVideoStarted = {this, [this] {
                            ZORAdManager::instance()->StopLoadingScreen();
                            OnRewardedVideoDisplayed.Trigger();
                          }};
  view->onVideoClicked = {this, [this, link = video->kochavaurl] {
                            ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(link);
                            OnRewardedVideoClicked.Trigger();
                          }};
  view->onDismissed = {this, [this](Outcome outcome, bool wasClicked) {
                         if (outcome == Outcome::NeverBegan) {
                           ZORAdManager::instance()->StopLoadingScreen();
                           ZORAdManager::instance()->ShowAdNotAvailableMessage();
                           return;
                         }
                         if (outcome == Outcome::Watched) {
                           LogZORAdEventForAdType(AdType::Rewarded, wasClicked, "");
                           OnRewardedVideoRewarded.Trigger();
                         }
                         OnRewardedVideoDismissed.Trigger();
                       }};
  ui->ShowView(view);
  ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(video->impressionUrl);
  return true;
}

// Reports an ad in the same form as the ad library does.
void ZORInternalAdDisplayManager::LogZORAdEventForAdType(AdType adType, bool wasClicked,
                                                         const std::string& advertiser) const {
  const bool isVideo = adType == AdType::Rewarded;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, isVideo ? "Rewarded" : "Ad",
                                {{"parameter_price", ""},
                                 {"parameter_source", "Internal"},
                                 {"parameter_network", "Internal"},
                                 {"parameter_placementid", ""},
                                 {"parameter_adid", ""},
                                 {"parameter_netavail", ZORUtil::IsInternetAvailable() ? "Y" : "N"},
                                 {"parameter_clicked", wasClicked ? "Y" : "N"},
                                 {"parameter_pricefloor", ""},
                                 {"parameter_bidder", ""},
                                 {"parameter_slot", std::to_string(numHouseAdsAndDemographicAdsShownThisSession)},
                                 {"parameter_advertiser", advertiser},
                                 {"parameter_tier", isVideo ? "BACKUP - REWARDED" : "Internal"},
                                 {"parameter_amazonbid", ""},
                                 {"parameter_price_precision", ""},
                                 {"parameter_country", ZORUtil::GetCountryCode()}});
}

// --- Saving ---

void ZORInternalAdDisplayManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetInt("NextHouseAdIndex", nextHouseAdIndex);
  argWriter.SetInt("ZORInternalAdDisplayManager_NextRewardedVideoIndex", nextRewardedVideoIndex);
  argWriter.SetInt("AgeDemographicAdsShown", ageDemographicAdsShown);
  argWriter.SetInt("GenderDemographicAdsShown", genderDemographicAdsShown);
}

void ZORInternalAdDisplayManager::LoadMyData(ZAVIStorageReader& argReader) {
  nextHouseAdIndex = argReader.GetInt("NextHouseAdIndex", 0);
  nextRewardedVideoIndex = argReader.GetInt("ZORInternalAdDisplayManager_NextRewardedVideoIndex", 0);
  ageDemographicAdsShown = argReader.GetInt("AgeDemographicAdsShown", 0);
  genderDemographicAdsShown = argReader.GetInt("GenderDemographicAdsShown", 0);
}

void ZORInternalAdDisplayManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("staysInGame", staysInGame);
  fields("androidInternalAdsConfigs", androidInternalAdsConfigs);
}

}  // namespace ZOR
