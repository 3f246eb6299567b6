#pragma once

#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class RawImage;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

// An ad that looks like a part of the play menu. Each layout of the menu has one of these components.
class ZORNativeAdsDisplay final : public engine::Component {
 public:
  static bool displaying();     // whether any layout shows an ad
  static bool shouldDisplay();  // whether it is time for an ad
  static bool nativeAdWasClicked();
  static void DismissNativeAd();
  static void SetupNativeAd();
  // Count the games since the last ad. A new ad comes after a certain number of games.
  static void ResetGameCounter();
  static void IncrementGamesCount();
  static void DecrementGamesCount();
  // White restores the button's default look.
  static void SetCustomCallToActionButton(const engine::Color& color);

  // Shows the ad, or hides this component when there is none.
  void Display();
  void Hide();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  static void NativeAdClicked();
  static void PrivacyButtonClicked();

  engine::Ref<engine::Label> adTitleText;
  engine::Ref<engine::Label> adText;
  engine::Ref<engine::Label> callToActionButtonText;
  engine::Ref<ZAVTMPButton> callToActionButton;
  engine::Ref<engine::Image> callToActionButtonImage;
  std::shared_ptr<engine::Sprite> defaultCallToActionButtonSprite;
  std::shared_ptr<engine::Sprite> colorizableCallToActionButtonSprite;
  engine::Color defaultCallToActionButtonColor = engine::Color::White;
  engine::Ref<ZAVTMPButton> iconButton;
  engine::Ref<ZAVTMPButton> privacyButton;
  engine::Ref<engine::RawImage> iconImage;
  engine::Ref<engine::RawImage> privacyIcon;
};

}  // namespace ZOR
