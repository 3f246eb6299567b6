#pragma once

#include <memory>

#include "ui/framework/widgets/ZORHotSwapper.h"

namespace engine {
class Image;
}

namespace ZOR {

// An image that shows one of the pictures in a list, its ZORHotSwapImageBank.
class ZORHotSwapImage : public ZORHotSwapper<ZORHotSwapImageBank> {
 public:
  using ZORHotSwapper::SwapTo;
  void SwapTo(int32_t index) override;

  // By default the image of the same object.
  engine::Ref<engine::Image> targetImage();
  // Shows any picture, not only one from the ZORHotSwapImageBank. Null changes nothing.
  void SetTargetImage(std::shared_ptr<engine::Sprite> sprite);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> _targetImage;
};

}  // namespace ZOR
