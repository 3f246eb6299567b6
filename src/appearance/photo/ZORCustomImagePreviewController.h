#pragma once

#include "cards/ZORImagePickerHandler.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class AspectFitter;
class Button;
class RawImage;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

class ZORCustomImagePreviewElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<ZAVTMPButton> acceptButton;
  engine::Ref<engine::RawImage> portraitImage;
  engine::Ref<engine::AspectFitter> portraitFitter;
  engine::Ref<engine::Button> portraitImageButton;
  engine::Ref<engine::RawImage> landscapeImage;
  engine::Ref<engine::AspectFitter> landscapeFitter;
  engine::Ref<engine::Button> landscapeImageButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows how a photo looks as the game's background, on an upright and on a lying screen. A tap on one of these two
// previews lets the player place the photo there.
class ZORCustomImagePreviewController final : public ZORMultiLayoutScreen<ZORCustomImagePreviewElements> {
 public:
  using Transformation = ZORImagePickerCropTransformation;

  // Only one of the callbacks runs, once. onAccept gets the photo's placement on an upright and on a lying screen.
  void Configure(std::shared_ptr<engine::Texture> photo,
                 engine::Callback<const Transformation&, const Transformation&> onAccept, engine::Callback<> onCancel);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;

 protected:
  void Leave() override;
  void ShowState(ZORCustomImagePreviewElements& layout) override;

 private:
  // Where the photo lies on an upright or a lying screen.
  struct Framing {
    glm::vec2 canvasSize{1.0f};
    Transformation bestFit, placement;
    bool wasRepositioned = false;
  };

  void FitToScreen();
  void OnAcceptButtonPressed();
  void OnRepositionPressed(bool isPortrait);

  std::shared_ptr<engine::Texture> customImage;
  Framing portrait, landscape;
  engine::Callback<const Transformation&, const Transformation&> onAcceptButtonPressed;
  engine::Callback<> onCancelButtonPressed;
};

}  // namespace ZOR
