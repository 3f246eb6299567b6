#include "winning/ZORQuickVictoryAnimation.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

ENGINE_COMPONENT(ZORQuickVictoryAnimation)

void ZORQuickVictoryAnimation::SetHeaderActive(bool active) {
  if (headerRootRectTransform) headerRootRectTransform->object()->SetActive(active);
}

void ZORQuickVictoryAnimation::Fields(engine::FieldVisitor& fields) {
  ZORVictoryAnimation::Fields(fields);
  fields("particleSpawnPos", _particleSpawnPos);
  fields("headerRootRectTransform", headerRootRectTransform);
  fields("outroTimerDuration", _outroTimerDuration);
}

}  // namespace ZOR
