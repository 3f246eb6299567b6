#pragma once

#include "cards/ZORImagePickerHandler.h"

namespace ZOR {

// Calculates where a photo lies in a frame when the player moves, zooms or turns it. The frame's size can be in any
// unit.
class ZORPhotoFraming {
 public:
  static constexpr float MIN_SCALE_FACTOR = 0.01f;  // relative to the best fit
  static constexpr float MAX_SCALE_FACTOR = 2.5f;

  ZORPhotoFraming() = default;
  // `bestFit` is the photo's first placement in the frame, and `placement` the current one.
  ZORPhotoFraming(glm::vec2 frameSize, const ZORImagePickerCropTransformation& bestFit,
                  const ZORImagePickerCropTransformation& placement)
      : _frameSize(frameSize), _bestFit(bestFit), _placement(placement) {}

  const ZORImagePickerCropTransformation& placement() const { return _placement; }
  // Moves the photo by a fraction of the frame's size, but never completely out of the frame.
  void Pan(glm::vec2 amount);
  // Changes the photo's size by a fraction of its best fit.
  void Zoom(float amount);
  // Turns the photo clockwise by 90 degrees.
  void Turn();
  // Fits the photo into a frame of another shape. The zoom relative to the best fit stays the same.
  void Refit(glm::vec2 frameSize, const ZORImagePickerCropTransformation& bestFit);
  // The photo's placement in a smaller frame that lies in the middle of this one.
  ZORImagePickerCropTransformation InFrame(glm::vec2 size) const;

 private:
  bool isLying() const { return _placement.rotation == 90.0f || _placement.rotation == 270.0f; }
  // Correction of the scales for a photo that lies on its side; 1 for an upright photo.
  glm::vec2 TurnedScale() const;

  glm::vec2 _frameSize{1.0f};
  ZORImagePickerCropTransformation _bestFit;
  ZORImagePickerCropTransformation _placement;
};

}  // namespace ZOR
