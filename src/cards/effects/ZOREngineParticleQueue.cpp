#include "cards/effects/ZOREngineParticleQueue.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"

namespace ZOR {

using engine::Ref;

ENGINE_DEFINITION(ZOREngineParticleQueue)

void ZOREngineParticleQueue::OnFieldsChanged() {
  particlePool.Clear();
  particlePool.Init({this, [this] { return engine::Instantiate(sourceParticles, poolParentTransform); }},
                    {this,
                     [](const Ref<ZOREngineParticles>& effect) {
                       if (effect) effect->object()->Destroy();
                     }},
                    {this,
                     [this](const Ref<ZOREngineParticles>& effect) {
                       effect->object()->SetActive(true);
                       effect->SetOnParticlesEndedCallback({this, [this, effect] { Release(effect); }});
                     }},
                    {this, [](const Ref<ZOREngineParticles>& effect) {
                       effect->object()->SetActive(false);
                       effect->SetOnParticlesEndedCallback(nullptr);
                     }});
}

void ZOREngineParticleQueue::SetTransformParent(Ref<engine::Transform> newParticleParent) {
  poolParentTransform = newParticleParent;
  particlePool.PerformOnEach([this](const auto& effect) {
    if (effect) effect->transform()->SetParent(poolParentTransform);
  });
}

void ZOREngineParticleQueue::InitializeCacheAndPrewarm(int32_t numSystemsToCache,
                                                       Ref<engine::Transform> particleParentTransform) {
  SetTransformParent(particleParentTransform);
  while (particlePool.Count() < numSystemsToCache) {
    const Ref<ZOREngineParticles> effect = engine::Instantiate(sourceParticles, poolParentTransform);
    effect->PrewarmParticles();
    Release(effect);
  }
}

void ZOREngineParticleQueue::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("sourceParticles", sourceParticles);
}

}  // namespace ZOR
