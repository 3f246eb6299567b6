#include "appearance/photo/ZORPhotoFraming.h"

#include <cmath>
#include <glm/common.hpp>

namespace ZOR {

// The scales of a photo that lies on its side must be corrected, since its width runs along the frame's height.
glm::vec2 ZORPhotoFraming::TurnedScale() const {
  return isLying() ? glm::vec2(_frameSize.x / _frameSize.y, _frameSize.y / _frameSize.x) : glm::vec2(1.0f);
}

void ZORPhotoFraming::Pan(glm::vec2 amount) {
  const glm::vec2 scale = _placement.scale;
  const glm::vec2 extent = isLying() ? glm::vec2(scale.y, scale.x) : scale;
  const glm::vec2 farthest = 0.5f + 0.5f * extent;
  _placement.offset = glm::clamp(_placement.offset - amount, -farthest, farthest);
}

void ZORPhotoFraming::Zoom(float amount) {
  const glm::vec2 turned = TurnedScale();
  const glm::vec2 upright = _placement.scale / turned + _bestFit.scale * amount;
  _placement.scale = glm::clamp(upright, _bestFit.scale * MIN_SCALE_FACTOR, _bestFit.scale * MAX_SCALE_FACTOR) * turned;
  Pan(glm::vec2(0.0f));
}

void ZORPhotoFraming::Turn() {
  const glm::vec2 upright = _placement.scale / TurnedScale();
  _placement.rotation = std::fmod(_placement.rotation + 90.0f, 360.0f);
  _placement.scale = upright * TurnedScale();
  Pan(glm::vec2(0.0f));
}

void ZORPhotoFraming::Refit(glm::vec2 frameSize, const ZORImagePickerCropTransformation& bestFit) {
  const glm::vec2 share = _placement.scale / TurnedScale() / _bestFit.scale;
  _frameSize = frameSize;
  _bestFit = bestFit;
  _placement.scale = share * bestFit.scale * TurnedScale();
}

ZORImagePickerCropTransformation ZORPhotoFraming::InFrame(glm::vec2 size) const {
  const glm::vec2 smaller = _frameSize / size;
  ZORImagePickerCropTransformation placement = _placement;
  placement.scale *= isLying() ? glm::vec2(smaller.y, smaller.x) : smaller;
  placement.offset *= smaller;
  return placement;
}

}  // namespace ZOR
