#pragma once

#include "app/ZORInternalAdsConfigs.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class RawImage;
}

namespace ZOR {

class ZAVTMPButton;

class ZORHouseAdElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RawImage> adImage;
  engine::Ref<ZAVTMPButton> adButton;
  engine::Ref<ZAVTMPButton> closeButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// A full-screen picture that advertises one of the maker's own games.
class ZORHouseAdController final : public ZORMultiLayoutScreen<ZORHouseAdElements> {
 public:
  engine::Callback<> onAdButtonPressed;
  engine::Callback<bool> onClosed;  // receives whether the player has tapped the ad

  void SetAdImage(const engine::Ref<ZORInternalAd>& argAd) { Set(ad, argAd); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool HandleBackButtonPressed() override { return false; }
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORHouseAdElements& layout) override;
  void Leave() override;

 private:
  engine::Ref<ZORInternalAd> ad;
  bool adWasClicked = false;
};

}  // namespace ZOR
