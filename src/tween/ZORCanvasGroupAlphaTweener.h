#pragma once

#include "tween/ZORValueTweener.h"

namespace engine {
class CanvasGroup;
}  // namespace engine

namespace ZOR {

// Fades a canvas group.
class ZORCanvasGroupAlphaTweener final
    : public ZORTargetTweener<ZORCanvasGroupAlphaTweener, ZORValueTweener<float>, engine::CanvasGroup> {
 public:
  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::CanvasGroup& target, float value) override;
};

}  // namespace ZOR
