#include "foundation/ZORUtil.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {

void ZORAdManager::ShowBannerAd(BannerAdPosition position) {
  if (AreBannerAdsEnabled() && ZORUtil::IsInternetAvailable()) adController->showBanner(position);
}

void ZORAdManager::OnBannerAdReady() {
  _hasReceivedBannerAd = true;
  onBannerAdReady.Trigger();
}

void ZORAdManager::DismissBannerAd() {
  _hasReceivedBannerAd = false;
  if (adController) adController->clearBanner();
}

}  // namespace ZOR
