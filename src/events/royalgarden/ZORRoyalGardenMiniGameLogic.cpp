#include "events/royalgarden/ZORRoyalGardenMiniGameLogic.h"

#include <algorithm>

#include "engine/core/Random.h"

namespace ZOR {
namespace {

using Cell = ZORRoyalGardenCell;
using Piece = ZORRoyalGardenMiniGamePiece;
using enum GardenSymmetryTypes;

constexpr int32_t MAX_ATTEMPTS = 500;
constexpr int32_t ATTEMPTS_FOR_A_SHAPE = 10;

int32_t Draw(size_t count) {
  return engine::Random::General().Next(0, static_cast<int32_t>(count));
}

// Picks the shape of the next flower. New shapes come first; when the garden has as many shapes as allowed, the picker
// repeats these.
class ShapePicker {
 public:
  explicit ShapePicker(const ZORRoyalGardenGridSizeConfig& config)
      : config(config), usages(config.shapeIndicesAllowed.size()) {}

  int32_t RetrieveANewRandomShape() {
    const auto used = std::count_if(usages.begin(), usages.end(), [](int32_t count) { return count > 0; });
    const bool mayBeNew = used < config.maxUniquePieces;
    const int32_t fewest = *std::min_element(usages.begin(), usages.end());
    std::vector<size_t> candidates;
    for (size_t i = 0; i < usages.size(); i++) {
      if (mayBeNew ? usages[i] == fewest : usages[i] > 0) candidates.push_back(i);
    }
    const size_t picked = candidates[Draw(candidates.size())];
    usages[picked]++;
    return config.shapeIndicesAllowed[picked];
  }

