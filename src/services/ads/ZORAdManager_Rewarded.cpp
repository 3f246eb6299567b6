#include <algorithm>

#include "foundation/ZORUtil.h"
#include "services/ads/AdControl.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORAdParamsProvider.h"

namespace ZOR {

void ZORAdManager::ActivateRewardedAds() {
  if (!adController) return;
  for (const std::string& tier :
       ZORAdParamsProvider::AdParamArrayWrapperStringToArray(adController->getRewardTierNames())) {
    if (!tier.empty()) ActivateRewardedAdTier(tier);
  }
}

bool ZORAdManager::ActivateRewardedAdTier(const std::string& tierName) {
  const auto contains = [&tierName](const std::vector<std::string>& tiers) {
    return std::find(tiers.begin(), tiers.end(), tierName) != tiers.end();
  };
  const bool isActivated = contains(activatedRewardedTiers);
  if (ZORUtil::IsInternetAvailable()) {
    if (!adController || isActivated) return true;
    adController->activateRewardedAd(tierName);
    activatedRewardedTiers.push_back(tierName);
    return true;
  }
  if (!isActivated && !contains(pendingNoInternetRewardedTiers)) pendingNoInternetRewardedTiers.push_back(tierName);
  return false;
}

void ZORAdManager::ActivatePendingRewardedTiers() {
  for (const std::string& tier : std::exchange(pendingNoInternetRewardedTiers, {})) ActivateRewardedAdTier(tier);
}

}  // namespace ZOR
