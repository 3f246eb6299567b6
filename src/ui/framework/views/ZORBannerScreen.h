#pragma once

#include "services/ads/ZORBannerAd.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

// A screen with space for a banner ad. Each of its layouts says whether it has that space.
template <class Element>
class ZORBannerScreen : public ZORMultiLayoutScreen<Element>, public virtual ZAVIBannerAdDisplayer {
 public:
  bool ShouldShowBannerAd() const override { return this->currentlyDisplayedElement()->areBannerAdsSupported(); }
  ZORAdManagerBannerAdPosition GetBannerAdPosition() const override {
    return this->currentlyDisplayedElement()->bannerAdPosition();
  }
  void ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition> definition) override {
    this->ForEachLayout([&definition](Element& layout) {
      if (layout.bannerAd() && layout.areBannerAdsSupported()) layout.bannerAd()->Show(definition);
    });
  }
  void HideBannerAd() override {
    this->ForEachLayout([](Element& layout) {
      if (layout.bannerAd()) layout.bannerAd()->Hide();
    });
  }
};

}  // namespace ZOR
