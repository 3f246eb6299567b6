#pragma once

#include <string>

#include "winning/ZORWinningAnimationBase.h"

namespace engine {
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace ZOR {

// Shows fireworks, confetti and similar effects instead of the cards. After a cancel, particles that fly already stay
// for a moment.
class ZORWinningAnimationParticles final : public ZORWinningAnimationBase {
 public:
  struct Effect {
    engine::Ref<engine::SceneObject> particleTemplate;
    float duration;        // in seconds, at most
    float cancelDuration;  // how many seconds particles stay after a cancel
    bool startsWithBanner;
  };

  ZORWinningAnimationParticles(const Effect& argEffect, engine::Ref<ZORDeck> argDeck, const Rects& rects);

  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  float GetDuration() const override { return effect.duration; }

 protected:
  void Cleanup(bool performCallback) override;
  float GetCancelDuration() const override { return effect.cancelDuration; }

 private:
  void FitToScreen();

  const Effect effect;
  engine::Ref<engine::SceneObject> particleInstance;
  engine::Ref<engine::ParticleSystem> particleSystemToCheck;
};

}  // namespace ZOR
