#include "ui/game/progression/ZORProgressionParticles.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <limits>

#include "engine/audio/AudioClip.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

namespace {

constexpr int32_t FIRST_PARTICLES = 10;
constexpr float SHORTEST_PATH = 1e-5f;

}  // namespace

ENGINE_COMPONENT(ZORProgressionParticles)

void ZORProgressionParticles::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("particleLifetime", particleLifetime);
  fields("animationSpawnDuration", animationSpawnDuration);
  fields("travelPerpindicularOffset", travelPerpindicularOffset);
  fields("forcePerpindicularOffsetUnsigned", forcePerpindicularOffsetUnsigned);
  fields("experiencePointsPerParticle", experiencePointsPerParticle);
  fields("maxParticlesCount", maxParticlesCount);
  fields("minParticlesCount", minParticlesCount);
  fields("particlePrefab", particlePrefab);
  fields("destinationTransform", destinationTransform);
  fields("particleScaleCurve", particleScaleCurve);
  fields("particleBaseScale", particleBaseScale);
  fields("particlePositionCurve", particlePositionCurve);
}

const ZORAudioHook* ZORProgressionParticles::progressionXpAddedAudioHook() const {
  const auto hooks = ZORCoreAudioHooks::instance();
  return hooks ? &hooks->progressionBarXpAdded : nullptr;
}

const ZORAudioHook* ZORProgressionParticles::progressionXpAddedDoneAudioHook() const {
  const auto hooks = ZORCoreAudioHooks::instance();
  return hooks ? &hooks->progressionBarXpAddDone : nullptr;
}

int32_t ZORProgressionParticles::CountFor(uint32_t xpEarned) const {
  int32_t count = maxParticlesCount;
  if (std::abs(experiencePointsPerParticle) > std::numeric_limits<float>::min()) {
    const float wanted = std::nearbyint(static_cast<float>(xpEarned) / experiencePointsPerParticle);
    count = static_cast<int32_t>(std::min(wanted, static_cast<float>(maxParticlesCount)));
  }
  return std::max({count, minParticlesCount, 1});
}

void ZORProgressionParticles::StartUp(const Origins& argOrigins, uint32_t argXpEarned, engine::Callback<> argOnFirstHit,
                                      engine::Callback<> argOnDone) {
  if (!std::exchange(hasPool, true)) {
    using Pooled = engine::Ref<engine::RectTransform>;
    const auto setActive = [](bool active) {
      return [active](const Pooled& particle) { particle->object()->SetActive(active); };
    };
    particlePool.Init({this,
                       [this] {
                         const Pooled particle = engine::Instantiate(particlePrefab, transform());
                         particle->object()->SetActive(false);
                         return particle;
                       }},
                      {this, [](const Pooled& particle) { particle->object()->Destroy(); }}, {this, setActive(true)},
                      {this, setActive(false)});
    particlePool.Prepopulate(FIRST_PARTICLES);
  }
  const int32_t count = CountFor(argXpEarned);
  spawnPositions = argOrigins;
  spawnPositionIndex = 0;
  firstHitCallback = std::move(argOnFirstHit);
  doneCallback = std::move(argOnDone);
  numParticlesRemaining = count;
  // The first particle starts at once, the last one at the end of the duration. A single particle starts at the end.
  timeUntilNextSpawn = count > 1 ? 0.0f : animationSpawnDuration;
  timeForEachParticleSpawn = count > 1 ? animationSpawnDuration / static_cast<float>(count - 1) : 0.0f;
  particleSoundSpread = static_cast<float>(MAX_PARTICLE_SOUNDS_COUNT) / static_cast<float>(count);
  particleSoundCounter = 0.0f;
  particleSoundToPlay = 0;
  runningTime = 0.0f;
  hasTriggeredFirstHit = false;
  _isAlive = true;
}

bool ZORProgressionParticles::CanFly() const {
  return destinationTransform && !spawnPositions.empty() &&
         std::ranges::all_of(spawnPositions, [](const auto& origin) { return static_cast<bool>(origin); });
}

