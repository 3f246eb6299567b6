#include "services/ads/ZORNativeAdsOnDevice.h"

#include <utility>

#include "engine/render/Texture.h"
#include "foundation/ZORTimerManager.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {

namespace {

constexpr int32_t DEFAULT_FREQUENCY = 3;
constexpr int32_t DEFAULT_START_ON_DEAL = 1;
constexpr int32_t DEFAULT_INIT_DELAY = 3;
constexpr int32_t GAME_COUNT_AFTER_CLICK = -1;

std::shared_ptr<engine::Texture> PictureOf(const std::vector<uint8_t>& bytes) {
  if (bytes.empty()) return nullptr;
  return engine::Texture::FromImage({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

}  // namespace

ZORNativeAdsOnDevice::ZORNativeAdsOnDevice()
    : _adFrequency(ZORAdManager::GetAdParamInt("NativeAdsFrequency", DEFAULT_FREQUENCY)),
      _nativeAdGameCount(_adFrequency - ZORAdManager::GetAdParamInt("NativeAdsStartOnDeal", DEFAULT_START_ON_DEAL) +
                         1) {}

ZORNativeAdsOnDevice::~ZORNativeAdsOnDevice() = default;

void ZORNativeAdsOnDevice::SetupNativeAd() {
  if (std::exchange(initialNativeAdRequestMade, true)) return;
  const int32_t seconds = ZORAdManager::GetAdParamInt("NativeAdsInitDelay", DEFAULT_INIT_DELAY);
  const auto ads = ZORAdManager::instance();
  ZORTimerManager::instance()->StartCountdownTimer(static_cast<float>(seconds), {ads, &ZORAdManager::RequestNativeAd});
}

void ZORNativeAdsOnDevice::RetrieveNativeAd() {
  if (_ad) return;
  nativeAdWasShown = false;
  _ad = ZORAdManager::instance()->RetrieveNativeAd();
  if (!_ad) return;
  _iconImage = PictureOf(_ad->iconImage);
  _privacyImage = PictureOf(_ad->privacyImage);
}

void ZORNativeAdsOnDevice::DismissNativeAd() {
  const auto ads = ZORAdManager::instance();
  if (_ad) ads->DismissNativeAD();
  _ad = nullptr;
  _iconImage = _privacyImage = nullptr;
  nativeAdWasShown = _nativeAdWasSelected = false;
  ads->RequestNativeAd();
}

void ZORNativeAdsOnDevice::AdClicked() {
  ZORAdManager::instance()->NativeAdClick();
  _nativeAdWasSelected = true;
  _nativeAdGameCount = GAME_COUNT_AFTER_CLICK;
}

void ZORNativeAdsOnDevice::PrivacyButtonClicked() {
  ZORAdManager::instance()->NativeAdPrivacyClick();
}

}  // namespace ZOR
