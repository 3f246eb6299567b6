#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Scenes.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORSponsoredAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORConversionValueAnalytics.h"

namespace ZOR {

namespace {

constexpr const char* AD_LOADING_LOCATION = "Prefabs/UI_Ad_Loading/ZOR_UI_Ad_Loading";

constexpr const char* LAST_DAY_ADS_SHOWN_KEY = "ADMANAGER_lastDayAdShown";
constexpr const char* ADS_SHOWN_TODAY_KEY = "ADMANAGER_adsShownToday";
constexpr const char* ADS_SHOWN_LIFETIME_KEY = "ADMANAGER_adsShownLifetime";
constexpr const char* INTERSTITIAL_ADS_SHOWN_LIFETIME_KEY = "ADMANAGER_interstitialAdsShownLifetime";
constexpr const char* PAID_INTERSTITIAL_AND_RV_ADS_SHOWN_LIFETIME_KEY =
    "ADMANAGER_paidInterstitialAndRVAdsShownLifetime";
constexpr const char* PAID_INTERSTITIAL_ADS_MIGRATION_COMPLETE_KEY = "ADMANAGER_paidInterstitialAdsMigrationComplete";
constexpr const char* DEMO_ADS_ENABLED = "ADMANAGER_demo_ads_enabled";
constexpr const char* MIN_AD_TIME_AFTER_RV_KEY = "minAdTimeAfterRV";
constexpr const char* LAST_TIME_REWARDED_KEY = "lastTimeRewarded";
constexpr const char* RV_WATCHED_IN_CURRENT_GAME_KEY = "RvsWatchedInCurrentGame";

// When the clock was set back, the result is a very long time, so that nothing has to wait.
double SecondsSince(engine::DateTime time) {
  const double seconds = (ZORDateTime::UtcNow() - time).totalSeconds();
  return seconds < 0.0 ? std::numeric_limits<double>::max() : seconds;
}

int64_t WholeSecondsSince(engine::DateTime time) {
  return static_cast<int64_t>(engine::RoundHalfEven((ZORDateTime::UtcNow() - time).totalSeconds()));
}

// The ad library's own ads earn no money.
bool IsPaid(const std::string& network) {
  return network != "Internal" && network != "InternalVideo" && network != "Internal Demo";
}

}  // namespace

void ZORAdStatus::ApplyToEventParameters(ZOREventParameters& argParameters) const {
  argParameters[ZORAnalyticsKeys::AD_STATUS] = status;
  argParameters[ZORAnalyticsKeys::AD_ERROR_INFO] = errorInfo;
  argParameters[ZORAnalyticsKeys::AD_ERROR_MESSAGE] = errorMessage;
  for (const auto& [key, value] : adInfo) argParameters[key] = value;
}

void ZORAdManager::OnStart() {
  const auto screen = engine::Assets::LoadTemplate(AD_LOADING_LOCATION);
  if (!screen) return;
  adLoadingScreen = engine::Instantiate(screen);
  adLoadingScreen->SetActive(false);
}

// --- Showing an ad ---

bool ZORAdManager::DisplayAd(engine::Callback<> onStarted, engine::Callback<> onFinished, engine::Callback<> onNoAd,
                             engine::Function<int32_t()> timeBetweenAds) {
  isRewardProcessing = false;
  currentDisplayAdType = AdType::Interstitial;
  engine::Function<bool()> display;
  if (AreInterstitialAdsEnabled()) {
    if (timeBetweenAds) {
      display = {adController,
                 [ads = adController.get(), seconds = timeBetweenAds()] { return ads->displayAdTime(seconds); }};
    } else {
      display = {adController, [ads = adController.get()] { return ads->displayAd(); }};
    }
  }
  return DisplayAd(display, std::move(onStarted), std::move(onFinished), std::move(onNoAd));
}

bool ZORAdManager::DisplayAd(const engine::Function<bool()>& display, engine::Callback<> onStarted,
                             engine::Callback<> onFinished, engine::Callback<> onNoAd) {
  if (IsRetryAfterPriorIncompleteAd()) EndCycle();  // the library never reported the end of the last ad
  if (_isShowingAd) {
    DelegateExtensions::InvokeNullCheck(onNoAd);
    return false;
  }

  const auto app = ZORGameManagerBase::instance();
  if (app) {
    app->RememberRestoreOrientation();
    app->LockScreenOrientation(ZORScreenOrientation::Auto, false);
  }
  const bool isInterstitial = currentDisplayAdType == AdType::Interstitial;
  const bool hasHouseAd = isInterstitial && CanShowCustomHouseAd();
  if (hasHouseAd) {
    isCustomHouseAdShowing = false;
    SetInternalAdsEnabled(false);
  }
  if (display) {
    StartLoadingScreen();
    // If the library throws, the caller must still get a callback.
    engine::Guard("displayAd", [&] { _isShowingAd = display(); });
    isShowingSponsorAd = false;
  }
  if (!_isShowingAd && hasHouseAd) {
    isCustomHouseAdShowing = _isShowingUIManagerAd = _isShowingAd = true;
    StopLoadingScreen();
    ShowCustomHouseAd({this, [this] {
                         OnAdNoLongerShowing();
                         isCustomHouseAdShowing = false;
                       }});
  }
  const auto sponsors = Available<ZORSponsoredAdManager>();
  if (!_isShowingAd && display && isInterstitial && sponsors &&
      (sponsors->sponsoredAdsEnabled() || sponsors->sponsoredHouseAdsEnabled())) {
    isShowingSponsorAd = _isShowingUIManagerAd = _isShowingAd = true;
    StopLoadingScreen();
    sponsors->ShowSponsoredAd({this, [this] {
                                 OnAdNoLongerShowing();
                                 isShowingSponsorAd = false;
                               }});
  }

  if (!_isShowingAd) {
    if (app) app->RestoreScreenToSupportedOrientation(true);
    StopLoadingScreen();
    DelegateExtensions::InvokeNullCheck(onNoAd);
    return false;
  }
  _lastTimeAdShown = ZORDateTime::UtcNow();
  onAdFinishedDisplaying = std::move(onFinished);
  CountAd();
  DelegateExtensions::InvokeNullCheck(onStarted);
  return true;
}

void ZORAdManager::RollDayOver() {
  if (_lastDayAdsShown.date() == ZORDateTime::Today()) return;
  _lastDayAdsShown = ZORDateTime::Today();
  _adsShownToday = 0;
}

void ZORAdManager::CountAd() {
  RollDayOver();
  ++_adsShownInSession;
  engine::CountUp(_adsShownToday);
  engine::CountUp(_adsShownLifetime);
  bool isPaid = !isInternalAdShowing;
  if (currentDisplayAdType == AdType::Interstitial) {
    ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::InterstitialImpression,
                                          ++_interstitialAdsShownLifetime);
    isPaid = adController && IsPaid(adController->getLastDisplayAdNetworkName());
  }
  if (!isPaid || isShowingSponsorAd) return;
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::PaidInterstitialAndRVImpression,
                                        ++_paidInterstitialAndRVAdsShownLifetime);
}

