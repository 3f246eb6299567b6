#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "ui/framework/audio/ZORAudioHook.h"

namespace engine {
class ParticleSystem;
}

namespace ZOR {

// Makes a particle effect audible: a sound when particles are born, another when some have gone, at most one a frame.
class ZORParticleAudio : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  engine::Ref<engine::ParticleSystem> targetParticleSystem;  // by default that of the same object
  std::vector<ZORAudioHook> onBirthSoundsHooks;
  std::vector<ZORAudioHook> onDeathSoundsHooks;
  int lastUpdateParticleCount = 0;
};

}  // namespace ZOR
