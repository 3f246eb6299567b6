#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/ads/ZORAdManagerBannerAdPosition.h"

namespace ZOR {

// Shows ads and reads the remote parameters.
class ZORAdManager : public ZORSingletonManagerBehaviour<ZORAdManager> {
 public:
  using BannerAdPosition = ZORAdManagerBannerAdPosition;

  virtual bool AreBannerAdsEnabled() const = 0;
  virtual void ShowBannerAd(BannerAdPosition position) = 0;
  virtual void DismissBannerAd() = 0;
};

}  // namespace ZOR
