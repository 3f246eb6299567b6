#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"

#include <algorithm>

namespace ZOR {

bool ZORRoyalGardenMiniGamePiece::Covers(ZORRoyalGardenCell cell) const {
  return std::find(positions.begin(), positions.end(), cell) != positions.end();
}

void ZORRoyalGardenMiniGameData::SetSize(int32_t width, int32_t height) {
  gridWidth = width;
  gridHeight = height;
  revealedSpots = ZOR2DBoolArray(width, height);
}

void ZORRoyalGardenMiniGameData::Clear() {
  boardPieces.clear();
  boardDecorations.clear();
  revealedSpots = ZOR2DBoolArray();
}

const ZORRoyalGardenMiniGameData::Piece* ZORRoyalGardenMiniGameData::GetPieceAtPosition(int32_t argX,
                                                                                        int32_t argY) const {
  const auto found = std::find_if(boardPieces.begin(), boardPieces.end(), [&](const Piece& piece) {
    return piece.Covers({argX, argY});
  });
  return found == boardPieces.end() ? nullptr : &*found;
}

const ZORRoyalGardenMiniGameData::Decoration* ZORRoyalGardenMiniGameData::GetDecorationAtPosition(int32_t argX,
                                                                                                  int32_t argY) const {
  const auto found = std::find_if(boardDecorations.begin(), boardDecorations.end(), [&](const Decoration& one) {
    return one.topLeftPosition == Cell{argX, argY};
  });
  return found == boardDecorations.end() ? nullptr : &*found;
}

std::vector<const ZORRoyalGardenMiniGameData::Piece*> ZORRoyalGardenMiniGameData::GetAllGamePiecesForShapeIndex(
    int32_t argShapeIndex) const {
  std::vector<const Piece*> pieces;
  for (const Piece& piece : boardPieces) {
    if (piece.shapeIndex == argShapeIndex) pieces.push_back(&piece);
  }
  return pieces;
}

std::vector<int32_t> ZORRoyalGardenMiniGameData::GetAllGamePieceShapeIndicesForCurrentBoard() const {
  std::vector<int32_t> shapes;
  for (const Piece& piece : boardPieces) {
    if (std::find(shapes.begin(), shapes.end(), piece.shapeIndex) == shapes.end()) shapes.push_back(piece.shapeIndex);
  }
  return shapes;
}

bool ZORRoyalGardenMiniGameData::IsPieceFullyRevealed(const Piece& argPiece) const {
  return std::all_of(argPiece.positions.begin(), argPiece.positions.end(),
                     [this](Cell cell) { return IsRevealed(cell.x, cell.y); });
}

bool ZORRoyalGardenMiniGameData::AreAllPiecesRevealed() const {
  return std::all_of(boardPieces.begin(), boardPieces.end(),
                     [this](const Piece& piece) { return IsPieceFullyRevealed(piece); });
}

bool ZORRoyalGardenMiniGameData::AreAllPiecesForShapeIndexRevealed(int32_t argPieceShapeIndex) const {
  return argPieceShapeIndex >= 0 && std::all_of(boardPieces.begin(), boardPieces.end(), [&](const Piece& piece) {
           return piece.shapeIndex != argPieceShapeIndex || IsPieceFullyRevealed(piece);
         });
}

int32_t ZORRoyalGardenMiniGameData::GetTotalNumBoardPiecePositions() const {
  size_t count = 0;
  for (const Piece& piece : boardPieces) count += piece.positions.size();
  return static_cast<int32_t>(count);
}

}  // namespace ZOR
