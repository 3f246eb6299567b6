// Makes the pictures of the game below build/made/assets. CMakeLists.txt says which, README.md what for.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <string>
#include <vector>

#include "Cards.h"
#include "Drawings.h"
#include "Figures.h"
#include "Grounds.h"

namespace fs = std::filesystem;

namespace {

// Sizes of card pictures. Cards are shown as large as the picture or smaller, down to two thirds: so they stay sharp on
// every screen. Layouts know 1x to 3x by name.
const std::map<std::string, Size> kCardSizes = {
    {"1x", {67, 100}}, {"2x", {102, 152}}, {"2.5x", {142, 212}}, {"3x", {188, 280}}, {"4x", {282, 420}}};

struct Order {
  fs::path vectors;
  fs::path folder;
  std::vector<std::string> words;
};

// faces SIZE phone|tablet light|dark
void MakeFaces(const Order& order) {
  const Size size = kCardSizes.at(order.words[0]);
  const FaceStyle style = order.words[1] == "tablet" ? FaceStyle::Tablet : FaceStyle::Phone;
  const Figures figures(order.vectors);
  for (const std::string suit : {"spade", "diamond", "club", "heart"}) {
    const std::string definitions = figures.Definitions({suit}, order.words[2]);
    for (int rank = 1; rank <= 13; rank++) {
      CardPicture(DrawFace(suit, rank, style, size), size, definitions)
          .Save(order.folder / ("card_" + suit.substr(0, 1) + std::to_string(rank) + ".png"));
    }
  }
}

// backs SIZE
void MakeBacks(const Order& order) {
  const Size size = kCardSizes.at(order.words[0]);
  const Figures figures(order.vectors);
  for (const std::string colour : {"blue", "red", "teal", "night"}) {
    CardPicture(DrawBack(size), size, figures.Definitions({"spade"}, colour)).Save(order.folder / (colour + ".png"));
  }
}

// spots SIZE sunk|outlined
void MakeSpots(const Order& order) {
  const Size size = kCardSizes.at(order.words[0]);
  const SpotStyle style = order.words[1] == "sunk" ? SpotStyle::Sunk : SpotStyle::Outlined;
  CardPicture(DrawSpot(style, size), size).Save(order.folder / "spot.png");
  CardPicture(DrawDeadGap(), size).Save(order.folder / "none.png");
  for (int rank = 1; rank <= 6; rank++) {
    CardPicture(DrawGap(rank), size).Save(order.folder / ("gap" + std::to_string(rank) + ".png"));
  }
}

// shadow
void MakeShadow(const Order& order) {
  ShadowPicture(kCardSizes.at("3x")).Save(order.folder / "shadow.png");
}

// ground NAME
void MakeGround(const Order& order) {
  static const std::map<std::string, Ground> kGrounds = {
      {"felt", {0x2B7A66, 0x0F3D38, .03f, .026f, .02f}},
      {"calm", {0x34587A, 0x14263D, .02f, .016f, .014f}},
      {"night", {0x232B3A, 0x0D1119, .012f, .008f, .012f}},
  };
  const std::string& name = order.words[0];
  // The game starts with one of them: as JPEG its grain is read four times as fast.
  DrawGround(kGrounds.at(name), 2048).Save(order.folder / (name + ".jpg"));
  // Shown about as large as it is, on all of the screen: smaller copies would only cost time.
  std::ofstream(order.folder / (name + ".xml")) << "<sprite mipMaps=\"false\"/>\n";
  DrawGround(kGrounds.at(name), 256).Save(order.folder / (name + "_thumb.png"));
}

// drawings FILE
void MakeDrawingsOf(const Order& order) {
  MakeDrawings(order.vectors, order.vectors / order.words[0], order.folder);
}

const std::map<std::string, void (*)(const Order&)> kMakers = {{"faces", MakeFaces},   {"backs", MakeBacks},
                                                               {"spots", MakeSpots},   {"shadow", MakeShadow},
                                                               {"ground", MakeGround}, {"drawings", MakeDrawingsOf}};

}  // namespace

int main(int count, char** arguments) {
  if (count < 4 || !kMakers.count(arguments[3])) {
    std::cerr << "art VECTORS FOLDER WHAT [WORD...]\n";
    return 2;
  }
  try {
    kMakers.at(arguments[3])({arguments[1], arguments[2], {arguments + 4, arguments + count}});
  } catch (const std::exception& error) {
    std::cerr << "art: " << error.what() << "\n";
    return 1;
  }
}
