#include "events/royalgarden/ZORRoyalGardenUseWateringCanEffect.h"

#include <utility>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "tween/ZOREngineAnimationTweener.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenUseWateringCanEffect)

std::shared_ptr<ZORTweenerBase> ZORRoyalGardenUseWateringCanEffect::GetEffectTween() {
  animTweener =
      ZOREngineAnimationTweener::GetPooledTween(animationComponent, nullptr, {.onComplete = {this, [this] {
                                                                                               animTweener = nullptr;
                                                                                               object()->Destroy();
                                                                                             }}});
  return animTweener;
}

void ZORRoyalGardenUseWateringCanEffect::EndEffect() {
  if (const auto playing = std::exchange(animTweener, nullptr)) playing->Remove();
}

void ZORRoyalGardenUseWateringCanEffect::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("animationComponent", animationComponent);
}

}  // namespace ZOR
