// Makes the pictures of the game below build/made/assets. CMakeLists.txt says which, README.md what for.
#include <filesystem>
#include <functional>
#include <iostream>
#include <map>
#include <string>
#include <vector>

#include "Cards.h"
#include "Drawings.h"
#include "Grounds.h"

namespace fs = std::filesystem;

namespace {

// Sizes of card pictures. Those up to 3x are the ones that layouts know by name; 4x is for large tablets.
const std::map<std::string, Size> kCardSizes = {
    {"1x", {67, 100}}, {"2x", {102, 152}}, {"3x", {188, 280}}, {"4x", {282, 420}}};

struct Order {
  fs::path vectors;
  fs::path folder;
  std::vector<std::string> words;
};

// faces SIZE phone|tablet light|dark
void MakeFaces(const Order& order) {
  const CardArtist artist(order.vectors);
  const Size size = kCardSizes.at(order.words[0]);
  const FaceStyle style{.counted = order.words[1] == "tablet", .dark = order.words[2] == "dark"};
  for (char suit : {'s', 'd', 'c', 'h'}) {
    for (int rank = 1; rank <= 13; rank++) {
      artist.Face(suit, rank, style, size)
          .Save(order.folder / ("card_" + std::string(1, suit) + std::to_string(rank) + ".png"));
    }
  }
}

// backs SIZE
void MakeBacks(const Order& order) {
  const CardArtist artist(order.vectors);
  for (const char* colour : {"blue", "red", "teal", "night"}) {
    artist.Back(colour, kCardSizes.at(order.words[0])).Save(order.folder / (std::string(colour) + ".png"));
  }
}

// spots SIZE sunk|outlined
void MakeSpots(const Order& order) {
  const CardArtist artist(order.vectors);
  const Size size = kCardSizes.at(order.words[0]);
  artist.Spot(order.words[1] == "sunk" ? SpotStyle::Sunk : SpotStyle::Outlined, size).Save(order.folder / "spot.png");
  artist.DeadGapMark(size).Save(order.folder / "none.png");
  for (int rank = 1; rank <= 6; rank++)
    artist.GapMark(rank, size).Save(order.folder / ("gap" + std::to_string(rank) + ".png"));
}

// shadow
void MakeShadow(const Order& order) {
  CardArtist(order.vectors).Shadow(kCardSizes.at("3x")).Save(order.folder / "shadow.png");
}

// ground NAME
void MakeGround(const Order& order) {
  static const std::map<std::string, Ground> kGrounds = {
      {"felt", {0x2B7A66, 0x0F3D38, .03f, .026f, .02f}},
      {"calm", {0x34587A, 0x14263D, .02f, .016f, .014f}},
      {"night", {0x232B3A, 0x0D1119, .012f, .008f, .012f}},
  };
  const std::string& name = order.words[0];
  DrawGround(kGrounds.at(name), 2048).Save(order.folder / (name + ".png"));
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
