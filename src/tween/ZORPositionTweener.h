#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Moves an object.
class ZORPositionTweener : public ZORTransformTweener<ZORPositionTweener> {
 public:
  using ZORTransformTweener::ZORTransformTweener;

 protected:
  void Write(engine::Transform& target, glm::vec3 value) override;
};

}  // namespace ZOR
