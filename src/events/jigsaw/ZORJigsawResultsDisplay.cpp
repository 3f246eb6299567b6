#include "events/jigsaw/ZORJigsawResultsDisplay.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/framework/widgets/ZORImageFlasher.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawResultsDisplay)

bool ZORJigsawResultsDisplay::IsButtonFlashing() const {
  return isButtonFlashing && buildJigsawFlasher && buildJigsawFlasher->object()->isActiveInTree();
}

void ZORJigsawResultsDisplay::SetButtonFlashing(bool isFlashing) {
  if (!buildJigsawFlasher) return;
  isButtonFlashing = isFlashing;
  buildJigsawFlasher->SetFlashing(isFlashing);
  if (nextLevelButtonFlasher) nextLevelButtonFlasher->SetFlashing(!isFlashing);
}

void ZORJigsawResultsDisplay::Fields(engine::FieldVisitor& fields) {
  ZORResultsEventDisplay::Fields(fields);
  fields.Needs("puzzlePieceImage", picture);
  fields.Needs("pieceBackground", countCarrier);
  fields("buildJigsawButtons", buttons);
  fields("buildJigsawFlasher", buildJigsawFlasher);
  fields("nextLevelButtonFlasher", nextLevelButtonFlasher);
}

}  // namespace ZOR
