// Makes the ready-made gardens of each tier. In each garden, a path leads from the lower edge to a bench, and the two
// halves mirror each other. The random numbers always start from the same seed, so each build makes the same gardens.
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <pugixml.hpp>
#include <set>
#include <sstream>

#include "engine/core/Random.h"
#include "events/royalgarden/ZORRoyalGardenMiniGameLogic.h"

namespace {

using Data = ZOR::ZORRoyalGardenMiniGameData;
using ZOR::GardenSymmetryTypes;

constexpr int kGardens = 60;
// Rejected and repeated gardens count as tries too, so Plant() ends even if a size can't yield
// enough gardens.
constexpr int kMostTries = 2000000;

// The decorations, in the same order as in the garden's definition.
enum Thing { Ball, Cone, Bath, Paving, Hedge, Bench, Pond };
// Thing is the index into this list: x is the width and y the height in cells, so a Hedge takes
// two cells side by side. A change to one list needs the same change in the other.
const std::vector<ZOR::ZORRoyalGardenCell> kSizes = {{1, 1}, {1, 1}, {1, 1}, {1, 1}, {2, 1}, {2, 1}, {2, 2}};

// Turns commas into blanks and reads until something isn't a number: "3,5,8" gives 3, 5 and 8, and
// an empty text gives an empty list.
std::vector<int32_t> Numbers(std::string text) {
  for (char& sign : text) sign = sign == ',' ? ' ' : sign;
  std::istringstream stream(text);
  std::vector<int32_t> numbers;
  for (int32_t number; stream >> number;) numbers.push_back(number);
  return numbers;
}

// The rows of a shape are separated by blanks: "110 011" is three cells wide and two high. The
// first row sets the width, so there must be at least one row, and no later row may be shorter.
ZOR::ZORRoyalGardenMiniGameLogic::Shapes ReadShapes(const pugi::xml_node& definition) {
  ZOR::ZORRoyalGardenMiniGameLogic::Shapes shapes;
  for (const pugi::xml_node& node : definition.children("shapes")) {
    std::istringstream text(node.attribute("cells").value());
    std::vector<std::string> rows;
    for (std::string row; text >> row;) rows.push_back(row);
    ZOR::ZORRoyalGardenShape& shape = shapes.emplace_back();
    shape.cells = ZOR::ZOR2DBoolArray(int32_t(rows.front().size()), int32_t(rows.size()));
    for (int32_t y = 0; y < shape.cells.height(); y++) {
      for (int32_t x = 0; x < shape.cells.width(); x++) shape.cells.Set(x, y, rows[y][x] == '1');
    }
    // 7 is the sum of all symmetry types.
    shape.mirrorDirections = GardenSymmetryTypes(7);
  }
  return shapes;
}

ZOR::ZORRoyalGardenGridSizeConfig ReadSize(const pugi::xml_node& node) {
  ZOR::ZORRoyalGardenGridSizeConfig config;
  config.width = node.attribute("width").as_int();
  config.height = node.attribute("height").as_int();
  config.shapeIndicesAllowed = Numbers(node.attribute("shapeIndicesAllowed").value());
  config.maxNumPieces = node.attribute("maxNumPieces").as_int();
  config.maxUniquePieces = node.attribute("maxUniquePieces").as_int();
  config.totalNumFlowerSpots = node.attribute("totalNumFlowerSpots").as_int();
  return config;
}

// Fills the cells that the flower pieces leave free. It works on the caller's garden, which must
// outlive it, and notes in isTaken what is occupied. Call IsSymmetrical() before Decorate(),
// because Decorate() looks only at the left half and assumes that the right half is free in the
// same places.
class Gardener {
 public:
  explicit Gardener(Data& garden) : garden(garden), isTaken(garden.gridWidth, garden.gridHeight) {
    for (const auto& piece : garden.boardPieces) {
      for (const auto cell : piece.positions) isTaken.Set(cell.x, cell.y, true);
    }
  }