void ZORProgressionParticles::ParticleUpdate(ZORTimeVals argTimeVals) {
  if (!_isAlive) return;
  if (!CanFly()) return Shutdown(true);
  const float delta = argTimeVals.deltaGameTime();
  timeUntilNextSpawn -= delta;
  runningTime += delta;
  while (timeUntilNextSpawn < 0.0f && numParticlesRemaining > 0) Launch();

  for (size_t i = 0; i < activeParticles.size();) {
    activeParticles[i].ageSeconds += delta;
    if (Move(activeParticles[i])) {
      ++i;
      continue;
    }
    particlePool.Return(activeParticles[i].transform);
    activeParticles.erase(activeParticles.begin() + static_cast<std::ptrdiff_t>(i));
    OnLanded();
    if (!_isAlive) return;
  }
  const bool isOver = activeParticles.empty() && numParticlesRemaining == 0;
  if (isOver || runningTime >= totalDuration()) Shutdown(false);
}

void ZORProgressionParticles::Launch() {
  const auto particle = particlePool.Fetch();
  particle->localScale(glm::vec3(0.0f));
  activeParticles.push_back({particle, -timeUntilNextSpawn, NextPath()});
  --numParticlesRemaining;
  timeUntilNextSpawn += timeForEachParticleSpawn;
}

// A curve from the next origin to the bar, bent to one side by a random distance.
ZORBezierCurve ZORProgressionParticles::NextPath() {
  const auto& origin = spawnPositions[spawnPositionIndex++ % spawnPositions.size()];
  const glm::vec3 start = transform()->InverseTransformPoint(origin->position());
  const glm::vec3 end = transform()->InverseTransformPoint(destinationTransform->position());
  const float leastOffset = forcePerpindicularOffsetUnsigned ? 0.0f : -travelPerpindicularOffset;
  const float offset = engine::Random::General().NextFloat(leastOffset, travelPerpindicularOffset);
  const float distance = glm::length(end - start);
  const glm::vec3 direction = distance > SHORTEST_PATH ? (end - start) / distance : glm::vec3(0.0f);
  return {start, (start + end) * 0.5f + offset * glm::vec3(direction.y, -direction.x, 0.0f), end};
}

bool ZORProgressionParticles::Move(Particle& particle) {
  const float progress = particlePositionCurve.Evaluate(particle.ageSeconds / particleLifetime);
  if (progress >= 1.0f) return false;
  const glm::vec3 place = particle.positionCurve[progress];
  particle.transform->localPosition({place.x, place.y, 0.0f});
  const float scale = particleScaleCurve.Evaluate(progress);
  particle.transform->localScale({particleBaseScale.x * scale, particleBaseScale.y * scale, 1.0f});
  return true;
}

void ZORProgressionParticles::OnLanded() {
  const auto hooks = ZORCoreAudioHooks::instance();
  const bool loops = hooks && hooks->shouldProgressionBarXpAddedLoop;
  if (!std::exchange(hasTriggeredFirstHit, true)) {
    firstHitCallback();
    if (loops) StartLoopingSound();
  }
  if (loops) return;
  if (particleSoundCounter >= static_cast<float>(particleSoundToPlay)) {
    if (const ZORAudioHook* sound = progressionXpAddedAudioHook()) sound->Play();
    ++particleSoundToPlay;
  }
  particleSoundCounter += particleSoundSpread;
}

void ZORProgressionParticles::StartLoopingSound() {
  const ZORAudioHook* sound = progressionXpAddedAudioHook();
  if (!sound || !sound->clip()) return;
  const auto times = static_cast<int32_t>(std::nearbyint(animationSpawnDuration / sound->clip()->length()));
  loopingXPSoundRequest = sound->Play({this,
                                       [this] {
                                         loopingXPSoundRequest = nullptr;
                                         if (const auto* done = progressionXpAddedDoneAudioHook()) done->Play();
                                       }},
                                      0.0f, std::max(times, 1));
}

void ZORProgressionParticles::Shutdown(bool argCancelled) {
  for (const Particle& particle : activeParticles) particlePool.Return(particle.transform);
  activeParticles.clear();
  _isAlive = false;
  if (argCancelled && loopingXPSoundRequest) {
    ZORAudioManager::instance()->StopRequest(std::exchange(loopingXPSoundRequest, nullptr), false);
  }
  std::exchange(doneCallback, nullptr)();
}

}  // namespace ZOR
