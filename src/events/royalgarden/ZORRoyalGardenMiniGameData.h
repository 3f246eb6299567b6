#pragma once

#include <cstdint>
#include <vector>

#include "events/royalgarden/ZOR2DArray.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

class ZAVIStorageReader;
class ZAVIStorageWriter;

// A cell of a garden, counted from its upper left corner.
struct ZORRoyalGardenCell {
  int32_t x = 0;
  int32_t y = 0;

  bool operator==(const ZORRoyalGardenCell&) const = default;
  void Fields(engine::FieldVisitor& fields);
};

// One flower with all its cells.
struct ZORRoyalGardenMiniGamePiece {
  std::vector<ZORRoyalGardenCell> positions;
  int32_t shapeIndex = -1;

  bool Covers(ZORRoyalGardenCell cell) const;
  void Fields(engine::FieldVisitor& fields);
};

// What stands in a finished garden. It may cover more cells to the right and below.
struct ZORRoyalGardenMiniGameDecoration {
  ZORRoyalGardenCell topLeftPosition;
  int32_t decorationIndex = -1;

  void Fields(engine::FieldVisitor& fields);
};

// One garden: what lies hidden in it, and which cells are watered. Small enough to be copied when it is finished. It
// uses nothing of the game, so that the program that makes gardens has it, too.
class ZORRoyalGardenMiniGameData {
 public:
  using Cell = ZORRoyalGardenCell;
  using Piece = ZORRoyalGardenMiniGamePiece;
  using Decoration = ZORRoyalGardenMiniGameDecoration;

  static constexpr int32_t MAX_SIZE = 8;  // cells along a side
  static constexpr int32_t MAX_BOARD_PIECES = 100;
  static constexpr int32_t MAX_BOARD_DECORATIONS = 100;

  int32_t gridWidth = 0;
  int32_t gridHeight = 0;
  std::vector<Piece> boardPieces;
  std::vector<Decoration> boardDecorations;
  ZOR2DBoolArray revealedSpots;
  bool rewardCollected = false;

  void SetSize(int32_t width, int32_t height);  // and covers all cells
  void Clear();
  bool IsValid() const { return !boardPieces.empty(); }

  // None when there is nothing. Decorations are found by their first cell.
  const Piece* GetPieceAtPosition(int32_t argX, int32_t argY) const;
  const Decoration* GetDecorationAtPosition(int32_t argX, int32_t argY) const;
  std::vector<const Piece*> GetAllGamePiecesForShapeIndex(int32_t argShapeIndex) const;
  std::vector<int32_t> GetAllGamePieceShapeIndicesForCurrentBoard() const;  // in the order of their first pieces

  bool IsRevealed(int32_t argX, int32_t argY) const { return revealedSpots.SafeGetOrDefault(argX, argY, false); }
  bool IsPieceFullyRevealed(const Piece& argPiece) const;
  // Also when there are none: a garden without flowers wants to be replaced.
  bool AreAllPiecesRevealed() const;
  bool AreAllPiecesForShapeIndexRevealed(int32_t argPieceShapeIndex) const;

  int32_t GetNumberOfBoardCells() const { return gridWidth * gridHeight; }
  int32_t GetTotalNumBoardPiecePositions() const;
  int32_t GetNumberOfIncompleteCells() const { return revealedSpots.GetValueCount(false); }

  // ZORRoyalGardenMiniGameData_Saving.cpp. Its owner sets the prefix.
  void SaveMyData(ZAVIStorageWriter& writer) const;
  // What is damaged leaves an empty garden.
  void LoadMyData(ZAVIStorageReader& reader);

 private:
  bool FitsItsSize() const;
};

}  // namespace ZOR
