#include "tween/ZORTweenerParams.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

void ZORTweenerParams::Fields(engine::FieldVisitor& fields) {
  fields("duration", duration);
  fields("delay", delay);
  fields("easing", easing);
}
ENGINE_DEFINITION(ZORTweenerParams)

}  // namespace ZOR
