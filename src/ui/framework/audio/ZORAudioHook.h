#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/scene/Fields.h"

namespace engine {
class AudioClip;
}

namespace ZOR {

class ZORAudioRequest;

// A named cue: what something in the game sounds like. Files give it one of the sounds in assets/sounds, then, if there
// is one, the sound that takes its place when the player wants fewer of them, or "always" if it is the same, "varied"
// for paper and wood, which never sound quite the same twice, and "keep" for what must never wait for the disk:
//
//   shuffleSound="shuffle" victorySound="win reduced=earn" dropCardSound="drop always varied keep"
//
// A cue is told from others by its place in memory, so pass it on by reference.
class ZORAudioHook {
 public:
  ZORAudioHook() = default;
  ZORAudioHook(std::shared_ptr<engine::AudioClip> clip, bool keepInMemory);
  ZORAudioHook(std::shared_ptr<engine::AudioClip> clip, std::shared_ptr<engine::AudioClip> reducedAudioClip,
               bool keepInMemory);

  // The sound to play now. Missing, and thus silent, when the player wants fewer sounds and there is no reduced one.
  const std::shared_ptr<engine::AudioClip>& clip() const;
  // Whether the sound stays loaded after use.
  bool keepInMemory() const { return _keepInMemory; }
  void keepInMemory(bool keep) { _keepInMemory = keep; }
  // Whether each time is a little higher or lower than the last.
  bool isVaried() const { return _isVaried; }

  // See ZORAudioManager::PlayAudioHook.
  std::shared_ptr<ZORAudioRequest> Play(engine::Callback<> onAudioHookPlayed = nullptr, float delay = 0.0f,
                                        int32_t timesToPlay = 1, float pitch = 1.0f) const;
  void Preload(bool loadEvenIfAudioIsOff = false) const;

 private:
  friend struct engine::FieldText<ZORAudioHook>;

  std::shared_ptr<engine::AudioClip> _clip;
  std::shared_ptr<engine::AudioClip> _reducedAudioClip;
  bool _keepInMemory = false;
  bool _isVaried = false;
};

}  // namespace ZOR

template <>
struct engine::FieldText<ZOR::ZORAudioHook> {
  static bool Parse(std::string_view text, ZOR::ZORAudioHook& value);
  static std::string Print(const ZOR::ZORAudioHook& value);
};
