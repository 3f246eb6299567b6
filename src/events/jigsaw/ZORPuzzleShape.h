#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace ZOR {

// How a puzzle is cut: so many pieces, and which outline each of them has. Pieces are numbered row by row from the top
// left. All outlines lie in one picture of 5 x 5, counted the same way.
class ZORPuzzleShape final : public engine::Definition {
 public:
  static constexpr int32_t ATLAS_ROWS = 5;
  static constexpr int32_t ATLAS_COLS = 5;
  // A piece reaches a quarter of its own square over each edge, for its tabs.
  static constexpr float PIECE_OVERLAP_RATIO = 1.5f;
  static constexpr float EDGE_PIECE_OFFSET_RATIO = 1.0f / 6.0f;

  int32_t numPuzzlePieceRows = 0;
  int32_t numPuzzlePieceCols = 0;
  std::vector<int32_t> pieceArray;

  int32_t numPieces() const { return numPuzzlePieceRows * numPuzzlePieceCols; }

  // The outline's place in that picture, as a share of it.
  static engine::Rect GetAtlasRect(int32_t argOutline);
  // What a piece shows of the puzzle's picture, its tabs included.
  static engine::Rect GetImageRect(int32_t argRows, int32_t argCols, int32_t argPiece,
                                   const engine::Rect& argCrop = {0.0f, 0.0f, 1.0f, 1.0f});

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
