#pragma once

#include "tween/ZORTransformTweenerBase.h"

namespace ZOR {

// Changes the size of a rectangle by its size delta.
// This game doesn't use the class.
class ZORSizeDeltaTweener final : public ZORRectTransformTweener<ZORSizeDeltaTweener> {
 public:
  using ZORRectTransformTweener::ZORRectTransformTweener;

 protected:
  void Write(engine::Transform& target, glm::vec3 value) override;
};

}  // namespace ZOR
