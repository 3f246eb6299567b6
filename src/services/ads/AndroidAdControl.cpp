#include "services/ads/AndroidAdControl.h"

#include "engine/scene/Frame.h"

namespace ZOR {

namespace {

using engine::JavaClass;
using engine::JavaObject;

constexpr const char* LIBRARY_CLASS = "com.kestrine.advertising.EngineAdControl";
constexpr const char* CONTROL_CLASS = "com.kestrine.advertising.AdControl2";
constexpr const char* AD_TYPES_CLASS = "com.kestrine.advertising.KSAdNetController$AdTypes";
constexpr const char* ENGINE_VERSION = "1.0";
constexpr int32_t BUILD_TYPE = 1;

// Brings the library's reports to the main thread. When the ad control was replaced, its reports are ignored.
class AdControl2Listener final : public engine::JavaProxy {
 public:
  explicit AdControl2Listener(engine::Ref<AdControl> listener)
      : JavaProxy("com.kestrine.advertising.EngineAdControlListener"), _listener(listener) {
    using Listener = AdControl2Listener;
    On("adDismissed", &Listener::adDismissed);
    On("adRewarded", &Listener::adRewarded);
    On("firstInterstitialLoaded", &Listener::firstInterstitialLoaded);
    On("adBannerReady", &Listener::adBannerReady);
    On("adParamsReady", &Listener::adParamsReady);
    On("adDisplayTimeout", &Listener::adDisplayTimeout);
    On("adCrashData", &Listener::adCrashData);
    On("logAdData", &Listener::logAdData);
    On("logEvent", &Listener::logEvent);
    On("adClick", &Listener::adClick);
    On("requestError", &Listener::requestError);
    On("requestSuccess", &Listener::requestSuccess);
    On("offerwallCredits", &Listener::offerwallCredits);
  }

 private:
  void adDismissed() { Tell(&AdControl::adDismissed); }
  void adRewarded(int32_t code) { Tell(&AdControl::adRewarded, code); }
  void firstInterstitialLoaded() { Tell(&AdControl::firstInterstitialLoaded); }
  void adBannerReady() { Tell(&AdControl::adBannerReady); }
  void adParamsReady() { Tell(&AdControl::adParamsReady); }
  void adDisplayTimeout() {}
  void adCrashData(std::string value, std::string key) { Tell(&AdControl::adCrashData, value, key); }
  void logAdData(std::string json) { Tell(&AdControl::logAdData, json); }
  void logEvent(std::string name, std::string json) { Tell(&AdControl::logEvent, name, json); }
  void adClick(std::string source, std::string net, std::string placement) {
    Tell(&AdControl::adClick, source, net, placement);
  }
  void requestError() { Tell(&AdControl::requestError); }
  void requestSuccess() { Tell(&AdControl::requestSuccess); }
  void offerwallCredits(int32_t credits, int32_t total) { Tell(&AdControl::offerwallCredits, credits, total); }

  template <class... Taken, class... Args>
  void Tell(engine::CallbackList<Taken...> AdControl::*event, const Args&... args) {
    engine::Frame::OnMainThread(engine::Callback<>([listener = _listener, event, args...] {
      if (listener) ((*listener).*event).Trigger(args...);
    }));
  }

