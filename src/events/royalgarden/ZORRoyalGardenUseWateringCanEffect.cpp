#include "events/royalgarden/ZORRoyalGardenUseWateringCanEffect.h"

#include <utility>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "tween/ZOREngineAnimationTweener.h"

namespace ZOR {

using Effect = ZORRoyalGardenUseWateringCanEffect;

ENGINE_COMPONENT(ZORRoyalGardenUseWateringCanEffect)

std::shared_ptr<ZORTweenerBase> Effect::GetEffectTween() {
  animTweener =
      ZOREngineAnimationTweener::GetPooledTween(animationComponent, nullptr, {.onComplete = {this, [this] {
                                                                                               animTweener = nullptr;
                                                                                               object()->Destroy();
                                                                                             }}});
  return animTweener;
}

void Effect::EndEffect() {
  if (const auto playing = std::exchange(animTweener, nullptr)) playing->Remove();
}

void Effect::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("animationComponent", animationComponent);
}

}  // namespace ZOR