  // Compares which cells are taken, not which pieces take them. In a garden of odd width the
  // middle column mirrors itself, so the loop leaves it out.
  bool IsSymmetrical() const {
    for (int32_t y = 0; y < garden.gridHeight; y++) {
      for (int32_t x = 0; x < garden.gridWidth / 2; x++) {
        if (isTaken.Get(x, y) != isTaken.Get(Mirrored(x), y)) return false;
      }
    }
    return true;
  }

  // False when there is no room for a path and a bench.
  bool Decorate() {
    // The path comes first, since the loop below would otherwise fill the middle. Both methods
    // return false before they put anything down.
    if (!(garden.gridWidth % 2 == 0 ? LayBroadPath() : LayNarrowPath())) return false;
    for (int32_t y = 0; y < garden.gridHeight; y++) {
      for (int32_t x = 0; x < (garden.gridWidth + 1) / 2; x++) {
        const bool isMiddle = x == Mirrored(x);
        if (isTaken.Get(x, y)) continue;
        // A hedge must end within the left half, or it would overlap its own mirror image.
        const bool hasRoomForHedge = x + 1 < garden.gridWidth / 2 && !isTaken.Get(x + 1, y);
        const Thing tree = y % 2 == 0 ? Ball : Cone;
        // Only an odd width has a middle column, so only there can a bath be chosen here, and only
        // if the narrow path didn't end in one.
        const Thing thing = isMiddle && !hasBath ? Bath : !isMiddle && hasRoomForHedge ? Hedge : tree;
        Put(thing, x, y);
        // Decorations are placed by their left cell, so a hedge is mirrored from its right cell.
        // With a width of 8, a hedge on 1 and 2 has its twin on 5 and 6, and Mirrored(2) is 5.
        if (!isMiddle) Put(thing, thing == Hedge ? Mirrored(x + 1) : Mirrored(x), y);
      }
    }
    return true;
  }

 private:
  int32_t Mirrored(int32_t x) const { return garden.gridWidth - 1 - x; }

  // Counts the free rows in the middle, from the lower edge upwards.
  int32_t FreeRowsInTheMiddle() const {
    // With an even width this is the left one of the two middle columns; symmetry makes the right
    // one equally free.
    const int32_t x = (garden.gridWidth - 1) / 2;
    int32_t rows = 0;
    while (rows < garden.gridHeight && !isTaken.Get(x, garden.gridHeight - 1 - rows)) rows++;
    return rows;
  }

  // Lays a path two cells wide, with a bench at its end. If there is room, a pond comes before the bench.
  bool LayBroadPath() {
    const int32_t rows = FreeRowsInTheMiddle(), x = garden.gridWidth / 2 - 1, bottom = garden.gridHeight - 1;
    if (rows < 2) return false;
    // Four free rows are one of paving, two of pond and one of bench. With three, there are two
    // rows of paving and the bench.
    const bool hasPond = rows >= 4;
    const int32_t paved = rows - 1 - (hasPond ? 2 : 0);
    for (int32_t i = 0; i < paved; i++) {
      Put(Paving, x, bottom - i);
      Put(Paving, x + 1, bottom - i);
    }
    // The pond is placed by its upper row. With bottom = 7 and four free rows, the paving is in
    // row 7, the pond in 5 and 6, and the bench in 4.
    if (hasPond) Put(Pond, x, bottom - paved - 1);
    Put(Bench, x, bottom - rows + 1);
    return true;
  }

  // Lays a path one cell wide, between two benches that face each other.
  bool LayNarrowPath() {
    const int32_t rows = FreeRowsInTheMiddle(), x = garden.gridWidth / 2, bottom = garden.gridHeight - 1;
    // Searches downwards from the far end of the path for a row with two free cells on the left;
    // symmetry vouches for those on the right. The bench at x - 2 needs a garden at least 5 wide.
    for (int32_t i = rows - 1; i >= 0; i--) {
      const int32_t y = bottom - i;
      if (rows < 2 || isTaken.Get(x - 1, y) || isTaken.Get(x - 2, y)) continue;
      Put(Bench, x - 2, y);
      Put(Bench, x + 1, y);
      // With three or more rows, a bath ends the path. Put() then sets hasBath, so that Decorate()
      // adds no second one.
      for (int32_t row = 0; row < rows; row++) Put(rows >= 3 && row == rows - 1 ? Bath : Paving, x, bottom - row);
      return true;
    }
    return false;
  }

