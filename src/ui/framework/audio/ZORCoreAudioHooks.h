#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "ui/framework/audio/ZORAudioHook.h"
#include "ui/framework/audio/ZORTravelSouvenirAudioHooks.h"

namespace ZOR {

// The shared cues by name: ZORCoreAudioHooks::instance()->victorySound.Play(). Which sounds they have stands in the
// game's own definition, which derives from this one.
class ZORCoreAudioHooks : public engine::Definition {
 public:
  // Those of the audio manager. Missing while there is none.
  static engine::Ref<ZORCoreAudioHooks> instance();
  // Plays one of them, if there are any: ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::victorySound).
  static void Play(ZORAudioHook ZORCoreAudioHooks::*cue);

#define HOOK(name) ZORAudioHook name;
#define HOOKS(name) std::vector<ZORAudioHook> name;
#include "ui/framework/audio/CoreAudioHooks.inc"
#undef HOOK
#undef HOOKS
  ZORRoyalGardenAudioHooks royalGardenAudioHooks;

  ZORTravelSouvenirAudioHooks travelSouvenirAudioHooks;
  // Whether progressionBarXpAdded sounds on until it is stopped.
  bool shouldProgressionBarXpAddedLoop = false;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
