#pragma once

#include <memory>

#include "ui/framework/widgets/ZORHotSwapper.h"

namespace engine {
class Image;
}

namespace ZOR {

// Shows one of a bank of pictures.
class ZORHotSwapImage : public ZORHotSwapper<ZORHotSwapImageBank> {
 public:
  using ZORHotSwapper::SwapTo;
  void SwapTo(int32_t index) override;

  // By default the one on its own object.
  engine::Ref<engine::Image> targetImage();
  // Shows a picture that belongs to no bank. An empty one changes nothing.
  void SetTargetImage(std::shared_ptr<engine::Sprite> sprite);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> _targetImage;
};

}  // namespace ZOR
