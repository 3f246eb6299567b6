#pragma once

#include "engine/device/Java.h"
#include "services/ads/AdControl.h"

namespace ZOR {

// Calls the maker's ad library on the phone.
class AndroidAdControl final : public AdControl {
 public:
  AndroidAdControl(const std::string& paramsName, bool test, bool consent, bool gdpr);

  bool displayAd(const std::string& placement) override;
  bool displayAdTime(int32_t secs, const std::string& placement) override;
  bool isTimeForAd() override;
  bool isInterstitialReady() override;
  bool isAdDisplaying() override;
  int32_t getMinAdTime() override;
  int32_t getTimeTillNextAd() override;
  std::string getLastDisplayAdNetworkName() override;
  void disableInternalAds() override;
  void restoreInternalAds() override;

  void activateRewardedAd(const std::string& tierName) override;
  bool isRewardedAdAvailable() override;
  bool isRewardedAdAvailableWithTierName(const std::string& tierName) override;
  bool displayRewardedAd(const std::string& placement) override;
  bool displayRewardedAdWithTierName(const std::string& tierName, const std::string& placement) override;
  std::string getRewardTierNames() override;
  std::string getLastRewardedAdNetworkName() override;
  std::string getLastRewardedAdSourceName() override;
  bool getLastRewardedAdClicked() override;
  bool displayInternalRewardedAd() override;
  bool displayOfferwall() override;
  bool isOfferwallAvailable() override;

  void showBanner(ZORAdManagerBannerAdPosition position, const std::string& placement) override;
  void showBanner(int32_t x, int32_t y, const std::string& placement) override;
  void clearBanner() override;
  void setBannerRefreshTime(int32_t interval) override;

  void requestNativeAd(const std::string& placement) override;
  std::unique_ptr<NativeAd> displayNativeAd() override;
  void nativeDisplayFinished() override;
  void nativeAdClick() override;
  void nativeAdPrivacyClick() override;

  std::string getAdparamString(const std::string& key, const std::string& defaultValue) override;
  int32_t getAdparamInt(const std::string& key, int32_t defaultValue) override;
  bool getAdparamBool(const std::string& key, bool defaultValue) override;
  std::string getAdparamArray(const std::string& key, const std::string& defaultValue) override;
  void setAdParamsTimeout(int32_t timeout) override;
  std::string getCachedAdInfo() override;

  void revokeConsent() override;
  void optOutCCPA() override;
  void optInCCPA() override;
  void setUserEmail(const std::string& email) override;
  void allowDemographicAds() override;
  std::string getGender() override;
  std::string getAgeRange() override;

  std::string getSourceNames() override;
  bool requestAdFromSource(const std::string& source) override;
  bool displayAdFromSource(const std::string& source) override;
  std::string getAdSourceInfo(const std::string& source) override;
  int32_t getTotalAdsDisplayed() override;
  int32_t getTotalAdsDisplayedByType(int32_t adType) override;
  double getTotalAdsRevenue() override;
  double getTotalAdsRevenueByType(int32_t adType) override;
  std::string getLastAdNets() override;
  std::string getAdControlError() override;
  int32_t getMediationType() override;
  void verifyMAXMediation() override;
  void setSound(bool sound) override;
  void setLogging(bool log) override;

 protected:
  std::string clientVersion() override;

 private:
  engine::JavaObject adControl;
};

}  // namespace ZOR
