// Stands in for the maker's library for ads and remote parameters. There are no ads: each rewarded video counts as
// watched at once. Remote parameters have the app's defaults, unless the settings file sets other values.

#include "engine/device/Phone.h"
#include "engine/device/standins/InstallId.h"

namespace engine {

namespace {

const std::string kLibrary = "com.kestrine.advertising.EngineAdControl";

JavaValue GivenDefault(const JavaCall& call) {
  return call.arguments.at(1);
}

struct AdLibrary final : JavaObject::Instance {
  explicit AdLibrary(std::shared_ptr<JavaProxy> l) : Instance(kLibrary), listener(std::move(l)) {}
  const std::shared_ptr<JavaProxy> listener;
};

JavaValue NewLibrary(const JavaCall& call) {
  // The app makes an object without a listener only to call static operations.
  if (call.arguments.size() <= 1) return Phone::NewObject(kLibrary);
  const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(1);
  Phone::OnOwnThread([listener] { listener->Invoke("adParamsReady", {}); });
  return JavaObject(std::make_shared<AdLibrary>(listener));
}

// The app listens for the reward only after this call has answered, so the reward comes on another thread.
JavaValue RewardAtOnce(const JavaCall& call) {
  const int32_t watched = 0;
  Phone::OnOwnThread([listener = call.Own<AdLibrary>().listener] { listener->Invoke("adRewarded", {watched}); });
  return true;
}

const bool kKnowsParameters = Phone::Register(kLibrary, {{"new", NewLibrary},
                                                         {"displayInternalRewardedAd", RewardAtOnce},
                                                         {"getAdparamString", GivenDefault},
                                                         {"getAdparamInt", GivenDefault},
                                                         {"getAdparamBool", GivenDefault},
                                                         {"getAdparamArray", GivenDefault}});

template <class T>
bool AnswerAll(std::initializer_list<const char*> operations, T answer) {
  std::vector<Phone::Entry> entries;
  for (const char* operation : operations) entries.emplace_back(operation, answer);
  return Phone::Register(kLibrary, std::move(entries));
}

const bool kShowsNothing = AnswerAll(
    {"displayAd", "displayAdTime", "displayRewardedAd", "displayRewardedAdWithTierName", "isRewardedAdAvailable",
     "getLastRewardedAdClicked", "isAdDisplaying", "isTimeForAd", "requestAdFromSource", "displayAdFromSource",
     "isInterstitialReady", "displayOfferwall", "isOfferwallAvailable", "isNativeAdReady", "isNativeAdError"},
    false);
const bool kCountsNothing =
    AnswerAll({"getMediationType", "getTotalAdsDisplayed", "getMinAdTime", "getTimeTillNextAd"}, 0);
const bool kEarnsNothing = AnswerAll({"getTotalAdsRevenue"}, 0.0);
const bool kSaysNothing = AnswerAll(
    {"getRewardedTierNames", "getLastRewardedAdNetworkName", "getLastRewardedAdSourceName",
     "getLastDisplayAdNetworkName", "getLastAdNets", "getVersion", "getCachedAdInfo", "getGender", "getAgeRange",
     "getSourceNames", "getAdSourceInfo", "getAdcontrolError", "getNativeAdAttribute", "engineAdNetName"},
    "");
const bool kDoesNothing = AnswerAll({"setActivity",
                                     "activateRewardedAd",
                                     "revokeConsent",
                                     "setUserEmail",
                                     "setSound",
                                     "setLogging",
                                     "setListenerTimeout",
                                     "noInternalAds",
                                     "restoreInternalAds",
                                     "clearBanner",
                                     "allowDemographicAds",
                                     "setBannerExactPosition",
                                     "showBanner",
                                     "setBannerRefreshTime",
                                     "requestNativeAd",
                                     "nativeDisplayAdFinished",
                                     "clickOnNativeAd",
                                     "clickOnNativePrivacy",
                                     "optOutCCPA",
                                     "optInCCPA",
                                     "verifyMAXMediation",
                                     "getNativeAdIconImage",
                                     "getNativeAdPrivacyImage",
                                     "readyToDisplayNativeAd"},
                                    nullptr);

const bool kKnowsControl = Phone::Register("com.kestrine.advertising.AdControl2",
                                           {{"new", Phone::NewObject("com.kestrine.advertising.AdControl2")},
                                            {"setBuildType", nullptr},
                                            {"setUASource", nullptr},
                                            {"getKSXGlobalID", [](const JavaCall&) { return InstallId("Player"); }}});

const bool kKnowsNetworkSettings =
    Phone::Register("com.kestrine.advertising.NetworkAdSettings", {{"setDataProcessingOptions", nullptr}});

const std::string kTypes = "com.kestrine.advertising.KSAdNetController$AdTypes";
const bool kKnowsTypes = Phone::Register(kTypes, {{"INTERSTITIAL", Phone::NewObject(kTypes)},
                                                  {"REWARDED", Phone::NewObject(kTypes)},
                                                  {"BANNER", Phone::NewObject(kTypes)},
                                                  {"NATIVE", Phone::NewObject(kTypes)}});

}  // namespace

}  // namespace engine
