#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Changes the local scale of an object.
class ZORScaleTweener : public ZORTransformTweener<ZORScaleTweener> {
 public:
  using ZORTransformTweener::ZORTransformTweener;

 protected:
  void Write(engine::Transform& target, glm::vec3 value) override;
};

}  // namespace ZOR
