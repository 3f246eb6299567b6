#include "services/ads/ZORAdManager.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "care/ZORUserDataRightsFlags.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdParamsProvider.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

constexpr float POLL_INTERNET_DURATION = 2.0f;
constexpr const char* ADPARAM_KEY_LOADING_SCREEN_MAX_DURATION = "AdLoadingScreen_MaxDuration";
constexpr const char* MIN_AD_TIME_AFTER_RV_KEY = "minAdTimeAfterRV";

}  // namespace

void ZORAdManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("adParamsName", adParamsName);
}

// --- Remote parameters ---

int32_t ZORAdManager::GetAdParamInt(const std::string& key, int32_t defaultValue) {
  const auto manager = instance();
  return manager && manager->adParamsProvider ? manager->adParamsProvider->GetInt(key, defaultValue) : defaultValue;
}

std::string ZORAdManager::GetAdParamString(const std::string& key, const std::string& defaultValue) {
  const auto manager = instance();
  return manager && manager->adParamsProvider ? manager->adParamsProvider->GetString(key, defaultValue) : defaultValue;
}

bool ZORAdManager::GetAdParamBool(const std::string& key, bool defaultValue) {
  const auto manager = instance();
  return manager && manager->adParamsProvider ? manager->adParamsProvider->GetBool(key, defaultValue) : defaultValue;
}

std::vector<std::string> ZORAdManager::GetAdParamArray(const std::string& key) {
  const auto manager = instance();
  return manager && manager->adParamsProvider ? manager->adParamsProvider->GetArray(key) : std::vector<std::string>();
}

bool ZORAdManager::adParamsReceived() {
  const auto manager = instance();
  return manager && manager->adParamsProvider && manager->adParamsProvider->adParamsReceived();
}

void ZORAdManager::RegisterOnAdParamsReadyCB(engine::Callback<> argCallback) {
  const auto manager = instance();
  if (!manager) return;
  if (adParamsReceived()) return argCallback();
  manager->onAdParamsReadyCB.Unsubscribe(argCallback);
  manager->onAdParamsReadyCB.Subscribe(std::move(argCallback));
}

void ZORAdManager::OnAdParamsReady() {
  minAdTimeAfterRV = GetAdParamInt(MIN_AD_TIME_AFTER_RV_KEY, minAdTimeAfterRV);
  DelegateExtensions::InvokeAndClear(onAdParamsReadyCB);
  const double seconds = (ZORDateTime::Now() - timeAtInitializeStart).totalSeconds();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::AD_PARAMS_LOADED,
                                {{"adParamsLoadTimeSeconds", engine::Format("{0}", seconds)}});
  if (!requestNativeAdAfterAdParamsReady) return;
  requestNativeAdAfterAdParamsReady = false;
  RequestNativeAd();
}

// --- Set-up ---

void ZORAdManager::DoFirstUpdate() {
  RegisterOnAdParamsReadyCB({this, &ZORAdManager::HandleAdParamsReady});
  if (const std::string& id = GetKSXID(); !id.empty()) {
    AddKSXIDToCrashlytics(id);
  } else {
    onKSXIDCached -= {this, &ZORAdManager::AddKSXIDToCrashlytics};
    onKSXIDCached += {this, &ZORAdManager::AddKSXIDToCrashlytics};
  }
}

void ZORAdManager::HandleAdParamsReady() {
  loadingScreenMaxDurationSeconds =
      GetAdParamInt(ADPARAM_KEY_LOADING_SCREEN_MAX_DURATION, loadingScreenMaxDurationSeconds);
}

std::string ZORAdManager::GetAdParamsFileName() const {
  const std::string name = adParamsName ? adParamsName->value() : std::string();
  return name.empty() ? engine::Device::facts().packageName : name;
}

void ZORAdManager::InitializeAds(bool forceNewAdParams) {
  if (adParamsProvider && !forceNewAdParams) return;
  timeAtInitializeStart = ZORDateTime::Now();

  const auto designation = ZORUserDataRightsFlags::currentUserDataRightsDesignation();
  adController = AdControl::Create(GetAdParamsFileName(), AdControlPlatforms::Android, true,
                                   designation == UserDataRightsDesignation::GDPR);
  adController->adDismissed += {this, &ZORAdManager::OnAdDismissed};
  adController->adRewarded += {this, &ZORAdManager::OnAdAwarded};
  adController->adClick += {this, &ZORAdManager::OnAdClick};
  adController->adBannerReady += {this, &ZORAdManager::OnBannerAdReady};
  adController->logAdData += {this, &ZORAdManager::OnLogAdData};
  adController->adCrashData += {this, &ZORAdManager::OnCrashData};

  EnableDemographicAds(_demoAdsEnabled);
  if (const auto app = ZORGameManagerBase::instance()) SetAdAudioEnabled(app->baseSettings().isAudioEnabled);
  if (designation != UserDataRightsDesignation::CCPA) DeleteUserEmail();
  if (!ZORUtil::IsInternetAvailable()) {
    initializedWithoutInternet = true;
    internetCheckIntervalTimer = engine::Make<ZORIntervalTimer>(
        POLL_INTERNET_DURATION, OnTimerCompleteCallback(this, &ZORAdManager::InitializeAdsWithInternetCheck));
  }
  SetCCPAOptOutStatus(ZORUserDataRightsFlags::CCPA_HasUserOptedOut());

  // adParamsProvider is created last, since its existence means that everything above is done.
  adParamsProvider = engine::Make<ZAVAC2AdParams>(adController);
  adParamsProvider->SetOnAdParamsReadyCB({this, &ZORAdManager::OnAdParamsReady});
}

void ZORAdManager::OnPause(bool paused) {
  if (adParamsProvider) adParamsProvider->OnApplicationPaused(paused);
}

void ZORAdManager::OnFocus(bool focused) {
  if (!focused) return;
  if (initializedWithoutInternet) return InitializeAdsWithInternetCheck();
  if (pendingNoInternetRewardedTiers.empty() || ActivatePendingRewardedTiersWhenInternetIsAvailable()) return;
  if (internetCheckIntervalTimer && internetCheckIntervalTimer->currentState() != ZORTimerBase::States::Stop) return;
  internetCheckIntervalTimer = ZORTimerManager::instance()->StartIntervalTimer(
      POLL_INTERNET_DURATION, {this, [this] { ActivatePendingRewardedTiersWhenInternetIsAvailable(); }});
}

void ZORAdManager::StopInternetTimerCheck() {
  if (const auto timer = std::exchange(internetCheckIntervalTimer, nullptr)) timer->Stop();
}

// Tries to initialise ads again after a start without internet: once when the player comes back to the game, then every
// two seconds until it succeeds.
void ZORAdManager::InitializeAdsWithInternetCheck() {
  if (ZORUtil::IsInternetAvailable()) {
    initializedWithoutInternet = false;
    StopInternetTimerCheck();
    RegisterOnAdParamsReadyCB({this, &ZORAdManager::ActivatePendingRewardedTiers});
    InitializeAds(true);
  } else if (internetCheckIntervalTimer &&
             internetCheckIntervalTimer->currentState() == ZORTimerBase::States::NotStarted) {
    internetCheckIntervalTimer->Start();
  }
}

bool ZORAdManager::AreAdsEnabled(bool checkNullAdController) const {
  return !checkNullAdController || adController;
}

}  // namespace ZOR
