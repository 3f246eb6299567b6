#include "events/jigsaw/ZORJigsawEventsData.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ListExtensions.h"

namespace ZOR {

engine::Ref<ZORPuzzleShape> ZORJigsawEventsData::GetPuzzleShapeForSize(int32_t argRows, int32_t argCols) const {
  std::vector<engine::Ref<ZORPuzzleShape>> fitting;
  for (const auto& shape : puzzleShapes) {
    if (shape->numPuzzlePieceRows == argRows && shape->numPuzzlePieceCols == argCols) fitting.push_back(shape);
  }
  return ListExtensions::SelectRandom(fitting);
}

void ZORJigsawEventsData::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields.Needs("puzzleShapes", puzzleShapes);
  fields("dimmerFadeInDuration", dimmerFadeInDuration);
  fields("fadeInDuration", fadeInDuration);
  fields("appearDuration", appearDuration);
  fields("holdDuration", holdDuration);
  fields("moveToTabDuration", moveToTabDuration);
  fields("fadeOutDuration", fadeOutDuration);
  fields("dimmerAlpha", dimmerAlpha);
  fields("appearTweenElasticity", appearTweenElasticity);
  fields("minimumBadgeScale", minimumBadgeScale);
}

ENGINE_DEFINITION(ZORJigsawEventsData)

}  // namespace ZOR