void ZORAdManager::OnAdNoLongerShowing() {
  if (_isShowingAd && !isRewardProcessing) EndCycle();
}

void ZORAdManager::EndCycle() {
  const bool wasInternal = std::exchange(isInternalAdShowing, false);
  _isShowingUIManagerAd = _isShowingAd = false;
  if (currentDisplayAdType == AdType::Interstitial) lastTimeInterstitialSeen = ZORDateTime::UtcNow();
  StopLoadingScreen();
  if (const auto app = ZORGameManagerBase::instance()) app->RestoreScreenToSupportedOrientation(true);

  DelegateExtensions::InvokeNullCheck(std::exchange(onAdFinishedDisplaying, nullptr));
  if (_isShowingAd) return;  // the callback has started another ad

  const auto logic = ZORGameLogic::instance();
  if (logic && logic->IsGameInProgress() && logic->totalMovesMade() > 0 && !isShowingSponsorAd && !hasRewardOutcome) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "AdAfterGameStart",
                                  GetCurrentAdParameters(wasInternal));
  }
  ClearAdStatus();
}

ZOREventParameters ZORAdManager::GetCurrentAdParameters(bool isInternal) const {
  ZOREventParameters parameters;
  if (currentDisplayAdType != AdType::Rewarded) {
    parameters[ZORAnalyticsKeys::AD_NETWORK] = adController ? adController->getLastDisplayAdNetworkName() : "";
  } else if (isInternal || !adController) {
    parameters[ZORAnalyticsKeys::AD_NETWORK] = parameters[ZORAnalyticsKeys::AD_SOURCE] = INTERNAL_RV_TIER;
  } else {
    parameters[ZORAnalyticsKeys::AD_NETWORK] = adController->getLastRewardedAdNetworkName();
    parameters[ZORAnalyticsKeys::AD_SOURCE] = adController->getLastRewardedAdSourceName();
  }
  parameters[ZORAnalyticsKeys::AD_TYPE] = engine::NameOf(currentDisplayAdType);
  parameters[ZORAnalyticsKeys::CONNECTION_TYPE] = ZORAnalyticsManager::GetConnectionType();
  parameters[ZORAnalyticsKeys::LAST_AD_NETWORKS] = GetLastAdNets();
  return parameters;
}

