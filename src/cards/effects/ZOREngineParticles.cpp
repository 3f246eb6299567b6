#include "cards/effects/ZOREngineParticles.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREngineParticles)

void ZOREngineParticles::PrewarmParticles() {
  for (const engine::Ref<engine::ParticleSystem>& system : managedParticleSystems) system->Simulate(0.0f);
}

void ZOREngineParticles::StopParticles(engine::WithChildren withChildren, engine::ParticleStop stopBehavior) {
  for (const engine::Ref<engine::ParticleSystem>& system : managedParticleSystems) {
    system->Stop(withChildren, stopBehavior);
  }
}

void ZOREngineParticles::SetScale(float argScale) {
  if (argScale == lastScale) return;
  for (const engine::Ref<engine::ParticleSystem>& system : managedParticleSystems) {
    system->settings.scaling = engine::ParticleScaling::Local;
    system->transform()->localScale(system->transform()->localScale() * (argScale / lastScale));
  }
  lastScale = argScale;
}

void ZOREngineParticles::OnFrame() {
  const bool isAlive = std::ranges::any_of(managedParticleSystems, [](const auto& one) { return one->IsAlive(); });
  const bool hasEnded = wasAlive && !isAlive;
  wasAlive = isAlive;
  if (hasEnded) onParticlesEnded();
}

void ZOREngineParticles::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("managedParticleSystems", managedParticleSystems);
}

}  // namespace ZOR
