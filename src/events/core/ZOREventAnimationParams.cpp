#include "events/core/ZOREventAnimationParams.h"

#include "engine/scene/Fields.h"

namespace ZOR {

void ZOREventAnimationParams::Fields(engine::FieldVisitor& fields) {
  fields("duration", duration);
  fields("delay", delay);
  fields("animationCurve", animationCurve);
}

}  // namespace ZOR
