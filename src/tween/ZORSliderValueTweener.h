#pragma once

#include "tween/ZORValueTweener.h"

namespace engine {
class Slider;
}  // namespace engine

namespace ZOR {

// Changes the value of a slider.
class ZORSliderValueTweener final
    : public ZORTargetTweener<ZORSliderValueTweener, ZORValueTweener<float>, engine::Slider> {
 public:
  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::Slider& target, float value) override;
};

}  // namespace ZOR