  const engine::Ref<AdControl> _listener;
};

// Calls an operation whose last argument can be left out. An empty text is left out.
template <class R, class... Args>
R CallWithOptional(const JavaObject& library, const std::string& text, const char* operation, const Args&... args) {
  return text.empty() ? library.Call<R>(operation, args...) : library.Call<R>(operation, args..., text);
}

// Null for a type that the library doesn't know.
JavaObject TypeOfAd(int32_t adType) {
  constexpr const char* FIELDS[] = {"INTERSTITIAL", "REWARDED", "BANNER", "NATIVE"};
  if (adType < 0 || adType >= std::ssize(FIELDS)) return nullptr;
  return JavaClass(AD_TYPES_CLASS).Get<JavaObject>(FIELDS[adType]);
}

}  // namespace

AndroidAdControl::AndroidAdControl(const std::string& paramsName, bool test, bool consent, bool gdpr) {
  JavaClass(CONTROL_CLASS).Call("setBuildType", BUILD_TYPE);
  adControl = JavaObject::New(LIBRARY_CLASS, engine::CurrentActivity(), engine::Make<AdControl2Listener>(this),
                              paramsName, test, consent, gdpr, ENGINE_VERSION);
}

bool AndroidAdControl::displayAd(const std::string& placement) {
  return CallWithOptional<bool>(adControl, placement, "displayAd");
}

bool AndroidAdControl::displayAdTime(int32_t secs, const std::string& placement) {
  return CallWithOptional<bool>(adControl, placement, "displayAdTime", secs);
}

bool AndroidAdControl::isTimeForAd() {
  return adControl.Call<bool>("isTimeForAd");
}

bool AndroidAdControl::isInterstitialReady() {
  return adControl.Call<bool>("isInterstitialReady");
}

bool AndroidAdControl::isAdDisplaying() {
  return adControl.Call<bool>("isAdDisplaying");
}

int32_t AndroidAdControl::getMinAdTime() {
  return adControl.Call<int32_t>("getMinAdTime");
}

int32_t AndroidAdControl::getTimeTillNextAd() {
  return adControl.Call<int32_t>("getTimeTillNextAd");
}

std::string AndroidAdControl::getLastDisplayAdNetworkName() {
  return adControl.Call<std::string>("getLastDisplayAdNetworkName");
}

void AndroidAdControl::disableInternalAds() {
  adControl.Call("noInternalAds");
}

void AndroidAdControl::restoreInternalAds() {
  adControl.Call("restoreInternalAds");
}

void AndroidAdControl::activateRewardedAd(const std::string& tierName) {
  CallWithOptional<void>(adControl, tierName, "activateRewardedAd");
}

bool AndroidAdControl::isRewardedAdAvailable() {
  return adControl.Call<bool>("isRewardedAdAvailable");
}

bool AndroidAdControl::isRewardedAdAvailableWithTierName(const std::string& tierName) {
  return adControl.Call<bool>("isRewardedAdAvailable", tierName);
}

bool AndroidAdControl::displayRewardedAd(const std::string& placement) {
  return CallWithOptional<bool>(adControl, placement, "displayRewardedAd");
}

bool AndroidAdControl::displayRewardedAdWithTierName(const std::string& tierName, const std::string& placement) {
  return CallWithOptional<bool>(adControl, placement, "displayRewardedAdWithTierName", tierName);
}

std::string AndroidAdControl::getRewardTierNames() {
  return adControl.Call<std::string>("getRewardedTierNames");
}

std::string AndroidAdControl::getLastRewardedAdNetworkName() {
  return adControl.Call<std::string>("getLastRewardedAdNetworkName");
}

std::string AndroidAdControl::getLastRewardedAdSourceName() {
  return adControl.Call<std::string>("getLastRewardedAdSourceName");
}

bool AndroidAdControl::getLastRewardedAdClicked() {
  return adControl.Call<bool>("getLastRewardedAdClicked");
}

bool AndroidAdControl::displayInternalRewardedAd() {
  return adControl.Call<bool>("displayInternalRewardedAd");
}

bool AndroidAdControl::displayOfferwall() {
  return adControl.Call<bool>("displayOfferwall");
}

bool AndroidAdControl::isOfferwallAvailable() {
  return adControl.Call<bool>("isOfferwallAvailable");
}

void AndroidAdControl::clearBanner() {
  adControl.Call("clearBanner");
}

void AndroidAdControl::setBannerRefreshTime(int32_t interval) {
  adControl.Call("setBannerRefreshTime", interval);
}

void AndroidAdControl::requestNativeAd(const std::string& placement) {
  CallWithOptional<void>(adControl, placement, "requestNativeAd");
}

void AndroidAdControl::nativeDisplayFinished() {
  adControl.Call("nativeDisplayAdFinished");
}

void AndroidAdControl::nativeAdClick() {
  adControl.Call("clickOnNativeAd");
}

void AndroidAdControl::nativeAdPrivacyClick() {
  adControl.Call("clickOnNativePrivacy");
}

std::string AndroidAdControl::getAdparamString(const std::string& key, const std::string& defaultValue) {
  return adControl.Call<std::string>("getAdparamString", key, defaultValue);
}

int32_t AndroidAdControl::getAdparamInt(const std::string& key, int32_t defaultValue) {
  return adControl.Call<int32_t>("getAdparamInt", key, defaultValue);
}

bool AndroidAdControl::getAdparamBool(const std::string& key, bool defaultValue) {
  return adControl.Call<bool>("getAdparamBool", key, defaultValue);
}

std::string AndroidAdControl::getAdparamArray(const std::string& key, const std::string& defaultValue) {
  return adControl.Call<std::string>("getAdparamArray", key, defaultValue);
}

void AndroidAdControl::setAdParamsTimeout(int32_t timeout) {
  adControl.Call("setListenerTimeout", timeout);
}

std::string AndroidAdControl::getCachedAdInfo() {
  return adControl.Call<std::string>("getCachedAdInfo");
}

void AndroidAdControl::revokeConsent() {
  adControl.Call("revokeConsent");
}

void AndroidAdControl::optOutCCPA() {
  adControl.Call("optOutCCPA");
}

void AndroidAdControl::optInCCPA() {
  adControl.Call("optInCCPA");
}

void AndroidAdControl::setUserEmail(const std::string& email) {
  adControl.Call("setUserEmail", email.empty() ? engine::JavaValue() : engine::JavaValue(email));
}

void AndroidAdControl::allowDemographicAds() {
  adControl.Call("allowDemographicAds");
}

std::string AndroidAdControl::getGender() {
  return adControl.Call<std::string>("getGender");
}

std::string AndroidAdControl::getAgeRange() {
  return adControl.Call<std::string>("getAgeRange");
}

std::string AndroidAdControl::getSourceNames() {
  return adControl.Call<std::string>("getSourceNames");
}

bool AndroidAdControl::requestAdFromSource(const std::string& source) {
  return adControl.Call<bool>("requestAdFromSource", source);
}

bool AndroidAdControl::displayAdFromSource(const std::string& source) {
  return adControl.Call<bool>("displayAdFromSource", source);
}

std::string AndroidAdControl::getAdSourceInfo(const std::string& source) {
  return adControl.Call<std::string>("getAdSourceInfo", source);
}

int32_t AndroidAdControl::getTotalAdsDisplayed() {
  return adControl.Call<int32_t>("getTotalAdsDisplayed");
}

double AndroidAdControl::getTotalAdsRevenue() {
  return adControl.Call<double>("getTotalAdsRevenue");
}

std::string AndroidAdControl::getLastAdNets() {
  return adControl.Call<std::string>("getLastAdNets");
}

std::string AndroidAdControl::getAdControlError() {
  return adControl.Call<std::string>("getAdcontrolError");
}

int32_t AndroidAdControl::getMediationType() {
  return adControl.Call<int32_t>("getMediationType");
}

void AndroidAdControl::verifyMAXMediation() {
  adControl.Call("verifyMAXMediation");
}

void AndroidAdControl::setSound(bool sound) {
  adControl.Call("setSound", sound);
}

void AndroidAdControl::setLogging(bool log) {
  adControl.Call("setLogging", log);
}

std::string AndroidAdControl::clientVersion() {
  return adControl.Call<std::string>("getVersion");
}

void AndroidAdControl::showBanner(ZORAdManagerBannerAdPosition position, const std::string& placement) {
  CallWithOptional<void>(adControl, placement, "showBanner", static_cast<int32_t>(position));
}

void AndroidAdControl::showBanner(int32_t x, int32_t y, const std::string& placement) {
  adControl.Call("setBannerExactPosition", true);
  CallWithOptional<void>(adControl, placement, "showBanner", x, y);
}

std::unique_ptr<NativeAd> AndroidAdControl::displayNativeAd() {
  if (!adControl.Call<bool>("isNativeAdReady")) {
    if (adControl.Call<bool>("isNativeAdError")) requestNativeAd({});
    return nullptr;
  }
  auto ad = std::make_unique<NativeAd>();
  ad->titleText = adControl.Call<std::string>("getNativeAdAttribute", "Title");
  ad->mainText = adControl.Call<std::string>("getNativeAdAttribute", "Text");
  ad->callToAction = adControl.Call<std::string>("getNativeAdAttribute", "CallToAction");
  ad->iconImage = adControl.Call<std::vector<uint8_t>>("getNativeAdIconImage");
  ad->privacyImage = adControl.Call<std::vector<uint8_t>>("getNativeAdPrivacyImage");
  ad->adNetworkName = adControl.Call<std::string>("engineAdNetName");
  adControl.Call("readyToDisplayNativeAd");
  return ad;
}

int32_t AndroidAdControl::getTotalAdsDisplayedByType(int32_t adType) {
  const JavaObject type = TypeOfAd(adType);
  return type ? adControl.Call<int32_t>("getTotalAdsDisplayed", type) : 0;
}

double AndroidAdControl::getTotalAdsRevenueByType(int32_t adType) {
  const JavaObject type = TypeOfAd(adType);
  return type ? adControl.Call<double>("getTotalAdsRevenue", type) : 0.0;
}

}  // namespace ZOR
