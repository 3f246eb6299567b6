#pragma once

#include "tween/ZORValueTweener.h"

namespace ZOR {

// Changes a colour. This is also the base of tweens that write a colour to an object.
class ZORColorTweener : public ZORValueTweener<engine::Color> {
 public:
  ZORColorTweener() = default;
  ZORColorTweener(engine::Color argFrom, engine::Color argTo, const ZORTweenTiming& timing = {}) {
    Init(argFrom, argTo, timing);
  }
  static std::shared_ptr<ZORColorTweener> GetPooledTween(engine::Color argFrom, engine::Color argTo,
                                                         const ZORTweenTiming& timing = {}) {
    return MakePooled<ZORColorTweener>(argFrom, argTo, timing);
  }
};

}  // namespace ZOR
