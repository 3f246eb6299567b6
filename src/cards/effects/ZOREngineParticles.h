#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/render/ParticleSystem.h"

namespace ZOR {

// An effect of several particle systems that is played again and again. It tells when it is over.
class ZOREngineParticles final : public engine::Component {
 public:
  using OnParticleSystemEnded = engine::Callback<>;

  // Ready for its first frame.
  void PrewarmParticles();
  void StopParticles(engine::WithChildren withChildren = engine::WithChildren::Yes,
                     engine::ParticleStop stopBehavior = engine::ParticleStop::StopEmitting);
  // Scales from the template's size, not from the last scale.
  void SetScale(float argScale);
  // Each time that the last particle has gone.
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