void ZORAdManager::ShowCustomHouseAd(engine::Callback<>) {
  SetInternalAdsEnabled(true);
}

void ZORAdManager::SetInternalAdsEnabled(bool enable) {
  if (!AreAdsEnabled()) return;
  enable ? adController->restoreInternalAds() : adController->disableInternalAds();
}

// --- The screen that waits for the ad ---

void ZORAdManager::StartLoadingScreen() {
  if (adLoadingScreen) {
    adLoadingScreen->SetActive(true);
  } else {
    ZORLogger::LogException("ZORAdManager", "StartLoadingScreen", "SHOULD NEVER OCCUR: AD LOADING SCREEN IS MISSING!");
  }
  hideLoadingScreenTimer = ZORTimerManager::instance()->StartCountdownTimer(
      static_cast<float>(loadingScreenMaxDurationSeconds), {this, &ZORAdManager::OnLoadingScreenExpired});
}

void ZORAdManager::StopLoadingScreen() {
  if (hideLoadingScreenTimer) hideLoadingScreenTimer->Stop();
  hideLoadingScreenTimer = nullptr;
  if (adLoadingScreen) adLoadingScreen->SetActive(false);
}

void ZORAdManager::OnLoadingScreenExpired() {
  if (adLoadingScreen) adLoadingScreen->SetActive(false);
  const bool isStillThere = (adController && adController->isAdDisplaying()) || isInternalAdShowing ||
                            isShowingSponsorAd || isCustomHouseAdShowing;
  if (isStillThere) return;
  isRewardProcessing = false;
  OnAdNoLongerShowing();
}

// --- State of the ads ---

bool ZORAdManager::IsRetryAfterPriorIncompleteAd() const {
  return _isShowingAd && SecondsSince(_lastTimeAdShown) > loadingScreenMaxDurationSeconds;
}

bool ZORAdManager::IsAdDisplayOrRewardProcessing() const {
  // An ad that began long ago counts only if the library still shows it. Otherwise the library has failed to report the
  // ad's end.
  if (IsRetryAfterPriorIncompleteAd()) return isRewardProcessing && adController && adController->isAdDisplaying();
  return _isShowingAd || isRewardProcessing;
}

bool ZORAdManager::ShouldIgnoreInputBelowAd() const {
  return (_isShowingAd && SecondsSince(_lastTimeAdShown) < loadingScreenMaxDurationSeconds) || isShowingSponsorAd ||
         isCustomHouseAdShowing;
}

void ZORAdManager::OnTouchCheckCancelAdShowing() {
  if (!ShouldIgnoreInputBelowAd()) OnAdNoLongerShowing();
}

int64_t ZORAdManager::SecondsSinceLastReward() const {
  return WholeSecondsSince(lastTimeRVRewarded);
}

int64_t ZORAdManager::SecondsSinceLastInterstitial() const {
  return WholeSecondsSince(lastTimeInterstitialSeen);
}

bool ZORAdManager::ShouldShowInterstitial() {
  if (!AreInterstitialAdsEnabled()) return false;
  const int64_t seconds = SecondsSinceLastReward();
  if (seconds < 0 || seconds >= minAdTimeAfterRV) return true;
  SetAdStatus(ZORAdStatus::SUPPRESS,
              engine::Format("{0}: {1}", ZORAnalyticsKeys::AdSuppression::REWARDED_COOLDOWN, seconds));
  return false;
}