  // Here x and y are the upper left cell. Marking all cells of the thing keeps later steps from
  // building over it.
  void Put(Thing thing, int32_t x, int32_t y) {
    hasBath = hasBath || thing == Bath;
    garden.boardDecorations.push_back({{x, y}, thing});
    for (int32_t i = 0; i < kSizes[thing].x; i++) {
      for (int32_t j = 0; j < kSizes[thing].y; j++) isTaken.Set(x + i, y + j, true);
    }
  }

  Data& garden;
  ZOR::ZOR2DBoolArray isTaken;
  bool hasBath = false;  // a garden needs only one bird bath
};

std::string Join(const std::vector<std::string>& parts) {
  std::string text;
  for (const std::string& part : parts) text += (text.empty() ? "" : ", ") + part;
  return text;
}

// Writes generated gardens to the file until there are kGardens different ones, and returns false
// if the tries run out first. The file is then still complete XML, but with fewer gardens.
bool Plant(const ZOR::ZORRoyalGardenMiniGameLogic::Shapes& shapes, const ZOR::ZORRoyalGardenGridSizeConfig& config,
           const char* path) {
  std::set<std::string> known;
  std::ofstream file(path);
  file << "<ZORRoyalGardenTierDefinition>\n";
  for (int i = 0; i < kMostTries && known.size() < kGardens; i++) {
    Data garden;
    garden.SetSize(config.width, config.height);
    ZOR::ZORRoyalGardenMiniGameLogic::CreateNewGeneratedGarden(shapes, garden, config);
    // One flower spot may be missing: if 20 are wanted, 19 will do, but 18 won't.
    if (garden.GetTotalNumBoardPiecePositions() < config.totalNumFlowerSpots - 1) continue;
    Gardener gardener(garden);
    if (!gardener.IsSymmetrical() || !gardener.Decorate()) continue;
    ZOR::ZORRoyalGardenLevelData level;
    level.PopulateFromGameData(garden, kSizes);
    // Two gardens count as the same if their rows are equal, even if their shapes differ.
    if (!known.insert(Join(level.rows)).second) continue;
    std::vector<std::string> kinds;
    for (const int32_t shape : level.shapes) kinds.push_back(std::to_string(shape));
    file << "  <levelDatas rows=\"" << Join(level.rows) << "\" shapes=\"" << Join(kinds) << "\"/>\n";
  }
  file << "</ZORRoyalGardenTierDefinition>\n";
  return known.size() == kGardens;
}

}  // namespace

int main(int count, char** arguments) {
  pugi::xml_document document;
  if (count < 3 || !document.load_file(arguments[1])) {
    std::cerr << "gardens DEFINITION TIER...\n";
    return 2;
  }
  const pugi::xml_node definition = document.document_element();
  const ZOR::ZORRoyalGardenMiniGameLogic::Shapes shapes = ReadShapes(definition);
  engine::Random::General().Seed(1);
  // The files start at the third argument, after the program and the definition. The first size
  // belongs to the first file, and sizes without a file are left out.
  int tier = 2;
  for (const pugi::xml_node& node : definition.children("gridSizeConfigs")) {
    if (tier >= count) break;
    if (!Plant(shapes, ReadSize(node), arguments[tier++])) {
      // The call above has already moved "tier" on, so the file that failed is one before.
      std::cerr << "gardens: too few fit into " << arguments[tier - 1] << "\n";
      return 1;
    }
  }
  return EXIT_SUCCESS;
}
