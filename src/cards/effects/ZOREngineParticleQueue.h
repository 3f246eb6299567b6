#pragma once

#include <cstdint>

#include "cards/effects/ZOREngineParticles.h"
#include "engine/assets/Asset.h"
#include "foundation/ZORPool.h"

namespace ZOR {

// Keeps copies of one effect, so that playing it again makes nothing new. Play what Fetch answers: it comes back by
// itself when its last particle has gone.
class ZOREngineParticleQueue final : public engine::Definition {
 public:
  // Idle copies go there, too.
  void SetTransformParent(engine::Ref<engine::Transform> newParticleParent);
  // At least so many copies wait from now on.
  void InitializeCacheAndPrewarm(int32_t numSystemsToCache, engine::Ref<engine::Transform> particleParentTransform);

  engine::Ref<ZOREngineParticles> Fetch() { return particlePool.Fetch(); }
  void Release(engine::Ref<ZOREngineParticles> argParticles) { particlePool.Return(argParticles); }

  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 private:
  engine::Ref<ZOREngineParticles> sourceParticles;
  engine::Ref<engine::Transform> poolParentTransform;
  ZORPool<engine::Ref<ZOREngineParticles>> particlePool;
};

}  // namespace ZOR
