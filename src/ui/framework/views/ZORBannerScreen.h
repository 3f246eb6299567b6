#pragma once

#include "services/ads/ZORBannerAd.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

// A screen that has room for the banner, in those of its layouts that say so. Derived classes only add the name for
// reports.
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
