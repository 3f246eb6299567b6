#include "events/jigsaw/ZORPuzzleProgress.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

constexpr std::string_view COMPLETED_PIECE_LIST_KEY = "completedPieceListKey";
constexpr size_t NUM_INNER_PIECES_TO_UNLOCK_FIRST = 2;
constexpr size_t NUM_INNER_PIECES_TO_LEAVE_FOR_LAST = 2;

}  // namespace

ENGINE_DEFINITION(ZORPuzzleDescriptor)

void ZORPuzzleDescriptor::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("uniqueId", uniqueId);
  fields("imageCustomizationId", imageCustomizationId);
  fields.Needs("puzzleShape", puzzleShape);
  fields("puzzleDescription", puzzleDescription);
  fields("cropSize", cropSize);
  fields("cropCenterPosition", cropCenterPosition);
}

int32_t ZORPuzzleProgress::GetNumMissingPieces() const {
  return puzzleDescriptor->puzzleShape->numPieces() - static_cast<int32_t>(completedPieceList.size());
}

int32_t ZORPuzzleProgress::AwardNewPiece() {
  const int32_t rows = puzzleDescriptor->puzzleShape->numPuzzlePieceRows;
  const int32_t columns = puzzleDescriptor->puzzleShape->numPuzzlePieceCols;
  std::vector<int32_t> inner, edge;
  for (int32_t piece = 0; piece < rows * columns; piece++) {
    if (completedPieceList.contains(piece)) continue;
    const int32_t row = piece / columns, column = piece % columns;
    const bool isInner = row > 0 && row < rows - 1 && column > 0 && column < columns - 1;
    (isInner ? inner : edge).push_back(piece);
  }
  std::vector<int32_t> candidates;
  const bool isBeginning = completedPieceList.size() < std::min(inner.size(), NUM_INNER_PIECES_TO_UNLOCK_FIRST);
  if (!isBeginning) candidates = edge;
  if (candidates.empty() || inner.size() > NUM_INNER_PIECES_TO_LEAVE_FOR_LAST) {
    candidates.insert(candidates.end(), inner.begin(), inner.end());
  }
  const int32_t piece = ListExtensions::SelectRandom(candidates);
  completedPieceList.insert(piece);
  return piece;
}

void ZORPuzzleProgress::SaveMyData(ZAVIStorageWriter& writer) {
  const std::vector<int32_t> completed(completedPieceList.begin(), completedPieceList.end());
  writer.SetInt(PUZZLE_DESCRIPTOR_ID_KEY, puzzleDescriptor->uniqueId);
  writer.SetString(COMPLETED_PIECE_LIST_KEY, ZORUtil::SerializeIntArrayToString(completed));
}

// Leaves out pieces that the puzzle doesn't have, since the save may be damaged.
void ZORPuzzleProgress::LoadMyData(ZAVIStorageReader& reader) {
  completedPieceList.clear();
  for (const int32_t piece : ZORUtil::DeserializeStringToIntArray(reader.GetString(COMPLETED_PIECE_LIST_KEY, ""))) {
    if (piece >= 0 && piece < puzzleDescriptor->puzzleShape->numPieces()) completedPieceList.insert(piece);
  }
}

}  // namespace ZOR
