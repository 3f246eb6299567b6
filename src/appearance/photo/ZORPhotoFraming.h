#pragma once

#include "cards/ZORImagePickerHandler.h"

namespace ZOR {

// What moving, zooming and turning a photo does to its place in a frame. Sizes are those of the frame, in any unit.
class ZORPhotoFraming {
 public:
  static constexpr float MIN_SCALE_FACTOR = 0.01f;  // of the best fit
  static constexpr float MAX_SCALE_FACTOR = 2.5f;

  ZORPhotoFraming() = default;
  // "bestFit" is how it first lay in the frame, "placement" how it lies now.
  ZORPhotoFraming(glm::vec2 frameSize, const ZORImagePickerCropTransformation& bestFit,
                  const ZORImagePickerCropTransformation& placement)
      : _frameSize(frameSize), _bestFit(bestFit), _placement(placement) {}

  const ZORImagePickerCropTransformation& placement() const { return _placement; }
  // By a share of the frame. The photo can't leave it.
  void Pan(glm::vec2 amount);
  // By a share of the best fit.
  void Zoom(float amount);
  // By 90 degrees, clockwise.
  void Turn();
  // The frame gets another shape, and the photo keeps its share of it.
  void Refit(glm::vec2 frameSize, const ZORImagePickerCropTransformation& bestFit);
  // The same part of the photo, as a smaller frame in the middle of this one shows it.
  ZORImagePickerCropTransformation InFrame(glm::vec2 size) const;

 private:
  bool isLying() const { return _placement.rotation == 90.0f || _placement.rotation == 270.0f; }
  // Converts the photo's scales into those along the frame's sides, and back again.
  glm::vec2 TurnedScale() const;

  glm::vec2 _frameSize{1.0f};
  ZORImagePickerCropTransformation _bestFit;
  ZORImagePickerCropTransformation _placement;
};

}  // namespace ZOR
