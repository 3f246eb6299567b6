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

// The ad that the play menu draws itself, and when it is time for one: every few deals.
class ZORNativeAdsOnDevice final : public engine::Object {
 public:
  ZORNativeAdsOnDevice();
  ~ZORNativeAdsOnDevice() override;

  // Asks for the first ad, some seconds after the start.
  void SetupNativeAd();
  bool displaying() const { return _nativeAdGameCount >= _adFrequency; }
  void IncrementGamesPlayed() { ++_nativeAdGameCount; }
  void DecrementGamesPlayed() { --_nativeAdGameCount; }
  void ResetGameCounter() { _nativeAdGameCount = 1; }

  // The one that was fetched is kept until it is dismissed, which asks for the next one.
  void RetrieveNativeAd();
  void DismissNativeAd();
  const NativeAd* ad() const { return _ad.get(); }
  // Missing when the ad has none, or a broken one.
  const std::shared_ptr<engine::Texture>& iconImage() const { return _iconImage; }
  const std::shared_ptr<engine::Texture>& privacyImage() const { return _privacyImage; }

  void AdClicked();
  void PrivacyButtonClicked();
  bool nativeAdWasClicked() const { return _nativeAdWasSelected; }

  bool nativeAdWasShown = false;  // and counted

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
