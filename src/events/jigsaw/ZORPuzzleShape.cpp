#include "events/jigsaw/ZORPuzzleShape.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

engine::Rect ZORPuzzleShape::GetAtlasRect(int32_t argOutline) {
  // Takes a little less than the outline's cell. Otherwise neighbouring outlines would show at the edges.
  constexpr float CELL = 0.2f, SIZE = 0.199f;
  const auto column = static_cast<float>(argOutline % ATLAS_COLS);
  const auto row = static_cast<float>(ATLAS_ROWS - 1 - argOutline / ATLAS_COLS);
  const auto place = [](float index) { return CELL / 2.0f + CELL * index - SIZE / 2.0f; };
  return {place(column), place(row), SIZE, SIZE};
}

engine::Rect ZORPuzzleShape::GetImageRect(int32_t argRows, int32_t argCols, int32_t argPiece,
                                          const engine::Rect& argCrop) {
  const glm::vec2 cell(argCrop.width / static_cast<float>(argCols), argCrop.height / static_cast<float>(argRows));
  const glm::vec2 size = cell * PIECE_OVERLAP_RATIO;
  const glm::vec2 index(argPiece % argCols, argRows - 1 - argPiece / argCols);
  const glm::vec2 corner = glm::vec2(argCrop.x, argCrop.y) - size * EDGE_PIECE_OFFSET_RATIO + cell * index;
  return {corner.x, corner.y, size.x, size.y};
}

void ZORPuzzleShape::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("numPuzzlePieceRows", numPuzzlePieceRows);
  fields("numPuzzlePieceCols", numPuzzlePieceCols);
  fields.Needs("pieceArray", pieceArray);
}

ENGINE_DEFINITION(ZORPuzzleShape)

}  // namespace ZOR
