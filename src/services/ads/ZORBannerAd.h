#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class LayoutElement;
}  // namespace engine

namespace ZOR {

class ZORButton;
class ZORInternalBannerAdDefinition;

// A strip at the edge of a screen. It leaves room for the banner of the ad library, or shows a banner that advertises
// something of the game's maker.
class ZORBannerAd final : public engine::Component {
 public:
  // The height of a banner in canvas units.
  static float GetUIAdjustedHeight();

  // Shows a banner that advertises something of the game's maker. Without a definition the strip stays empty.
  void Show(engine::Ref<ZORInternalBannerAdDefinition> definition, const engine::Callback<>& onClick = nullptr);
  void ShowEmptyBannerSpace() { Show(nullptr); }
  // Hides the banner that Show has opened. The strip itself stays, so that the banner of the ad library can lie over
  // it.
  void Hide();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void OnClicked();

  engine::Ref<engine::LayoutElement> spacer;
  engine::Ref<ZORButton> internalAdButton;
  engine::Ref<engine::Image> internalAdImage;
  engine::Ref<ZORInternalBannerAdDefinition> internalAdDefinition;
};

}  // namespace ZOR
