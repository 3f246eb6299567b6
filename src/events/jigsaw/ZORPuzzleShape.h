#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace ZOR {

// How a puzzle is cut: the number of pieces, and the outline of each piece. Pieces are numbered row by row from the top
// left. One picture holds all outlines, in five rows of five that are numbered in the same way.
class ZORPuzzleShape final : public engine::Definition {
 public:
  static constexpr int32_t ATLAS_ROWS = 5;
  static constexpr int32_t ATLAS_COLS = 5;
  // A piece's picture is larger than the piece's square by a quarter on each side, to have room for the tabs.
  static constexpr float PIECE_OVERLAP_RATIO = 1.5f;
  static constexpr float EDGE_PIECE_OFFSET_RATIO = 1.0f / 6.0f;

  int32_t numPuzzlePieceRows = 0;
  int32_t numPuzzlePieceCols = 0;
  std::vector<int32_t> pieceArray;

  int32_t numPieces() const { return numPuzzlePieceRows * numPuzzlePieceCols; }

  // Where the outline is in the picture that holds all outlines. The whole picture is 1 wide and 1 high.
  static engine::Rect GetAtlasRect(int32_t argOutline);
  // The part of the puzzle's picture that a piece shows, tabs included.
  static engine::Rect GetImageRect(int32_t argRows, int32_t argCols, int32_t argPiece,
                                   const engine::Rect& argCrop = {0.0f, 0.0f, 1.0f, 1.0f});

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
