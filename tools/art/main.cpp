// Draws the game's pictures into build/made/assets. CMakeLists.txt lists the pictures, and README.md explains them.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <vector>

#include "Cards.h"
#include "Drawings.h"
#include "Figures.h"
#include "Tables.h"

namespace fs = std::filesystem;

namespace {

// The sizes of card pictures. Cards are shown between two thirds and the full size of their picture, so they stay sharp
// on every screen. Layouts refer to 1x, 2x and 3x by name.
const std::map<std::string, Size> kCardSizes = {
    {"1x", {67, 100}}, {"2x", {102, 152}}, {"2.5x", {142, 212}}, {"3x", {188, 280}}, {"4x", {282, 420}}};

struct Order {
  fs::path vectors;
  fs::path folder;
  std::vector<std::string> words;
};

pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

// Command line: faces SIZE STYLE COLOURS
void MakeFaces(const Order& order) {
  static const std::map<std::string, FaceStyle> kStyles = {{"large", FaceStyle::Large},
                                                           {"pips", FaceStyle::Pips},
                                                           {"classic", FaceStyle::Classic},
                                                           {"clear", FaceStyle::Clear}};
  const Size size = kCardSizes.at(order.words[0]);
  const FaceStyle style = kStyles.at(order.words[1]);
  const Figures figures(order.vectors);
  for (const std::string suit : {"spade", "diamond", "club", "heart"}) {
    const std::string definitions = figures.Definitions({suit}, order.words[2]);
    for (int rank = 1; rank <= 13; rank++) {
      CardPicture(DrawFace(suit, rank, style, size), size, definitions)
          .Save(order.folder / ("card_" + suit.substr(0, 1) + std::to_string(rank) + ".png"));
    }
  }
}

// Command line: backs SIZE
void MakeBacks(const Order& order) {
  const Size size = kCardSizes.at(order.words[0]);
  const pugi::xml_document backs = Read(order.vectors / "backs.xml");
  for (const pugi::xml_node& back : backs.document_element().children("back")) {
    CardPicture(DrawBack(back, size), size).Save(order.folder / (std::string(back.attribute("name").value()) + ".png"));
  }
}

// Command line: spots SIZE sunk|outlined
void MakeSpots(const Order& order) {
  const Size size = kCardSizes.at(order.words[0]);
  const SpotStyle style = order.words[1] == "sunk" ? SpotStyle::Sunk : SpotStyle::Outlined;
  CardPicture(DrawSpot(style, size), size).Save(order.folder / "spot.png");
  CardPicture(DrawDeadGap(), size).Save(order.folder / "none.png");
  for (int rank = 1; rank <= 6; rank++) {
    CardPicture(DrawGap(rank), size).Save(order.folder / ("gap" + std::to_string(rank) + ".png"));
  }
}

// Command line: shadow
void MakeShadow(const Order& order) {
  ShadowPicture(kCardSizes.at("3x")).Save(order.folder / "shadow.png");
}

// Command line: table NAME
void MakeTable(const Order& order) {
  const std::string& name = order.words[0];
  const pugi::xml_document tables = Read(order.vectors / "tables.xml");
  const pugi::xml_node table = tables.document_element().find_child_by_attribute("name", name.c_str());
  if (!table) throw std::runtime_error("tables.xml has no " + name);
  // The game loads this picture when it starts. As a JPEG, such a grainy picture loads four times as fast as a PNG.
  DrawTable(table, 2048).Save(order.folder / (name + ".jpg"));
  // The table is shown at about its own size, so smaller copies would only cost time.
  std::ofstream(order.folder / (name + ".xml")) << "<sprite mipMaps=\"false\"/>\n";
  DrawTable(table, 256).Save(order.folder / (name + "_thumb.png"));
}

// Command line: drawings FILE
void MakeDrawingsOf(const Order& order) {
  MakeDrawings(order.vectors, order.vectors / order.words[0], order.folder);
}

const std::map<std::string, void (*)(const Order&)> kMakers = {{"faces", MakeFaces}, {"backs", MakeBacks},
                                                               {"spots", MakeSpots}, {"shadow", MakeShadow},
                                                               {"table", MakeTable}, {"drawings", MakeDrawingsOf}};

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
