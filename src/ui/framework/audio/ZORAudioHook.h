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

// A cue: the sound for one occasion, such as the shuffling of the cards. Files describe a cue by words:
//
//   shuffleSound="shuffle" victorySound="win reduced=earn" dropCardSound="drop always varied keep"
//
// The first word names a sound in assets/sounds. Players who want fewer sounds hear the sound after "reduced=" instead.
// If there is none, they hear the first sound if "always" is there, and otherwise nothing. "varied" changes the pitch a
// little each time, as paper and wood do. "keep" leaves the sound loaded after use.
//
// The audio manager recognises a cue by its address, so pass cues by reference.
class ZORAudioHook {
 public:
  ZORAudioHook() = default;
  ZORAudioHook(std::shared_ptr<engine::AudioClip> clip, bool keepInMemory);
  ZORAudioHook(std::shared_ptr<engine::AudioClip> clip, std::shared_ptr<engine::AudioClip> reducedAudioClip,
               bool keepInMemory);

  // The sound to play. Null when the player wants fewer sounds, and this one is left out.
  const std::shared_ptr<engine::AudioClip>& clip() const;
  bool keepInMemory() const { return _keepInMemory; }
  void keepInMemory(bool keep) { _keepInMemory = keep; }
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
