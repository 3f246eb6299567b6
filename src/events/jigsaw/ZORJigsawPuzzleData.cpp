#include "events/jigsaw/ZORJigsawPuzzleData.h"

#include <algorithm>

#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

constexpr std::string_view PUZZLE_ROWS_KEY = "PuzzleEventRows";
constexpr std::string_view PUZZLE_COLS_KEY = "PuzzleEventCols";
constexpr std::string_view PUZZLE_LAYOUT_KEY = "PuzzleEventPieces";
constexpr std::string_view COMPLETED_PIECE_LIST_KEY = "completedPieceListKey";
constexpr std::string_view PENDING_AWARDED_PIECES_KEY = "PendingAwardedPieces";
constexpr std::string_view REWARD_COLLECTED_KEY = "RewardCollected";

bool IsWithin(int32_t value, int32_t min, int32_t max) {
  return min <= value && value <= max;
}

std::vector<int32_t> ReadList(ZAVIStorageReader& reader, std::string_view key) {
  return ZORUtil::DeserializeStringToIntArray(reader.GetString(key, ""));
}

}  // namespace

ZORJigsawPuzzleData::ZORJigsawPuzzleData(const ZORPuzzleShape& shape)
    : eventPuzzleRows(shape.numPuzzlePieceRows),
      eventPuzzleCols(shape.numPuzzlePieceCols),
      eventPuzzleLayout(shape.pieceArray) {}

int32_t ZORJigsawPuzzleData::GetNumberPiecesAvailableToAward() const {
  return GetNumberOfPieces() - NumCompleted() - NumPending();
}

float ZORJigsawPuzzleData::GetPuzzleProgress() const {
  if (GetNumberOfPieces() == 0) return 0.0f;
  return std::clamp(static_cast<float>(NumCompleted()) / static_cast<float>(GetNumberOfPieces()), 0.0f, 1.0f);
}

bool ZORJigsawPuzzleData::IsEdgePiece(int32_t argPiece) const {
  const int32_t row = argPiece / eventPuzzleCols, column = argPiece % eventPuzzleCols;
  return row == 0 || row == eventPuzzleRows - 1 || column == 0 || column == eventPuzzleCols - 1;
}

void ZORJigsawPuzzleData::Reset() {
  completedPieceList.clear();
  pendingAwardedPieces.clear();
  rewardCollected = false;
}

bool ZORJigsawPuzzleData::IsSound() const {
  if (!IsWithin(eventPuzzleRows, MIN_PUZZLE_SIZE, MAX_PUZZLE_SIZE)) return false;
  if (!IsWithin(eventPuzzleCols, MIN_PUZZLE_SIZE, MAX_PUZZLE_SIZE)) return false;
  if (std::ssize(eventPuzzleLayout) != GetNumberOfPieces()) return false;
  constexpr int32_t OUTLINES = ZORPuzzleShape::ATLAS_ROWS * ZORPuzzleShape::ATLAS_COLS;
  const auto isOutline = [](int32_t outline) { return IsWithin(outline, 0, OUTLINES - 1); };
  if (!std::all_of(eventPuzzleLayout.begin(), eventPuzzleLayout.end(), isOutline)) return false;
  std::set<int32_t> known = completedPieceList;
  for (const int32_t piece : pendingAwardedPieces) {
    if (!known.insert(piece).second) return false;
  }
  return known.empty() || (*known.begin() >= 0 && *known.rbegin() < GetNumberOfPieces());
}

void ZORJigsawPuzzleData::SaveMyData(ZAVIStorageWriter& writer) {
  const std::vector<int32_t> completed(completedPieceList.begin(), completedPieceList.end());
  writer.SetInt(PUZZLE_ROWS_KEY, eventPuzzleRows);
  writer.SetInt(PUZZLE_COLS_KEY, eventPuzzleCols);
  writer.SetString(PUZZLE_LAYOUT_KEY, ZORUtil::SerializeIntArrayToString(eventPuzzleLayout));
  writer.SetString(COMPLETED_PIECE_LIST_KEY, ZORUtil::SerializeIntArrayToString(completed));
  writer.SetString(PENDING_AWARDED_PIECES_KEY, ZORUtil::SerializeIntArrayToString(pendingAwardedPieces));
  writer.SetBool(REWARD_COLLECTED_KEY, rewardCollected);
}

void ZORJigsawPuzzleData::LoadMyData(ZAVIStorageReader& reader) {
  eventPuzzleRows = reader.GetInt(PUZZLE_ROWS_KEY, 0);
  eventPuzzleCols = reader.GetInt(PUZZLE_COLS_KEY, 0);
  eventPuzzleLayout = ReadList(reader, PUZZLE_LAYOUT_KEY);
  const std::vector<int32_t> completed = ReadList(reader, COMPLETED_PIECE_LIST_KEY);
  completedPieceList = {completed.begin(), completed.end()};
  pendingAwardedPieces = ReadList(reader, PENDING_AWARDED_PIECES_KEY);
  rewardCollected = reader.GetBool(REWARD_COLLECTED_KEY, false);
}

}  // namespace ZOR
