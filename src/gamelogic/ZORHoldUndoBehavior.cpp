#include "gamelogic/ZORHoldUndoBehavior.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

void ZORHoldUndoBehavior::Fields(engine::FieldVisitor& fields) {
  fields("delayUntilNextTrigger", delayUntilNextTrigger);
  fields("individualUndoThreshold", individualUndoThreshold);
  fields("numPromptsToUser", numPromptsToUser);
  fields("timeInSecUntilNextUndoClick", timeInSecUntilNextUndoClick);
}
ENGINE_DEFINITION(ZORHoldUndoBehavior)

}  // namespace ZOR
