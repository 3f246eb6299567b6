#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "ui/framework/audio/ZORAudioHook.h"
#include "ui/framework/audio/ZORTravelSouvenirAudioHooks.h"

namespace ZOR {

// The sound cues that all games of the framework share, found by name:
// ZORCoreAudioHooks::instance()->victorySound.Play(). Each game derives its own definition from this class, and the
// file of that definition names the sounds.
class ZORCoreAudioHooks : public engine::Definition {
 public:
  // The cues of the audio manager. Null while there is no audio manager.
  static engine::Ref<ZORCoreAudioHooks> instance();
  // Plays a cue, if the game has an audio manager: ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::victorySound).
  static void Play(ZORAudioHook ZORCoreAudioHooks::*cue);

#define HOOK(name) ZORAudioHook name;
#define HOOKS(name) std::vector<ZORAudioHook> name;
#include "ui/framework/audio/CoreAudioHooks.inc"
#undef HOOK
#undef HOOKS
  ZORRoyalGardenAudioHooks royalGardenAudioHooks;

  ZORTravelSouvenirAudioHooks travelSouvenirAudioHooks;
  // Whether the sound of progressionBarXpAdded repeats until it is stopped.
  bool shouldProgressionBarXpAddedLoop = false;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
