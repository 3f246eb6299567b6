#include "appearance/customize/ZORCustomizePreviewController.h"

#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "cards/playfield/ZORTableTone.h"
#include "engine/ui/RawImage.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCustomizePreviewController)
ENGINE_COMPONENT(ZORCustomizePreviewElements)

void ZORCustomizePreviewController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORCustomizePreviewElements::cancelButton, {this, &ZORCustomizePreviewController::Leave});
  WireButton(&ZORCustomizePreviewElements::setButton, {this, [this] { onSetCB(); }});
}

void ZORCustomizePreviewController::Configure(PreviewType type, const ZORLooks& looks) {
  currentMode = type;
  _looks = looks;
  // Colours the panels of the screen to match the table.
  if (_looks.background) ZORTableTone::Change(_looks.background->tone);
  StateChanged();
}

void ZORCustomizePreviewController::SetPreviewElementsVisibility(bool showBackground, bool showCardFaces,
                                                                 bool showCardBacks) {
  showsBackground = showBackground;
  showsCardFaces = showCardFaces;
  showsCardBacks = showCardBacks;
  StateChanged();
}

void ZORCustomizePreviewController::ShowState(ZORCustomizePreviewElements& layout) {
  if (const auto& background = _looks.background) {
    if (!backgroundAsset || background->ShouldReloadBackground()) backgroundAsset = background->LoadDefaultAsset();
    glm::vec2 size = ZAVUIManagerBase::GetCanvasSize();
    if (background->RotateBackgroundIfNeeded(size.x, size.y, layout.backgroundImage->transform())) {
      std::swap(size.x, size.y);
    }
    layout.backgroundImage->rectTransform()->sizeDelta(size);
    layout.backgroundImage->texture(backgroundAsset.asset());
    layout.backgroundImage->uvRect(background->GetUVRectForBackground(size.x, size.y));
  }
  layout.backgroundImage->enabled(backgroundAsset && showsBackground);
  ShowCards(layout);
}

void ZORCustomizePreviewController::ShowCards(ZORCustomizePreviewElements& layout) {
  std::vector<ZORAsset<engine::Texture>> assets;
  const auto show = [&assets](engine::RawImage& image, ZORAsset<engine::Texture> picture, bool isShown) {
    image.enabled(picture && isShown);
    if (!picture) return;
    image.texture(picture.asset());
    assets.push_back(std::move(picture));
  };

  // Cards are loaded in the size in which they are shown.
  const glm::vec2 cardSize = layout.cardFaceImages.front()->rectTransform()->rect().size();
  ZORCardLayoutDefinition::matchWidthHeight(ZAVUIManagerBase::instance()->UIToScreenSpace(cardSize));
  const auto& face = _looks.cardFace;
  const std::vector<std::string> names =
      face ? face->GetCustomizationUIAssetNames(ZAVUIManagerBase::currentLayout().orientation)
           : std::vector<std::string>();
  for (size_t i = 0; i < layout.cardFaceImages.size(); ++i) {
    show(*layout.cardFaceImages[i],
         names.empty() ? ZORAsset<engine::Texture>() : face->LoadAsset(names[i % names.size()]), showsCardFaces);
  }
  show(*layout.cardBackImage, _looks.cardBack ? _looks.cardBack->LoadDefaultAsset() : ZORAsset<engine::Texture>(),
       showsCardBacks);
  const auto shadow = ZORGameLogic::instance()->currentCardShadow();
  for (const auto& image : layout.cardShadowImages) {
    show(*image, shadow ? shadow->LoadDefaultAsset() : ZORAsset<engine::Texture>(), showsCardFaces || showsCardBacks);
  }
  cardAssets = std::move(assets);
}

void ZORCustomizePreviewController::ViewWasShown() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "EnteredSurfaceSelector",
                                {{"surface_type", std::string(engine::NameOf(currentMode))}});
}

void ZORCustomizePreviewController::ViewWasDismissed() {
  ZORTableTone::Change(ZORGameLogic::instance()->currentBackground()->tone);
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORCustomizePreviewElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("backgroundImage", backgroundImage);
  fields.Needs("cardFaceImages", cardFaceImages);
  fields.Needs("cardBackImage", cardBackImage);
  fields("cardShadowImages", cardShadowImages);
  fields("cancelButton", cancelButton);
  fields("setButton", setButton);
}

}  // namespace ZOR
