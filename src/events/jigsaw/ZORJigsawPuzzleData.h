#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORPuzzleShape;

// One puzzle of a jigsaw event: how it is cut, which pieces lie on the board, and which the player has won but not yet
// taken out of the box. A piece is named by its place, counted row by row from the top left.
class ZORJigsawPuzzleData final : public engine::Object, public virtual ZAVISaveable {
 public:
  static constexpr int32_t MIN_PUZZLE_SIZE = 3;
  static constexpr int32_t MAX_PUZZLE_SIZE = 9;

  ZORJigsawPuzzleData() = default;  // for loading from a save
  explicit ZORJigsawPuzzleData(const ZORPuzzleShape& shape);

  int32_t eventPuzzleRows = 0;
  int32_t eventPuzzleCols = 0;
  std::vector<int32_t> eventPuzzleLayout;  // the outline of each piece
  std::set<int32_t> completedPieceList;
  std::vector<int32_t> pendingAwardedPieces;  // the newest last
  bool rewardCollected = false;               // the player has seen the finished picture become a badge

  int32_t GetNumberOfPieces() const { return eventPuzzleRows * eventPuzzleCols; }
  int32_t GetNumberPiecesAvailableToAward() const;
  int32_t NumCompleted() const { return static_cast<int32_t>(completedPieceList.size()); }
  int32_t NumPending() const { return static_cast<int32_t>(pendingAwardedPieces.size()); }
  bool IsPuzzleCompleted() const { return !completedPieceList.empty() && NumCompleted() >= GetNumberOfPieces(); }
  float GetPuzzleProgress() const;  // from 0 to 1
  bool IsEdgePiece(int32_t argPiece) const;

  // Takes back all pieces that the player has won or placed.
  void Reset();
  // False for a damaged save: numbers that don't fit together, or a piece that exists twice.
  bool IsSound() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

}  // namespace ZOR
