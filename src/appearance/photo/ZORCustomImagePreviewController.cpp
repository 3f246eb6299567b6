#include "appearance/photo/ZORCustomImagePreviewController.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "appearance/photo/ZORCustomImageRepositionerController.h"
#include "appearance/photo/ZORPhotoFraming.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/ui/AspectFitter.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCustomImagePreviewController)
ENGINE_COMPONENT(ZORCustomImagePreviewElements)

void ZORCustomImagePreviewController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORCustomImagePreviewElements::cancelButton, {this, &ZORCustomImagePreviewController::Leave});
  WireButton(&ZORCustomImagePreviewElements::acceptButton,
             {this, &ZORCustomImagePreviewController::OnAcceptButtonPressed});
  WireButton(&ZORCustomImagePreviewElements::portraitImageButton, {this, [this] { OnRepositionPressed(true); }});
  WireButton(&ZORCustomImagePreviewElements::landscapeImageButton, {this, [this] { OnRepositionPressed(false); }});
  ForEachLayout([](ZORCustomImagePreviewElements& layout) {
    for (const auto& image : {layout.portraitImage, layout.landscapeImage}) image->material(image->material()->Copy());
  });
}

void ZORCustomImagePreviewController::Configure(std::shared_ptr<engine::Texture> photo,
                                                engine::Callback<const Transformation&, const Transformation&> onAccept,
                                                engine::Callback<> onCancel) {
  onAcceptButtonPressed = std::move(onAccept);
  onCancelButtonPressed = std::move(onCancel);
  customImage = std::move(photo);
  FitToScreen();
  StateChanged();
}

void ZORCustomImagePreviewController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  if (customImage) FitToScreen();
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
}

// Fits the photo's placements to the current size of the screen.
void ZORCustomImagePreviewController::FitToScreen() {
  for (const auto& [framing, isPortrait] : {std::pair(&portrait, true), std::pair(&landscape, false)}) {
    ZORPhotoFraming photo(framing->canvasSize, framing->bestFit, framing->placement);
    framing->canvasSize = ZAVUIManager::GetCanvasSizeForOrientation(isPortrait);
    framing->bestFit = ZORImagePickerHandler::GetBestFitCropTransformation(framing->canvasSize, customImage->size());
    photo.Refit(framing->canvasSize, framing->bestFit);
    framing->placement = photo.placement();
  }
}

void ZORCustomImagePreviewController::ShowState(ZORCustomImagePreviewElements& layout) {
  if (!customImage) return;
  const glm::vec2 screen = engine::Screen::size();
  const float longByShort = std::max(screen.x, screen.y) / std::min(screen.x, screen.y);
  layout.portraitFitter->aspectRatio(1.0f / longByShort);
  layout.landscapeFitter->aspectRatio(longByShort);
  layout.portraitImage->texture(customImage);
  layout.landscapeImage->texture(customImage);
  ZORImagePickerHandler::UpdateCropperMaterialProperties(*layout.portraitImage->material(), portrait.placement);
  ZORImagePickerHandler::UpdateCropperMaterialProperties(*layout.landscapeImage->material(), landscape.placement);
}

void ZORCustomImagePreviewController::OnRepositionPressed(bool isPortrait) {
  const auto ui = ZAVUIManager::instance();
  ZORGameManagerBase::instance()->LockScreenOrientation(
      isPortrait ? ZORScreenOrientation::Portrait : ZORScreenOrientation::Landscape, true);
  const auto repositioner = ui->ShowCustomImageRepositioner();
  Framing& framing = isPortrait ? portrait : landscape;
  const engine::Callback<> close{this,
                                 [ui, repositioner] { ui->DismissView(repositioner, {.addTweenIfMissing = false}); }};
  repositioner->Configure({.photo = customImage,
                           .startingSize = framing.canvasSize,
                           .bestFit = framing.bestFit,
                           .placement = framing.placement,
                           .showFTUEView = !std::exchange(framing.wasRepositioned, true),
                           .onDone = {this,
                                      [this, &framing, placed = framing, close](const Transformation& placement) {
                                        framing = placed;
                                        framing.placement = placement;
                                        FitToScreen();
                                        StateChanged();
                                        close();
                                      }},
                           .onCancel = close});
}

void ZORCustomImagePreviewController::OnAcceptButtonPressed() {
  const auto onAccept = std::exchange(onAcceptButtonPressed, nullptr);
  onCancelButtonPressed = nullptr;
  onAccept(portrait.placement, landscape.placement);
}

void ZORCustomImagePreviewController::Leave() {
  const auto onCancel = std::exchange(onCancelButtonPressed, nullptr);
  onAcceptButtonPressed = nullptr;
  onCancel();
}

void ZORCustomImagePreviewElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("cancelButton", cancelButton);
  fields("acceptButton", acceptButton);
  fields.Needs("portraitImage", portraitImage);
  fields.Needs("portraitFitter", portraitFitter);
  fields("portraitImageButton", portraitImageButton);
  fields.Needs("landscapeImage", landscapeImage);
  fields.Needs("landscapeFitter", landscapeFitter);
  fields("landscapeImageButton", landscapeImageButton);
}

}  // namespace ZOR
