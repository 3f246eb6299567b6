#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Ads of the game's own that take the place of one that the library has not.
class ZORSponsoredAdManager : public ZORSingletonManagerBehaviour<ZORSponsoredAdManager> {
 public:
  virtual bool sponsoredAdsEnabled() const = 0;
  virtual bool sponsoredHouseAdsEnabled() const = 0;
  // Begins and ends campaigns whose time has come.
  virtual void EvaluateCampaignActivity() = 0;
  virtual void ShowSponsoredAd(engine::Callback<> argOnAdDismissed) = 0;
};

}  // namespace ZOR
