#include "account/ZORAuthenticationManager.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/core/Text.h"
#include "engine/scene/Frame.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/KSESManager.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"

namespace ZOR {

namespace {

constexpr int32_t MAX_KSXID_RETRIES = 10;
constexpr float KSXID_RETRY_SECONDS = 1.0f;

}  // namespace

void ZORAdManager::SetUserEmail(std::string_view email) {
  const auto rights = ZORUserDataRightsManager::instance();
  if (!rights || !rights->CanRequestEmail() || engine::Trim(email).empty()) return DeleteUserEmail();
  if (adController) adController->setUserEmail(std::string(email));
}

void ZORAdManager::DeleteUserEmail() {
  if (const auto account = Available<ZORAuthenticationManager>()) account->ClearUserEmail();
  AdControl::deleteUserEmail();
}

void ZORAdManager::RegisterOnTrackingPopupCompleteCB(engine::Callback<> callback) {
  onTrackingPopupCompleteCB.Unsubscribe(callback);
  onTrackingPopupCompleteCB.Subscribe(std::move(callback));
}

void ZORAdManager::OnTrackingPopupComplete() {
  engine::Frame::OnMainThread({this, [this] { DelegateExtensions::InvokeAndClear(onTrackingPopupCompleteCB); }});
}

void ZORAdManager::SetCCPAOptOutStatus(bool optedOut) {
  const auto designation = ZORUserDataRightsFlags::currentUserDataRightsDesignation();
  if (!adController || designation != UserDataRightsDesignation::CCPA) return;
  if (optedOut) {
    adController->optOutCCPA();
    DeleteUserEmail();
  } else {
    adController->optInCCPA();
  }
}

void ZORAdManager::EnableDemographicAds(bool enable) {
  _demoAdsEnabled = enable;
  if (enable && AreAdsEnabled()) adController->allowDemographicAds();
}

void ZORAdManager::SetAdAudioEnabled(bool enabled) {
  if (adController) adController->setSound(enabled);
}

void ZORAdManager::SetUASource(const std::string& source) {
  AdControl::setUASource(source);
}

// --- The player's id across the maker's apps ---

const std::string& ZORAdManager::GetKSXID() {
  if (cachedKSXID.empty()) TryCacheKSXID();
  return cachedKSXID;
}

// Tries again every second, since the library may need some time to get the id.
void ZORAdManager::TryCacheKSXID() {
  cachedKSXID = AdControl::getKSXGlobalID();
  if (!cachedKSXID.empty()) {
    if (std::exchange(hasCachedKSXID, true)) return;
    onKSXIDCached.Trigger(cachedKSXID);
  } else if (numKSXIDRetries < MAX_KSXID_RETRIES) {
    if (ksxIDCacheTimer && ksxIDCacheTimer->currentState() != ZORTimerBase::States::Stop) return;
    ++numKSXIDRetries;
    ksxIDCacheTimer =
        ZORTimerManager::instance()->StartCountdownTimer(KSXID_RETRY_SECONDS, {this, &ZORAdManager::TryCacheKSXID});
  } else {
    numKSXIDRetries = 0;
    onKSXIDCached.Trigger(cachedKSXID);
  }
}

void ZORAdManager::AddKSXIDToCrashlytics(const std::string& argId) {
  if (!argId.empty()) ZORFirebaseCrashlyticsHandler::SetCustomKey("KSID", argId);
}

// --- Facts from the ad library ---

const std::string& ZORAdManager::GetDemographicGender() {
  static const std::string NONE;
  if (!cachedAdControlGender && adController && adParamsReceived()) cachedAdControlGender = adController->getGender();
  return cachedAdControlGender ? *cachedAdControlGender : NONE;
}

const std::string& ZORAdManager::GetDemographicAgeRange() {
  static const std::string NONE;
  if (!cachedAdControlAge && adController && adParamsReceived()) cachedAdControlAge = adController->getAgeRange();
  return cachedAdControlAge ? *cachedAdControlAge : NONE;
}

const std::string& ZORAdManager::GetAdControlVersion() {
  if (!cachedAdControlVersion) cachedAdControlVersion = adController ? adController->getVersion() : "";
  return *cachedAdControlVersion;
}

std::string ZORAdManager::GetLastAdNets() const {
  return adController ? adController->getLastAdNets() : "";
}

std::string ZORAdManager::GetCachedAdInfo() const {
  return adController ? adController->getCachedAdInfo() : "";
}

int32_t ZORAdManager::GetMediationType() {
  const int32_t type = adController ? adController->getMediationType() : 0;
  if (std::exchange(lastReportedMediationType, type) != type) {
    ZORFirebaseCrashlyticsHandler::SetCustomKey("ad_mediation_type", std::to_string(type));
  }
  return type;
}

ZOREventParameters ZORAdManager::GetAdMetaData() {
  constexpr const char* NOT_AVAILABLE = "N/A";
  const auto ads = instance();
  const auto events = KSESManager::instance();
  return {{"Ad Control Version", ads ? ads->GetAdControlVersion() : NOT_AVAILABLE},
          {"Last Ad Networks", ads ? ads->GetLastAdNets() : NOT_AVAILABLE},
          {"KSID", ads ? ads->GetKSXID() : NOT_AVAILABLE},
          {"KSES Session ID", events ? events->GetKSESSessionID() : NOT_AVAILABLE}};
}

}  // namespace ZOR
