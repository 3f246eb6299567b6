#include "ui/framework/audio/ZORCoreAudioHooks.h"

#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

engine::Ref<ZORCoreAudioHooks> ZORCoreAudioHooks::instance() {
  const engine::Ref<ZORAudioManager> manager = ZORAudioManager::instance();
  return manager ? manager->coreAudioHooks() : nullptr;
}

void ZORCoreAudioHooks::Play(ZORAudioHook ZORCoreAudioHooks::*cue) {
  if (const auto hooks = instance()) ((*hooks).*cue).Play();
}

void ZORCoreAudioHooks::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
#define HOOK(name) fields(#name, name);
#define HOOKS(name) fields(#name, name);
#include "ui/framework/audio/CoreAudioHooks.inc"
  fields("royalGardenAudioHooks", royalGardenAudioHooks);
  fields("travelSouvenirAudioHooks", travelSouvenirAudioHooks);
  fields("shouldProgressionBarXpAddedLoop", shouldProgressionBarXpAddedLoop);
}

}  // namespace ZOR
