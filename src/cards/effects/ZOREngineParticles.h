#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/render/ParticleSystem.h"

namespace ZOR {

// An effect of several particle systems, which can be played again and again.
// This game doesn't use the class.
class ZOREngineParticles final : public engine::Component {
 public:
  using OnParticleSystemEnded = engine::Callback<>;

  // Does the work of the first frame in advance.
  void PrewarmParticles();
  void StopParticles(engine::WithChildren withChildren = engine::WithChildren::Yes,
                     engine::ParticleStop stopBehavior = engine::ParticleStop::StopEmitting);
  // The scale is relative to the size in the template, not to the last scale.
  void SetScale(float argScale);
  // The callback runs each time when the last particle has gone.
  void SetOnParticlesEndedCallback(OnParticleSystemEnded argCB) { onParticlesEnded = std::move(argCB); }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  std::vector<engine::Ref<engine::ParticleSystem>> managedParticleSystems;
  float lastScale = 1.0f;
  OnParticleSystemEnded onParticlesEnded;
  bool wasAlive = false;
};

}  // namespace ZOR
