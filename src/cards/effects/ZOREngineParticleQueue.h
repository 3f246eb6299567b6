#pragma once

#include <cstdint>

#include "cards/effects/ZOREngineParticles.h"
#include "engine/assets/Asset.h"
#include "foundation/ZORPool.h"

namespace ZOR {

// A pool of copies of one effect. A copy that Fetch returned goes back to the pool by itself when its last particle has
// gone.
// This game doesn't use the class.
class ZOREngineParticleQueue final : public engine::Definition {
 public:
  // Sets the parent of new copies and moves the idle copies there, too.
  void SetTransformParent(engine::Ref<engine::Transform> newParticleParent);
  // Makes copies until at least so many are idle.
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
