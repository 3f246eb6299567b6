// Draws the pictures of the garden event. README.md explains how.
#include <filesystem>
#include <iostream>
#include <stdexcept>
#include <string>

#include "Pictures.h"
#include "Rings.h"

namespace fs = std::filesystem;

namespace {

// Save() hands this to SaveThing() for each picture, so it applies to pieces and flowers alike.
constexpr double kCell = 142;  // the width of a garden's cell, the same as that of a card

// A failed load shows only in pugixml's result, so it becomes an exception that names the file.
// main() prints it and ends with 1.
pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

void Save(const Stock& stock, const Colours& colours, const pugi::xml_node& thing, const fs::path& file) {
  SaveThing(stock, colours, {thing.attribute("name").value(), Place({}, 1, 0, false), {}},
            {thing.attribute("shadow").as_string("none"), thing.attribute("finer").as_double(1.5),
             Path(thing.attribute("window").value()), kCell, thing.attribute("whole").as_bool()},
            file);
}

// Draws a picture of each <thing> that has the attribute "picture".
void DrawPieces(const pugi::xml_node& things, const fs::path& folder) {
  Stock stock;
  stock.Add(things);
  const Colours colours({things}, {});
  for (const pugi::xml_node& thing : things.children("thing")) {
    if (thing.attribute("picture"))
      Save(stock, colours, thing, folder / (thing.attribute("picture").value() + std::string(".png")));
  }
}

// Draws each <thing> that has the attribute "flower" once for every flower.
void DrawFlowers(const pugi::xml_node& things, const pugi::xml_node& flowers, const fs::path& folder) {
  for (const pugi::xml_node& flower : flowers.children("flower")) {
    // Each flower gets its own Stock and Colours, because every document from WriteOutFlower()
    // calls its drawing "flower". In a shared Stock, these names would clash.
    const pugi::xml_document own = WriteOutFlower(flower);
    Stock stock;
    stock.Add(things);
    stock.Add(own.document_element());
    const Colours colours({things, own.document_element()}, {});
    for (const pugi::xml_node& thing : things.children("thing")) {
      if (!thing.attribute("flower")) continue;
      // For the flower "peony" and a thing with flower="bed", the picture is "peony_bed.png".
      const std::string name = flower.attribute("name").value() + std::string("_") + thing.attribute("flower").value();
      Save(stock, colours, thing, folder / (name + ".png"));
    }
  }
}

}  // namespace

int main(int count, char** arguments) {
  // With fewer than three arguments the order stays empty, which fails the test below and prints
  // the usage.
  const std::string order = count > 3 ? arguments[1] : "";
  if (!(order == "pieces" && count == 4) && !(order == "flowers" && count == 5)) {
    std::cerr << "garden pieces THINGS FOLDER\ngarden flowers THINGS FOLDER FLOWERS\n";
    return 2;
  }
  try {
    pugi::xml_document things = Read(arguments[2]);
    // This must come before either kind of drawing, since a Stock can draw single petals but no
    // rings. It changes the loaded document in place.
    WriteOutRings(things.document_element());
    if (order == "pieces") DrawPieces(things.document_element(), arguments[3]);
    // The flowers' document is a temporary object. It lives until DrawFlowers() returns, so its
    // nodes stay valid during the call.
    if (order == "flowers") DrawFlowers(things.document_element(), Read(arguments[4]).document_element(), arguments[3]);
  } catch (const std::exception& error) {
    std::cerr << "garden: " << error.what() << "\n";
    return 1;
  }
}
