#pragma once

#include "tween/ZORValueTweener.h"

namespace engine {
class AudioSource;
}  // namespace engine

namespace ZOR {

// Changes a value that can't be seen, so the app needn't keep its full frame rate.
class ZORUnseenValueTweener : public ZORValueTweener<float> {
 public:
  void Init(float argFrom, float argTo, const ZORTweenTiming& timing = {}) {
    ZORValueTweener::Init(argFrom, argTo, timing);
    blockFrameRateLimiter(false);
  }
};

// Fades a sound.
class ZORAudioSourceVolumeTweener final
    : public ZORTargetTweener<ZORAudioSourceVolumeTweener, ZORUnseenValueTweener, engine::AudioSource> {
 public:
  using ZORTargetTweener::ZORTargetTweener;

 protected:
  void Write(engine::AudioSource& target, float value) override;
};

}  // namespace ZOR
