#include "tween/ZORAudioSourceVolumeTweener.h"

#include "engine/audio/AudioSource.h"

namespace ZOR {

void ZORAudioSourceVolumeTweener::Write(engine::AudioSource& target, float value) {
  target.volume(value);
}

}  // namespace ZOR
