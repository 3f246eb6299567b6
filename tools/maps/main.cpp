// Draws the maps of journeys and holidays. README.md says more.
#include <filesystem>
#include <iostream>
#include <map>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <vector>

#include "Catalogue.h"
#include "Holiday.h"
#include "Land.h"
#include "Looks.h"
#include "Pictures.h"

namespace fs = std::filesystem;

namespace {

using Words = std::vector<std::string>;

// Which things of a list to save: those with the attribute "picture", or all that aren't just parts of others.
enum class Which { Marked, Whole };
void SavePictures(const Catalogue& catalogue, const pugi::xml_document& list, Which which, const fs::path& folder) {
  for (const pugi::xml_node& thing : list.document_element().children("thing")) {
    const std::string name = thing.attribute("name").value();
    if (which == Which::Marked ? !thing.attribute("picture") : bool(thing.attribute("part"))) continue;
    SaveThing(catalogue.stock(), catalogue.colours(), {name, Place({}, 1, 0, false), {}},
              {thing.attribute("shadow").as_string("none"), thing.attribute("finer").as_double(1.5),
               Path(thing.attribute("window").value())},
              folder / (name + ".png"));
  }
}

// The command "pictures THINGS LIST FOLDER" saves a picture of each thing in the list.
void DrawList(const Words& words) {
  SavePictures(Catalogue(words.at(0), {words.at(1)}), ReadXml(words.at(1)), Which::Whole, words.at(2));
}

// The command "holiday THINGS HOLIDAY FOLDER" draws all pictures for the map of a holiday.
void DrawHoliday(const Words& words) {
  const fs::path file = words.at(1), folder = fs::path(words.at(2)) / file.stem(),
                 common = fs::path(words[0]).parent_path();
  const pugi::xml_document holiday = ReadXml(file), backdrops = ReadXml(common / "backdrops.xml");
  const Catalogue catalogue(words[0], {common / "motifs.xml", common / "backdrops.xml", file});
  Holiday(holiday.document_element(), backdrops.document_element(), catalogue).Save(folder);
}

// The command "land THINGS LAND FOLDER" draws the landscape of a journey's map, with one picture for each tile.
void DrawLand(const Words& words) {
  const fs::path file = words.at(1), folder = fs::path(words.at(2)) / file.stem();
  const std::string name = folder.filename();
  const Catalogue catalogue(words.at(0), {file});
  pugi::xml_document document = ReadXml(file);
  pugi::xml_node land = document.document_element();
  Land whole(land, catalogue.stock(), catalogue.colours());
  whole.Save(folder, name);
  SavePictures(catalogue, document, Which::Marked, folder);
  const pugi::xml_node longer = land.child("longer");
  WriteLook({name}, MapColours(catalogue.colours()), folder);
  WriteProps(name, whole.tiles(), longer, folder);
  if (!longer) return;

  // Some maps need more tiles than this landscape has. In a second, longer version, further tiles replace the last
  // tile.
  land.remove_child(land.last_child().previous_sibling("tile"));
  for (const pugi::xml_node& tile : longer.children("tile")) land.insert_copy_before(tile, longer);
  Land(land, catalogue.stock(), catalogue.colours())
      .Save(folder, name, {std::to_string(whole.tiles() - 1) + "Middle", "End"});
}

// The command "show THINGS LAND PICTURE [SCALE]" draws a whole landscape into a single picture.
void ShowLand(const Words& words) {
  const Catalogue catalogue(words.at(0), {words.at(1)});
  const pugi::xml_document land = ReadXml(words.at(1));
  Land(land.document_element(), catalogue.stock(), catalogue.colours())
      .Show(words.at(2), words.size() > 3 ? std::stod(words[3]) : .5);
}

const std::map<std::string, void (*)(const Words&)> kOrders = {
    {"holiday", DrawHoliday}, {"pictures", DrawList}, {"land", DrawLand}, {"show", ShowLand}};

}  // namespace

int main(int count, char** arguments) {
  const Words words(arguments + std::min(count, 2), arguments + count);
  const auto order = kOrders.find(count > 1 ? arguments[1] : "");
  if (order == kOrders.end() || words.size() < 3) {
    std::cerr << "maps pictures THINGS LIST FOLDER\nmaps holiday THINGS HOLIDAY FOLDER\nmaps land THINGS LAND "
                 "FOLDER\nmaps show THINGS LAND PICTURE [SCALE]\n";
    return 2;
  }
  try {
    order->second(words);
  } catch (const std::exception& error) {
    std::cerr << "maps: " << words[1] << ": " << error.what() << "\n";
    return 1;
  }
}
