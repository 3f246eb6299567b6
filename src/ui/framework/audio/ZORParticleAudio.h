#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace engine {
class ParticleSystem;
}

namespace ZOR {

// Plays a sound in each frame in which a particle effect has gained particles, and another sound when it has lost some.
// This game doesn't use the class.
class ZORParticleAudio : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  engine::Ref<engine::ParticleSystem> targetParticleSystem;  // by default the particle system of the same object
  std::vector<ZORAudioHook> onBirthSoundsHooks;
  std::vector<ZORAudioHook> onDeathSoundsHooks;
  int lastUpdateParticleCount = 0;
};

}  // namespace ZOR
