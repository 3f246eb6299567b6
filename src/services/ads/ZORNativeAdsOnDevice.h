#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Object.h"

namespace engine {
class Texture;
}

namespace ZOR {

struct NativeAd;

// Gets the ads for the play menu, and decides after how many deals the next one is shown.
class ZORNativeAdsOnDevice final : public engine::Object {
 public:
  ZORNativeAdsOnDevice();
  ~ZORNativeAdsOnDevice() override;

  // Requests the first ad after a delay of some seconds.
  void SetupNativeAd();
  bool displaying() const { return _nativeAdGameCount >= _adFrequency; }
  void IncrementGamesPlayed() { ++_nativeAdGameCount; }
  void DecrementGamesPlayed() { --_nativeAdGameCount; }
  void ResetGameCounter() { _nativeAdGameCount = 1; }

  // RetrieveNativeAd takes an ad from the library and keeps it. DismissNativeAd drops it and requests the next one.
  void RetrieveNativeAd();
  void DismissNativeAd();
  const NativeAd* ad() const { return _ad.get(); }
  // Null when the ad has no such picture or a damaged one.
  const std::shared_ptr<engine::Texture>& iconImage() const { return _iconImage; }
  const std::shared_ptr<engine::Texture>& privacyImage() const { return _privacyImage; }

  void AdClicked();
  void PrivacyButtonClicked();
  bool nativeAdWasClicked() const { return _nativeAdWasSelected; }

  bool nativeAdWasShown = false;  // whether the ad was shown and reported

 private:
  const int32_t _adFrequency;
  int32_t _nativeAdGameCount;
  bool initialNativeAdRequestMade = false;
  std::unique_ptr<NativeAd> _ad;
  std::shared_ptr<engine::Texture> _iconImage;
  std::shared_ptr<engine::Texture> _privacyImage;
  bool _nativeAdWasSelected = false;
};

}  // namespace ZOR
