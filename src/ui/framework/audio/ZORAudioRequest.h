#pragma once

#include <cstdint>
#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/core/Callback.h"

namespace ZOR {

class ZORAudioHook;

// One playing of a cue, by which its caller can stop it.
class ZORAudioRequest : public engine::Object {
 public:
  static constexpr int32_t INFINITE_LOOP = -1;

  const ZORAudioHook* requestedHook = nullptr;  // none once it has ended
  std::shared_ptr<engine::AudioClip> clip;
  engine::Ref<engine::AudioSource> usedAudioSource;
  int32_t timesToPlay = 1;
  float timeRemainingUntilLoopClear = 0.0f;
  engine::Callback<> onAudioHookPlayed;
  float remainingDelay = 0.0f;  // above 0 while it waits to begin
  float pitch = 1.0f;
  bool keepInMemory = false;
  bool isDyingAway = false;
};

}  // namespace ZOR
