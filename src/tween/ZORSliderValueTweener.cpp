#include "tween/ZORSliderValueTweener.h"

#include "engine/ui/Slider.h"

namespace ZOR {

void ZORSliderValueTweener::Write(engine::Slider& target, float value) {
  target.value(value);
}

}  // namespace ZOR
