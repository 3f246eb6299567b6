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

struct ZORRoyalGardenMiniGamePiece {
  std::vector<ZORRoyalGardenCell> positions;
  int32_t shapeIndex = -1;

  bool Covers(ZORRoyalGardenCell cell) const;
  void Fields(engine::FieldVisitor& fields);
};

// A decoration in a finished garden. It may also cover cells to the right and below.
struct ZORRoyalGardenMiniGameDecoration {
  ZORRoyalGardenCell topLeftPosition;
  int32_t decorationIndex = -1;

  void Fields(engine::FieldVisitor& fields);
};

// One garden: the hidden flowers and decorations, and the cells that are watered. This class uses nothing else of the
// game, since the tool that makes gardens needs it, too.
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

  void SetSize(int32_t width, int32_t height);  // also covers all cells with weeds
  void Clear();
  bool IsValid() const { return !boardPieces.empty(); }

  // Null if the cell is empty. A decoration is only found at its upper left cell.
  const Piece* GetPieceAtPosition(int32_t argX, int32_t argY) const;
  const Decoration* GetDecorationAtPosition(int32_t argX, int32_t argY) const;
  std::vector<const Piece*> GetAllGamePiecesForShapeIndex(int32_t argShapeIndex) const;
  // Each shape once, in the order of boardPieces.
  std::vector<int32_t> GetAllGamePieceShapeIndicesForCurrentBoard() const;

  bool IsRevealed(int32_t argX, int32_t argY) const { return revealedSpots.SafeGetOrDefault(argX, argY, false); }
  bool IsPieceFullyRevealed(const Piece& argPiece) const;
  // Also true for a garden without flowers, so that a new garden replaces it.
  bool AreAllPiecesRevealed() const;
  bool AreAllPiecesForShapeIndexRevealed(int32_t argPieceShapeIndex) const;

  int32_t GetNumberOfBoardCells() const { return gridWidth * gridHeight; }
  int32_t GetTotalNumBoardPiecePositions() const;
  int32_t GetNumberOfIncompleteCells() const { return revealedSpots.GetValueCount(false); }

  // These are in ZORRoyalGardenMiniGameData_Saving.cpp. The caller sets the prefix of the keys.
  void SaveMyData(ZAVIStorageWriter& writer) const;
  // Leaves an empty garden if the save is damaged.
  void LoadMyData(ZAVIStorageReader& reader);

 private:
  bool FitsItsSize() const;
};

}  // namespace ZOR
