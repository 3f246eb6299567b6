// Draws what the maps of journeys and holidays show. README.md says more.
#include <filesystem>
#include <iostream>
#include <map>
#include <optional>
#include <pugixml.hpp>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "Cloth.h"
#include "Land.h"
#include "Looks.h"
#include "Pictures.h"

namespace fs = std::filesystem;

namespace {

using Words = std::vector<std::string>;

pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

// All that a list can show: what every map has, its own things, and those of the places of the jigsaw.
class Catalogue {
 public:
  Catalogue(const fs::path& things, const fs::path& list) {
    const pugi::xml_document own = Read(list);
    const fs::path places = things.parent_path() / "../places";
    // What more files name is taken from the last one.
    std::set<fs::path> scenes;
    for (const fs::directory_entry& scene : fs::directory_iterator(places / "scenes")) scenes.insert(scene.path());
    for (const fs::path& scene : scenes) Add(Read(scene));
    Add(Read(places / "things.xml"));
    Add(Read(things));
    Add(own);
    stock.Add(_all.document_element());
    colours.emplace(
        Colours({_all.document_element()}, {own.document_element().attribute("season").as_string("summer"), "day"}));
  }

  Stock stock;
  std::optional<Colours> colours;

 private:
  void Add(const pugi::xml_document& file) {
    pugi::xml_node all = _all.document_element() ? _all.document_element() : _all.append_child("things");
    for (const char* kind : {"colours", "thing"}) {
      for (const pugi::xml_node& node : file.document_element().children(kind)) all.append_copy(node);
    }
  }

  pugi::xml_document _all;
};

// Those things of a list that are pictures of their own, or all that aren't mere parts of others.
enum class Which { Marked, Whole };
void SavePictures(const Catalogue& catalogue, const pugi::xml_document& list, Which which, const fs::path& folder) {
  for (const pugi::xml_node& thing : list.document_element().children("thing")) {
    const std::string name = thing.attribute("name").value();
    if (which == Which::Marked ? !thing.attribute("picture") : bool(thing.attribute("part"))) continue;
    SaveThing(catalogue.stock, *catalogue.colours, {name, Place({}, 1, 0, false), {}},
              {thing.attribute("shadow").as_string("none"), thing.attribute("finer").as_double(1.5),
               Path(thing.attribute("window").value())},
              folder / (name + ".png"));
  }
}

// pictures THINGS LIST FOLDER: each thing of a list is a picture
void DrawList(const Words& words) {
  SavePictures(Catalogue(words.at(0), words.at(1)), Read(words.at(1)), Which::Whole, words.at(2));
}

// holiday THINGS HOLIDAY FOLDER: its pictures and its cloth
void DrawHoliday(const Words& words) {
  const fs::path file = words.at(1), folder = fs::path(words.at(2)) / file.stem();
  const Catalogue catalogue(words.at(0), file);
  const pugi::xml_document holiday = Read(file);
  SavePictures(catalogue, holiday, Which::Whole, folder);
  SaveCloth(holiday.document_element().child("cloth"), catalogue.stock, *catalogue.colours, folder);
  WriteLook({folder.filename(), true, 5, 5}, *catalogue.colours, folder);
}

// land THINGS LAND FOLDER
void DrawLand(const Words& words) {
  const fs::path file = words.at(1), folder = fs::path(words.at(2)) / file.stem();
  const std::string name = folder.filename();
  const Catalogue catalogue(words.at(0), file);
  pugi::xml_document document = Read(file);
  pugi::xml_node land = document.document_element();
  Land whole(land, catalogue.stock, *catalogue.colours);
  whole.Save(folder, name);
  SavePictures(catalogue, document, Which::Marked, folder);
  const pugi::xml_node longer = land.child("longer");
  WriteLook({name}, *catalogue.colours, folder);
  WriteProps(name, whole.tiles(), longer, folder);
  if (!longer) return;

  // For maps with more levels: it goes on in place of its last tile, and ends after that.
  land.remove_child(land.last_child().previous_sibling("tile"));
  for (const pugi::xml_node& tile : longer.children("tile")) land.insert_copy_before(tile, longer);
  Land(land, catalogue.stock, *catalogue.colours)
      .Save(folder, name, {std::to_string(whole.tiles() - 1) + "Middle", "End"});
}

// show THINGS LAND PICTURE [SCALE]
void ShowLand(const Words& words) {
  const Catalogue catalogue(words.at(0), words.at(1));
  const pugi::xml_document land = Read(words.at(1));
  Land(land.document_element(), catalogue.stock, *catalogue.colours)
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
