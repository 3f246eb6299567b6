#include "ui/framework/widgets/ZORHotSwapImage.h"

#include "engine/ui/Image.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHotSwapImage)

engine::Ref<engine::Image> ZORHotSwapImage::targetImage() {
  if (!_targetImage) _targetImage = GetComponent<engine::Image>();
  return _targetImage;
}

void ZORHotSwapImage::SwapTo(int32_t index) {
  if (!targetImage()) return LogCannotSwapTo(index);
  if (!CanSwapTo(index)) return;
  _targetImage->sprite((*_bank)[index]);
  currentHotSwapIndex = index;
}

void ZORHotSwapImage::SetTargetImage(std::shared_ptr<engine::Sprite> sprite) {
  if (sprite && targetImage()) _targetImage->sprite(std::move(sprite));
}

void ZORHotSwapImage::Fields(engine::FieldVisitor& fields) {
  ZORHotSwapper::Fields(fields);
  fields("targetImage", _targetImage);
}

}  // namespace ZOR
