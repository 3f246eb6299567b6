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
  engine::Ref<engine::RectTransform> customCardBackFrame;  // what will be on the card
  engine::Ref<engine::CanvasGroup> ftueView;               // how it is done, for the first time
  engine::Ref<LocalizeText> ftueText;
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<ZAVTMPButton> doneButton;
  engine::Ref<ZAVTMPButton> rotateButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// The player moves, zooms and turns a photo until it lies well, on the whole screen or in the frame of a card.
class ZORCustomImageRepositionerController final : public ZORMultiLayoutScreen<ZORCustomImageRepositionerElements> {
 public:
  using Transformation = ZORImagePickerCropTransformation;
  enum class RepositionerType : int32_t { Background = 0, CardBack = 1 };

  struct Task {
    RepositionerType mode = RepositionerType::Background;
    std::shared_ptr<engine::Texture> photo;
    glm::vec2 startingSize{1.0f};       // of the frame in which the two placements are, in canvas units
    Transformation bestFit, placement;  // placements as the photo first lay, and as it lies now
    bool showFTUEView = false;
    // One of them is called, once. A card's placement is that in its frame.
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
  float ShownScale() const;  // of the frame on the screen

  Task _task;
  ZORPhotoFraming _framing;
  bool prevMultiTouch = false;
  engine::Function<bool()> CustomImageFrameRateBlocker;
};

}  // namespace ZOR
