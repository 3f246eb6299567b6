#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Moves a rectangle by its anchored position.
class ZORAnchoredPositionTweener final : public ZORRectTransformTweener<ZORAnchoredPositionTweener> {
 public:
  using ZORRectTransformTweener::ZORRectTransformTweener;

 protected:
  void Write(engine::Transform& target, glm::vec3 value) override;
};

}  // namespace ZOR