 private:
  const ZORRoyalGardenGridSizeConfig& config;
  std::vector<int32_t> usages;
};

}  // namespace

bool ZORRoyalGardenShape::MayBeMirrored(GardenSymmetryTypes direction) const {
  return (static_cast<int32_t>(mirrorDirections) & static_cast<int32_t>(direction)) != 0;
}

Cell ZORRoyalGardenShape::GetSize() const {
  Cell size;
  ForEachCellInShape([&size](int32_t x, int32_t y) { size = {std::max(size.x, x + 1), std::max(size.y, y + 1)}; });
  return size;
}

// --- Ready-made gardens ---

void ZORRoyalGardenMiniGameLogic::LoadGardenFromData(const ZORRoyalGardenLevelData& argGardenLevelData,
                                                     Data& argGameData) {
  const size_t first = argGameData.boardPieces.size();
  for (const int32_t shape : argGardenLevelData.shapes) argGameData.boardPieces.push_back({{}, shape});
  for (size_t y = 0; y < argGardenLevelData.rows.size(); y++) {
    const std::string& row = argGardenLevelData.rows[y];
    for (size_t x = 0; x < row.size(); x++) {
      const char sign = row[x];
      const Cell cell{static_cast<int32_t>(x), static_cast<int32_t>(y)};
      if (sign >= 'a' && sign <= 'z') {
        const size_t piece = first + static_cast<size_t>(sign - 'a');
        if (piece < argGameData.boardPieces.size()) argGameData.boardPieces[piece].positions.push_back(cell);
      } else if (sign >= '0' && sign <= '9') {
        argGameData.boardDecorations.push_back({cell, sign - '0'});
      }
    }
  }
}

void ZORRoyalGardenLevelData::PopulateFromGameData(const ZORRoyalGardenMiniGameData& argGameData,
                                                   const std::vector<ZORRoyalGardenCell>& decorationSizes) {
  rows.assign(argGameData.gridHeight, std::string(argGameData.gridWidth, '.'));
  shapes.clear();
  for (const Piece& piece : argGameData.boardPieces) {
    const char sign = static_cast<char>('a' + shapes.size());
    for (const Cell cell : piece.positions) rows[cell.y][cell.x] = sign;
    shapes.push_back(piece.shapeIndex);
  }
  for (const auto& [place, kind] : argGameData.boardDecorations) {
    for (int32_t y = 0; y < decorationSizes[kind].y; y++) {
      for (int32_t x = 0; x < decorationSizes[kind].x; x++) rows[place.y + y][place.x + x] = '+';
    }
    rows[place.y][place.x] = static_cast<char>('0' + kind);
  }
}

// --- Generated gardens ---

void ZORRoyalGardenMiniGameLogic::CreateNewGeneratedGarden(const Shapes& argShapes, Data& argGameData,
                                                           const ZORRoyalGardenGridSizeConfig& argSizeConfig) {
  ShapePicker picker(argSizeConfig);
  int32_t shape = picker.RetrieveANewRandomShape();
  int32_t attemptsForShape = 0, placed = 0;
  const int32_t limit = argSizeConfig.totalNumFlowerSpots;

  for (int32_t attempt = 0; attempt < MAX_ATTEMPTS; attempt++) {
    if (attemptsForShape == ATTEMPTS_FOR_A_SHAPE) {
      shape = picker.RetrieveANewRandomShape();
      attemptsForShape = 0;
    }
    attemptsForShape++;
    const ZORRoyalGardenShape& kind = argShapes[shape];
    const Cell size = kind.GetSize();
    const int32_t x = Draw(argGameData.gridWidth - size.x + 1);
    const int32_t y = Draw(argGameData.gridHeight - size.y + 1);
    const Piece piece = CreateGamePiece(argShapes, {x, y}, shape);
    if (!CanAddPieceToBoard(piece, argGameData)) continue;

    const auto cells = static_cast<int32_t>(piece.positions.size());
    const auto add = [&](const Piece& one) {
      if (limit > 0 && placed + cells > limit) return false;
      argGameData.boardPieces.push_back(one);
      placed += cells;
      return true;
    };
    const auto addMirrored = [&](GardenSymmetryTypes direction) {
      const Piece mirrored = GetMirroredGamePiece(argGameData, piece, direction);
      return kind.MayBeMirrored(direction) && !DoPiecesOverlap(mirrored, piece) &&
             CanAddPieceToBoard(mirrored, argGameData) && add(mirrored);
    };
    const bool isCentred = 2 * x + size.x == argGameData.gridWidth;
    const bool isVerticalAdded = addMirrored(Vertical);
    const bool isHorizontalAdded = isCentred && addMirrored(Horizontal);
    const bool isBothAdded = isVerticalAdded == isHorizontalAdded && addMirrored(VerticalAndHorizontal);
    // Flowers without a mirrored copy may only stand in the middle.
    if ((isCentred || isVerticalAdded || isHorizontalAdded || isBothAdded) && add(piece)) {
      shape = picker.RetrieveANewRandomShape();
      attemptsForShape = 0;
    }
    if (std::ssize(argGameData.boardPieces) >= argSizeConfig.maxNumPieces || (limit > 0 && placed >= limit)) return;
  }
}

Piece ZORRoyalGardenMiniGameLogic::CreateGamePiece(const Shapes& argShapes, Cell position, int32_t argShapeIndex) {
  Piece piece{{}, argShapeIndex};
  argShapes[argShapeIndex].ForEachCellInShape([&](int32_t x, int32_t y) {
    piece.positions.push_back({position.x + x, position.y + y});
  });
  return piece;
}

bool ZORRoyalGardenMiniGameLogic::CanAddPieceToBoard(const Piece& argPiece, const Data& argGameData) {
  return std::none_of(argGameData.boardPieces.begin(), argGameData.boardPieces.end(),
                      [&argPiece](const Piece& other) { return DoPiecesOverlap(argPiece, other); });
}

bool ZORRoyalGardenMiniGameLogic::DoPiecesOverlap(const Piece& argPiece1, const Piece& argPiece2) {
  return std::any_of(argPiece1.positions.begin(), argPiece1.positions.end(),
                     [&argPiece2](Cell cell) { return argPiece2.Covers(cell); });
}

Piece ZORRoyalGardenMiniGameLogic::GetMirroredGamePiece(const Data& argGameData, const Piece& argPieceToMirror,
                                                        GardenSymmetryTypes argSymmetryType) {
  Piece mirrored = argPieceToMirror;
  for (Cell& cell : mirrored.positions) cell = GetMirroredPosition(argGameData, cell, argSymmetryType);
  return mirrored;
}

Cell ZORRoyalGardenMiniGameLogic::GetMirroredPosition(const Data& argGameData, Cell position,
                                                      GardenSymmetryTypes argSymmetryType) {
  if (argSymmetryType == Vertical || argSymmetryType == VerticalAndHorizontal) {
    position.x = argGameData.gridWidth - 1 - position.x;
  }
  if (argSymmetryType == Horizontal || argSymmetryType == VerticalAndHorizontal) {
    position.y = argGameData.gridHeight - 1 - position.y;
  }
  return position;
}

}  // namespace ZOR
