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

// Particles of experience that fly to the progression bar when the player gets an award.
class ZORProgressionParticles : public engine::Component {
 public:
  using Origins = std::vector<engine::Ref<engine::Transform>>;

  static constexpr int32_t MAX_PARTICLE_SOUNDS_COUNT = 7;

  // argOnFirstHit runs when the first particle reaches the bar.
  void StartUp(const Origins& argOrigins, uint32_t argXpEarned, engine::Callback<> argOnFirstHit,
               engine::Callback<> argOnDone = nullptr);
  void ParticleUpdate(ZORTimeVals argTimeVals);
  // With argCancelled, the sound also stops at once.
  void Shutdown(bool argCancelled);

  bool isAlive() const { return _isAlive; }
  // The time from the first particle's start to the last one's. The bar takes the same time to fill.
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
  // False when the particle has reached the bar.
  bool Move(Particle& particle);
  void OnLanded();
  void StartLoopingSound();

  float particleLifetime = 1.0f;
  float animationSpawnDuration = 1.0f;
  float travelPerpindicularOffset = 0.0f;  // greatest bend of a particle's path
  bool forcePerpindicularOffsetUnsigned = false;
  float experiencePointsPerParticle = 0.0f;  // 0: always use maxParticlesCount
  int32_t maxParticlesCount = 10;
  int32_t minParticlesCount = 1;
  engine::Ref<engine::RectTransform> particlePrefab;
  engine::Ref<engine::RectTransform> destinationTransform;
  engine::Curve particleScaleCurve;
  glm::vec3 particleBaseScale{1.0f};
  engine::Curve particlePositionCurve;  // a particle's place on its path over time: 0 is the start, 1 the bar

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
