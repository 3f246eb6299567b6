#pragma once

#include <vector>

#include "appearance/customize/ZORCustomizePreviewType.h"
#include "cards/ZORLooks.h"
#include "foundation/ZORAsset.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORCustomizePreviewElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RawImage> backgroundImage;
  std::vector<engine::Ref<engine::RawImage>> cardFaceImages;
  engine::Ref<engine::RawImage> cardBackImage;
  std::vector<engine::Ref<engine::RawImage>> cardShadowImages;  // one below each card
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<ZAVTMPButton> setButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows a background and cards on a small table before the player applies them. The code that opens the preview decides
// what its buttons do.
class ZORCustomizePreviewController final : public ZORMultiLayoutScreen<ZORCustomizePreviewElements> {
 public:
  using PreviewType = ZORCustomizePreviewType;

  engine::Callback<> onCancelCB;
  engine::Callback<> onSetCB;

  // Call this before the preview is shown. A background or card whose look is missing isn't drawn.
  void Configure(PreviewType type, const ZORLooks& looks);
  // Chooses which parts are drawn. At first all parts are.
  void SetPreviewElementsVisibility(bool showBackground, bool showCardFaces, bool showCardBacks);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWasShown() override;
  void ViewWasDismissed() override;

 protected:
  void Leave() override { onCancelCB(); }
  void ShowState(ZORCustomizePreviewElements& layout) override;

 private:
  void ShowCards(ZORCustomizePreviewElements& layout);

  PreviewType currentMode = PreviewType::None;
  ZORLooks _looks;
  bool showsBackground = true, showsCardFaces = true, showsCardBacks = true;
  ZORAsset<engine::Texture> backgroundAsset;
  std::vector<ZORAsset<engine::Texture>> cardAssets;
};

}  // namespace ZOR
