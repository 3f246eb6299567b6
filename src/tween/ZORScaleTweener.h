#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Scales an object: always its local scale.
class ZORScaleTweener : public ZORTransformTweener<ZORScaleTweener> {
 public:
  using ZORTransformTweener::ZORTransformTweener;

 protected:
  void Write(engine::Transform& target, glm::vec3 value) override;
};

}  // namespace ZOR
