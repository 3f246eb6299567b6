#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/ZORPool.h"
#include "foundation/ZORTimeVals.h"
#include "tween/ZORBezierCurve.h"

namespace engine {
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORAudioHook;
class ZORAudioRequest;

// Experience that flies to the bar, each bit on a curve of its own. The bar drives it.
class ZORProgressionParticles : public engine::Component {
 public:
  using Origins = std::vector<engine::Ref<engine::Transform>>;

  static constexpr int32_t MAX_PARTICLE_SOUNDS_COUNT = 7;

  // argOnFirstHit runs when the first particle lands, and never if none does.
  void StartUp(const Origins& argOrigins, uint32_t argXpEarned, engine::Callback<> argOnFirstHit,
               engine::Callback<> argOnDone = nullptr);
  void ParticleUpdate(ZORTimeVals argTimeVals);
  // Cancelled early, it falls silent at once.
  void Shutdown(bool argCancelled);

  bool isAlive() const { return _isAlive; }
  // How long they are launched. The bar fills in the same time.
  float particleSpawnDuration() const { return animationSpawnDuration; }
  float totalDuration() const { return particleLifetime + animationSpawnDuration; }
  void SetDestinationTarget(engine::Ref<engine::RectTransform> argTarget) { destinationTransform = argTarget; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual const ZORAudioHook* progressionXpAddedAudioHook() const;
  virtual const ZORAudioHook* progressionXpAddedDoneAudioHook() const;

 private:
  struct Particle {
    engine::Ref<engine::RectTransform> transform;
    float ageSeconds;
    ZORBezierCurve positionCurve;
  };

  int32_t CountFor(uint32_t xpEarned) const;
  bool CanFly() const;
  void Launch();
  ZORBezierCurve NextPath();
  // False once it has landed.
  bool Move(Particle& particle);
  void OnLanded();
  void StartLoopingSound();

  // Set in the template.
  float particleLifetime = 1.0f;
  float animationSpawnDuration = 1.0f;
  float travelPerpindicularOffset = 0.0f;  // how far a path bends to the side
  bool forcePerpindicularOffsetUnsigned = false;
  float experiencePointsPerParticle = 0.0f;  // 0: always the most
  int32_t maxParticlesCount = 10;
  int32_t minParticlesCount = 1;
  engine::Ref<engine::RectTransform> particlePrefab;
  engine::Ref<engine::RectTransform> destinationTransform;
  engine::Curve particleScaleCurve;
  glm::vec3 particleBaseScale{1.0f};
  engine::Curve particlePositionCurve;  // how far along its path a particle is; it lands at 1

  bool _isAlive = false;
  float timeForEachParticleSpawn = 0.0f;
  int32_t numParticlesRemaining = 0;
  float timeUntilNextSpawn = 0.0f;
  engine::Callback<> firstHitCallback;
  engine::Callback<> doneCallback;
  Origins spawnPositions;
  size_t spawnPositionIndex = 0;
  bool hasTriggeredFirstHit = false;
  float particleSoundSpread = 0.0f;
  float particleSoundCounter = 0.0f;
  int32_t particleSoundToPlay = 0;
  float runningTime = 0.0f;
  std::shared_ptr<ZORAudioRequest> loopingXPSoundRequest;
  std::vector<Particle> activeParticles;
  ZORPool<engine::Ref<engine::RectTransform>> particlePool;
  bool hasPool = false;
};

}  // namespace ZOR
