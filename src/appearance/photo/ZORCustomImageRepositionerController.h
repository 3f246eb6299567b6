#pragma once

#include <cstdint>

#include "appearance/photo/ZORPhotoFraming.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

class LocalizeText;
class ZAVTMPButton;
class ZORCustomImageView;

class ZORCustomImageRepositionerElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORCustomImageView> customImage;
  engine::Ref<engine::RectTransform> customCardBackFrame;  // outlines the part that will be on the card
  engine::Ref<engine::CanvasGroup> ftueView;               // explains the gestures, the first time
  engine::Ref<LocalizeText> ftueText;
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<ZAVTMPButton> rotateButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// The screen in which the player moves, zooms and turns a photo until it fits the whole screen or a card.
class ZORCustomImageRepositionerController final : public ZORMultiLayoutScreen<ZORCustomImageRepositionerElements> {
 public:
  using Transformation = ZORImagePickerCropTransformation;
  enum class RepositionerType : int32_t { Background = 0, CardBack = 1 };

  struct Task {
    RepositionerType mode = RepositionerType::Background;
    std::shared_ptr<engine::Texture> photo;
    glm::vec2 startingSize{1.0f};       // size of the photo's frame, in canvas units
    Transformation bestFit, placement;  // the photo's first and current placement in the frame
    bool showFTUEView = false;
    // Only one of the callbacks runs, once. For a card, onDone gets the photo's placement in the card's frame.
    engine::Callback<const Transformation&> onDone;
    engine::Callback<> onCancel;
  };
  void Configure(Task task);

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWasShown() override;
  void ViewWasDismissed() override;

 protected:
  void Leave() override;
  void ShowState(ZORCustomImageRepositionerElements& layout) override;

 private:
  void OnDoneButtonPressed();
  void ShowPlacement(ZORCustomImageRepositionerElements& layout);
  void DismissFTUEView();
  float ShownScale() const;  // of the photo's frame on the screen

  Task _task;
  ZORPhotoFraming _framing;
  bool prevMultiTouch = false;
  engine::Function<bool()> CustomImageFrameRateBlocker;
};

}  // namespace ZOR
