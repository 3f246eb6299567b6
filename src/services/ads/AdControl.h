#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "services/ads/ZORAdManagerBannerAdPosition.h"

namespace ZOR {

enum class AdControlPlatforms : int32_t { None = 0, Android = 1, iOS = 2 };

// An ad that the game shows in a place of its own.
struct NativeAd {
  std::string titleText;
  std::string mainText;
  std::string callToAction;
  std::vector<uint8_t> iconImage;  // image files; empty when there is none
  std::vector<uint8_t> privacyImage;
  std::string adNetworkName;
};

// The game's only handle on the maker's library for ads and remote parameters, in that library's own words. This class
// answers as a game without ads does; AndroidAdControl asks the library. Only the ad manager makes one.
//
// What the library reports on threads of its own, the events tell on the main thread. An empty placement is none.
class AdControl : public engine::Object {
 public:
  static constexpr const char* ApiVersion = "3.0.7.1191";

  // The name is that of the parameter set which the library is to load. The newest one counts for the class-wide
  // operations.
  static std::shared_ptr<AdControl> Create(const std::string& paramsName, AdControlPlatforms platform, bool consent,
                                           bool gdpr, bool test = false);

  engine::CallbackList<> adDismissed;
  engine::CallbackList<int32_t> adRewarded;  // 0: the player has earned the reward
  engine::CallbackList<> firstInterstitialLoaded;
  engine::CallbackList<> adBannerReady;
  engine::CallbackList<> adParamsReady;
  engine::CallbackList<const std::string&, const std::string&> adCrashData;                  // value, key
  engine::CallbackList<const std::string&> logAdData;                                        // JSON
  engine::CallbackList<const std::string&, const std::string&> logEvent;                     // name, JSON
  engine::CallbackList<const std::string&, const std::string&, const std::string&> adClick;  // source, net, placement
  engine::CallbackList<> requestError;
  engine::CallbackList<> requestSuccess;
  engine::CallbackList<int32_t, int32_t> offerwallCredits;  // earned now, in all

  // Interstitials: true when one is being shown. The seconds are those between two ads.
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

  // Rewarded ads: true when one is being shown; adRewarded tells how it went. An empty tier name means any.
  virtual void activateRewardedAd(const std::string& tierName = {}) {}
  virtual bool isRewardedAdAvailable() { return false; }
  virtual bool isRewardedAdAvailableWithTierName(const std::string& tierName) { return false; }
  virtual bool displayRewardedAd(const std::string& placement = {}) { return false; }
  virtual bool displayRewardedAdWithTierName(const std::string& tierName, const std::string& placement = {}) {
    return false;
  }
  virtual std::string getRewardTierNames() { return {}; }  // JSON, as of a list parameter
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
  virtual std::unique_ptr<NativeAd> displayNativeAd() { return nullptr; }  // none when none is ready
  virtual void nativeDisplayFinished() {}
  virtual void nativeAdClick() {}
  virtual void nativeAdPrivacyClick() {}

  // Remote parameters. A list is a JSON object whose member "arraydata" it is.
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

  // Types: 0 interstitial, 1 rewarded, 2 banner, 3 native.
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

  // The player's id across the maker's apps; empty while the library has none.
  static std::string getKSXGlobalID();
  static void setUASource(const std::string& source);
  // Also what an earlier run has left on the device.
  static void deleteUserEmail();
  // Only the other phone system asks before it lets apps track.
  static int32_t getTrackingAuthorizationStatus() { return 3; }

 protected:
  virtual std::string clientVersion() { return {}; }
};

}  // namespace ZOR