void ZORAdManager::SetAdStatus(std::string status, std::string errorInfo, std::string errorMessage,
                               ZOREventParameters adInfo) {
  adStatus = ZORAdStatus{std::move(status), std::move(errorInfo), std::move(errorMessage), std::move(adInfo)};
}

// --- Native ads ---

void ZORAdManager::RequestNativeAd() {
  if (adParamsReceived()) {
    adController->requestNativeAd();
  } else {
    requestNativeAdAfterAdParamsReady = true;
  }
}

std::unique_ptr<NativeAd> ZORAdManager::RetrieveNativeAd() {
  return adController->displayNativeAd();
}

void ZORAdManager::NativeAdClick() {
  adController->nativeAdClick();
}

void ZORAdManager::DismissNativeAD() {
  adController->nativeDisplayFinished();
}

void ZORAdManager::NativeAdPrivacyClick() {
  adController->nativeAdPrivacyClick();
}

// --- Saving ---

void ZORAdManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetDateTime(LAST_DAY_ADS_SHOWN_KEY, _lastDayAdsShown);
  argWriter.SetInt(ADS_SHOWN_TODAY_KEY, static_cast<int32_t>(_adsShownToday));
  argWriter.SetInt(ADS_SHOWN_LIFETIME_KEY, _adsShownLifetime);
  argWriter.SetInt(INTERSTITIAL_ADS_SHOWN_LIFETIME_KEY, _interstitialAdsShownLifetime);
  argWriter.SetInt(PAID_INTERSTITIAL_AND_RV_ADS_SHOWN_LIFETIME_KEY, _paidInterstitialAndRVAdsShownLifetime);
  argWriter.SetBool(PAID_INTERSTITIAL_ADS_MIGRATION_COMPLETE_KEY, true);
  argWriter.SetBool(DEMO_ADS_ENABLED, _demoAdsEnabled);
  argWriter.SetInt(MIN_AD_TIME_AFTER_RV_KEY, minAdTimeAfterRV);
  argWriter.SetDateTime(LAST_TIME_REWARDED_KEY, lastTimeRVRewarded);
  argWriter.SetInt(RV_WATCHED_IN_CURRENT_GAME_KEY, _rvsWatchedInCurrentGame);
}

void ZORAdManager::LoadMyData(ZAVIStorageReader& argReader) {
  _lastDayAdsShown = argReader.GetDateTime(LAST_DAY_ADS_SHOWN_KEY, {});
  _adsShownToday = static_cast<uint32_t>(argReader.GetInt(ADS_SHOWN_TODAY_KEY, 0));
  RollDayOver();
  _adsShownLifetime = argReader.GetInt(ADS_SHOWN_LIFETIME_KEY, 0);
  _interstitialAdsShownLifetime = argReader.GetInt(INTERSTITIAL_ADS_SHOWN_LIFETIME_KEY, 0);
  _paidInterstitialAndRVAdsShownLifetime = argReader.GetInt(PAID_INTERSTITIAL_AND_RV_ADS_SHOWN_LIFETIME_KEY, 0);
  // An older saved game has only one count for all ads.
  if (!argReader.GetBool(PAID_INTERSTITIAL_ADS_MIGRATION_COMPLETE_KEY, false)) {
    _interstitialAdsShownLifetime = _paidInterstitialAndRVAdsShownLifetime = _adsShownLifetime;
  }
  const auto app = ZORGameManagerBase::instance();
  _demoAdsEnabled = argReader.GetBool(DEMO_ADS_ENABLED, app && app->isFreshInstall());
  minAdTimeAfterRV = argReader.GetInt(MIN_AD_TIME_AFTER_RV_KEY, minAdTimeAfterRV);
  lastTimeRVRewarded = argReader.GetDateTime(LAST_TIME_REWARDED_KEY, {});
  _rvsWatchedInCurrentGame = argReader.GetInt(RV_WATCHED_IN_CURRENT_GAME_KEY, 0);
}

}  // namespace ZOR
