#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameData.h"

namespace ZOR {

class ZORRoyalGardenDefinition;

// Copies of a flower on the other side of a garden, seen in a mirror. Flags.
enum class GardenSymmetryTypes : int32_t { None = 0, Vertical = 1, Horizontal = 2, VerticalAndHorizontal = 4 };
constexpr auto NamesOf(GardenSymmetryTypes) {
  using E = GardenSymmetryTypes;
  return engine::Names<E>({{"None", E::None},
                           {"Vertical", E::Vertical},
                           {"Horizontal", E::Horizontal},
                           {"VerticalAndHorizontal", E::VerticalAndHorizontal}});
}

// A flower by its cells. Saved gardens know it by its place in the list.
struct ZORRoyalGardenShape {
  ZOR2DBoolArray cells;
  GardenSymmetryTypes mirrorDirections = GardenSymmetryTypes::None;
  std::string flower;  // a name of the flowers' pictures

  bool MayBeMirrored(GardenSymmetryTypes direction) const;
  ZORRoyalGardenCell GetSize() const;  // of the cells that it has
  // Column by column.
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

// What a generated garden of one size may have.
struct ZORRoyalGardenGridSizeConfig {
  int32_t width = 0;
  int32_t height = 0;
  std::vector<int32_t> shapeIndicesAllowed;
  std::vector<int32_t> tiersAllowed;  // from 1
  int32_t maxNumPieces = 0;           // more don't fit into the garden
  int32_t maxUniquePieces = 4;
  int32_t totalNumFlowerSpots = -1;  // cells; no limit below 1

  void Fields(engine::FieldVisitor& fields);
};

// A garden as a drawing, one text a row: a letter for each flower, a digit for the first cell of a decoration and "+"
// for its others, "." for what stays empty. The shapes of the flowers follow, from "a" on.
struct ZORRoyalGardenLevelData {
  std::vector<std::string> rows;
  std::vector<int32_t> shapes;

  void PopulateFromGameData(const ZORRoyalGardenMiniGameData& argGameData,
                            const std::vector<ZORRoyalGardenCell>& decorationSizes);
  void Fields(engine::FieldVisitor& fields);
};

// How gardens come about.
class ZORRoyalGardenMiniGameLogic {
 public:
  using Data = ZORRoyalGardenMiniGameData;
  using Piece = ZORRoyalGardenMiniGamePiece;
  using Cell = ZORRoyalGardenCell;
  using Shapes = std::vector<ZORRoyalGardenShape>;

  // A new garden for a tier, counted from 0: a ready-made one if the tier has any.
  static void CreateNewGame(const ZORRoyalGardenDefinition& argDefinition, Data& argGameData, int32_t argCurrTierIndex);
  static void LoadGardenFromData(const ZORRoyalGardenLevelData& argGardenLevelData, Data& argGameData);

  // Lays flowers into an empty garden, the same on both sides.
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
