#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"

namespace ZOR {

class ZORRoyalGardenDefinition;

// The directions in which a flower gets mirrored copies on the other side of the garden. These are flags.
enum class GardenSymmetryTypes : int32_t { None = 0, Vertical = 1, Horizontal = 2, VerticalAndHorizontal = 4 };
constexpr auto NamesOf(GardenSymmetryTypes) {
  using E = GardenSymmetryTypes;
  return engine::Names<E>({{"None", E::None},
                           {"Vertical", E::Vertical},
                           {"Horizontal", E::Horizontal},
                           {"VerticalAndHorizontal", E::VerticalAndHorizontal}});
}

// The cells that a kind of flower covers. Saved gardens refer to a shape by its index in the list of shapes.
struct ZORRoyalGardenShape {
  ZOR2DBoolArray cells;
  GardenSymmetryTypes mirrorDirections = GardenSymmetryTypes::None;
  std::string flower;  // the first part of the picture's file name

  bool MayBeMirrored(GardenSymmetryTypes direction) const;
  ZORRoyalGardenCell GetSize() const;  // without empty rows and columns at the end
  // Goes through the shape's cells column by column.
  template <class Work>
  void ForEachCellInShape(Work work) const {
    for (int32_t x = 0; x < cells.width(); x++) {
      for (int32_t y = 0; y < cells.height(); y++) {
        if (cells.Get(x, y)) work(x, y);
      }
    }
  }

  void Fields(engine::FieldVisitor& fields);
};

// The limits for a generated garden of one size.
struct ZORRoyalGardenGridSizeConfig {
  int32_t width = 0;
  int32_t height = 0;
  std::vector<int32_t> shapeIndicesAllowed;
  std::vector<int32_t> tiersAllowed;  // the gardens of an event that may have this size, counted from 1
  int32_t maxNumPieces = 0;           // the most flowers that fit into the garden
  int32_t maxUniquePieces = 4;
  int32_t totalNumFlowerSpots = -1;  // the most cells with flowers; no limit if below 1

  void Fields(engine::FieldVisitor& fields);
};

// A garden written as text, one line for each row. A letter is a cell of a flower, a digit the upper left cell of a
// decoration, "+" another cell of a decoration, and "." an empty cell. The list has the shape of flower "a", then of
// "b", and so on.
struct ZORRoyalGardenLevelData {
  std::vector<std::string> rows;
  std::vector<int32_t> shapes;

  void PopulateFromGameData(const ZORRoyalGardenMiniGameData& argGameData,
                            const std::vector<ZORRoyalGardenCell>& decorationSizes);
  void Fields(engine::FieldVisitor& fields);
};

// Makes new gardens.
class ZORRoyalGardenMiniGameLogic {
 public:
  using Data = ZORRoyalGardenMiniGameData;
  using Piece = ZORRoyalGardenMiniGamePiece;
  using Cell = ZORRoyalGardenCell;
  using Shapes = std::vector<ZORRoyalGardenShape>;

  // Makes one of the event's gardens, counted from 0. Takes a ready-made garden if there are any for this index, or
  // else generates one.
  static void CreateNewGame(const ZORRoyalGardenDefinition& argDefinition, Data& argGameData, int32_t argCurrTierIndex);
  static void LoadGardenFromData(const ZORRoyalGardenLevelData& argGardenLevelData, Data& argGameData);

  // Places flowers in an empty garden, so that its two halves mirror each other.
  static void CreateNewGeneratedGarden(const Shapes& argShapes, Data& argGameData,
                                       const ZORRoyalGardenGridSizeConfig& argSizeConfig);
  static Piece CreateGamePiece(const Shapes& argShapes, Cell position, int32_t argShapeIndex);
  static bool CanAddPieceToBoard(const Piece& argPiece, const Data& argGameData);
  static bool DoPiecesOverlap(const Piece& argPiece1, const Piece& argPiece2);
  static Piece GetMirroredGamePiece(const Data& argGameData, const Piece& argPieceToMirror,
                                    GardenSymmetryTypes argSymmetryType);
  static Cell GetMirroredPosition(const Data& argGameData, Cell position, GardenSymmetryTypes argSymmetryType);
};

}  // namespace ZOR
