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

// An ad that looks like a part of the play menu, on one of its layouts. Without ads there never is one.
class ZORNativeAdsDisplay final : public engine::Component {
 public:
  static bool displaying();     // on some screen
  static bool shouldDisplay();  // it is time for one
  static bool nativeAdWasClicked();
  static void DismissNativeAd();
  static void SetupNativeAd();
  // An ad comes after a number of games, which these count.
  static void ResetGameCounter();
  static void IncrementGamesCount();
  static void DecrementGamesCount();
  // White stands for the button's own look.
  static void SetCustomCallToActionButton(const engine::Color& color);

  // Hides it when there is none.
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
