#include "ui/game/results/ZORDeckThemeAnimationParams.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORDeckThemeAnimationParams)

void ZORDeckThemeAnimationParams::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("progressFillDelay", progressFillDelay);
  fields("progressFillDuration", progressFillDuration);
  fields("progressFillCurve", progressFillCurve);
  fields("progressTextDelay", progressTextDelay);
  fields("maskFadeDuration", maskFadeDuration);
  fields("maskFadeCurve", maskFadeCurve);
  fields("earnedDelay", earnedDelay);
}

}  // namespace ZOR
