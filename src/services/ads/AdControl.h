#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "services/ads/ZORAdManagerBannerAdPosition.h"

namespace ZOR {

enum class AdControlPlatforms : int32_t { None = 0, Android = 1, iOS = 2 };

// An ad that the game draws itself, as part of one of its screens.
struct NativeAd {
  std::string titleText;
  std::string mainText;
  std::string callToAction;
  std::vector<uint8_t> iconImage;  // contents of an image file; empty without an icon
  std::vector<uint8_t> privacyImage;
  std::string adNetworkName;
};

// The interface to the maker's library for ads and remote parameters. Its names and numbers are those of the library.
// This base class behaves like a library without any ads; AndroidAdControl calls the real one.
//
// The events trigger on the main thread. A placement is the name of an occasion for ads, and may be empty.
class AdControl : public engine::Object {
 public:
  static constexpr const char* ApiVersion = "3.0.7.1191";

  // paramsName is the name of the parameter set that the library loads. The static functions of this class use the
  // object that was created last.
  static std::shared_ptr<AdControl> Create(const std::string& paramsName, AdControlPlatforms platform, bool consent,
                                           bool gdpr, bool test = false);

  engine::CallbackList<> adDismissed;
  engine::CallbackList<int32_t> adRewarded;  // 0 when the player has earned the reward
  engine::CallbackList<> firstInterstitialLoaded;
  engine::CallbackList<> adBannerReady;
  engine::CallbackList<> adParamsReady;
  engine::CallbackList<const std::string&, const std::string&> adCrashData;  // value, key
  engine::CallbackList<const std::string&> logAdData;                        // JSON
  engine::CallbackList<const std::string&, const std::string&> logEvent;     // name, JSON
  // source, network, placement
  engine::CallbackList<const std::string&, const std::string&, const std::string&> adClick;
  engine::CallbackList<> requestError;
  engine::CallbackList<> requestSuccess;
  engine::CallbackList<int32_t, int32_t> offerwallCredits;  // credits earned now, credits in total

  // Full-screen ads. displayAd and displayAdTime return whether an ad is shown; `secs` is the shortest time between two
  // ads.
  virtual bool displayAd(const std::string& placement = {}) { return false; }
  virtual bool displayAdTime(int32_t secs, const std::string& placement = {}) { return false; }
  virtual bool isTimeForAd() { return false; }
  virtual bool isInterstitialReady() { return false; }
  virtual bool isAdDisplaying() { return false; }
  virtual int32_t getMinAdTime() { return 0; }
  virtual int32_t getTimeTillNextAd() { return 0; }
  virtual std::string getLastDisplayAdNetworkName() { return {}; }
  virtual void disableInternalAds() {}
  virtual void restoreInternalAds() {}

  // Rewarded videos. The display functions return whether a video is shown, and adRewarded reports the result. An empty
  // tier name allows all tiers.
  virtual void activateRewardedAd(const std::string& tierName = {}) {}
  virtual bool isRewardedAdAvailable() { return false; }
  virtual bool isRewardedAdAvailableWithTierName(const std::string& tierName) { return false; }
  virtual bool displayRewardedAd(const std::string& placement = {}) { return false; }
  virtual bool displayRewardedAdWithTierName(const std::string& tierName, const std::string& placement = {}) {
    return false;
  }
  virtual std::string getRewardTierNames() { return {}; }  // a JSON list
  virtual std::string getLastRewardedAdNetworkName() { return {}; }
  virtual std::string getLastRewardedAdSourceName() { return {}; }
  virtual bool getLastRewardedAdClicked() { return false; }
  virtual bool displayInternalRewardedAd() { return false; }
  virtual bool displayOfferwall() { return false; }
  virtual bool isOfferwallAvailable() { return false; }

  virtual void showBanner(ZORAdManagerBannerAdPosition position, const std::string& placement = {}) {}
  virtual void showBanner(int32_t x, int32_t y, const std::string& placement = {}) {}
  virtual void clearBanner() {}
  virtual void setBannerRefreshTime(int32_t interval) {}

  virtual void requestNativeAd(const std::string& placement = {}) {}
  virtual std::unique_ptr<NativeAd> displayNativeAd() { return nullptr; }  // null when no ad is ready
  virtual void nativeDisplayFinished() {}
  virtual void nativeAdClick() {}
  virtual void nativeAdPrivacyClick() {}

  // Remote parameters. A list comes as a JSON object with a member "arraydata".
  virtual std::string getAdparamString(const std::string& key, const std::string& defaultValue) { return defaultValue; }
  virtual int32_t getAdparamInt(const std::string& key, int32_t defaultValue) { return defaultValue; }
  virtual bool getAdparamBool(const std::string& key, bool defaultValue) { return defaultValue; }
  virtual std::string getAdparamArray(const std::string& key, const std::string& defaultValue) { return defaultValue; }
  virtual void setAdParamsTimeout(int32_t timeout) {}
  virtual std::string getCachedAdInfo() { return {}; }

  virtual void revokeConsent() {}
  virtual void optOutCCPA() {}
  virtual void optInCCPA() {}
  virtual void setUserEmail(const std::string& email) {}
  virtual void allowDemographicAds() {}
  virtual std::string getGender() { return {}; }
  virtual std::string getAgeRange() { return {}; }

  // Types of ads: 0 is an interstitial, 1 a rewarded video, 2 a banner, 3 a native ad.
  virtual std::string getSourceNames() { return {}; }
  virtual bool requestAdFromSource(const std::string& source) { return false; }
  virtual bool displayAdFromSource(const std::string& source) { return false; }
  virtual std::string getAdSourceInfo(const std::string& source) { return {}; }
  virtual int32_t getTotalAdsDisplayed() { return 0; }
  virtual int32_t getTotalAdsDisplayedByType(int32_t adType) { return 0; }
  virtual double getTotalAdsRevenue() { return 0.0; }
  virtual double getTotalAdsRevenueByType(int32_t adType) { return 0.0; }
  virtual std::string getLastAdNets() { return {}; }
  virtual std::string getAdControlError() { return {}; }
  virtual int32_t getMediationType() { return 0; }
  virtual void verifyMAXMediation() {}
  std::string getVersion() { return clientVersion() + "-Engine" + ApiVersion; }
  virtual void setSound(bool sound) {}
  virtual void setLogging(bool log) {}

  // The player's id in all apps of the maker; empty until the library knows it.
  static std::string getKSXGlobalID();
  static void setUASource(const std::string& source);
  // Deletes the player's mail address, even if it was saved in an earlier run.
  static void deleteUserEmail();
  // Always 3 (allowed), since only another kind of phone asks players for permission.
  static int32_t getTrackingAuthorizationStatus() { return 3; }

 protected:
  virtual std::string clientVersion() { return {}; }
};

}  // namespace ZOR
