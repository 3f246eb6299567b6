#include "ui/framework/audio/ZORParticleAudio.h"

#include "engine/render/ParticleSystem.h"
#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORParticleAudio)

void ZORParticleAudio::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("targetParticleSystem", targetParticleSystem);
  fields("onBirthSoundsHooks", onBirthSoundsHooks);
  fields("onDeathSoundsHooks", onDeathSoundsHooks);
}

void ZORParticleAudio::OnStart() {
  if (!targetParticleSystem) targetParticleSystem = GetComponent<engine::ParticleSystem>();
}

void ZORParticleAudio::OnFrame() {
  if (!targetParticleSystem) return;
  const int count = targetParticleSystem->particleCount();
  if (count > lastUpdateParticleCount) {
    ZORAudioManager::PlayRandom(onBirthSoundsHooks);
  } else if (count < lastUpdateParticleCount) {
    ZORAudioManager::PlayRandom(onDeathSoundsHooks);
  }
  lastUpdateParticleCount = count;
}

}  // namespace ZOR
