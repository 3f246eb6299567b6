#pragma once

#include <cstdint>
#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/core/Callback.h"

namespace ZOR {

class ZORAudioHook;

// A sound that is playing or waiting to play. Whoever has started the sound can stop it with this object.
class ZORAudioRequest : public engine::Object {
 public:
  static constexpr int32_t INFINITE_LOOP = -1;

  const ZORAudioHook* requestedHook = nullptr;  // null once the sound has ended
  std::shared_ptr<engine::AudioClip> clip;
  engine::Ref<engine::AudioSource> usedAudioSource;
  int32_t timesToPlay = 1;
  float timeRemainingUntilLoopClear = 0.0f;
  engine::Callback<> onAudioHookPlayed;
  float remainingDelay = 0.0f;  // in seconds, until the sound begins
  float pitch = 1.0f;
  bool keepInMemory = false;
  bool isDyingAway = false;
};

}  // namespace ZOR
