// Draws a place that players travel to, and the souvenirs that they bring home. README.md says more.
#include <filesystem>
#include <iostream>
#include <stdexcept>

#include "Landmark.h"

namespace fs = std::filesystem;

namespace {

// Throws instead of returning an empty document, so that main() stops before it draws anything
// from a file that can't be read.
pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "landmarks THINGS PLACE FOLDER\n";
    return 2;
  }
  try {
    // Pugixml's nodes only point into their document. Both documents are therefore kept in
    // variables that outlive "place", which is built from their nodes.
    const pugi::xml_document things = Read(arguments[1]), file = Read(arguments[2]);
    const Landmark place(things.document_element(), file.document_element());
    // Names each picture after the place's file: "bay.xml" and "map" give "bay_map.png" in the
    // folder.
    auto picture = [&](const char* kind) {
      return fs::path(arguments[3]) / (fs::path(arguments[2]).stem().string() + "_" + kind + ".png");
    };
    place.SaveMap(picture("map"));
    place.emblem().SaveBadge(picture("badge"), Emblem::BadgeLook::Coloured);
    place.emblem().SaveBadge(picture("bronzebadge"), Emblem::BadgeLook::Bronze);
    place.emblem().SaveBadge(picture("silverbadge"), Emblem::BadgeLook::Silver);
    place.emblem().SaveBadge(picture("lockedbadge"), Emblem::BadgeLook::Locked);
    place.sign().SaveMarker(picture("marker"));
    place.SaveSticker(picture("sticker"));
    place.SaveStamp(picture("stamp"));
    place.SaveCharm(picture("charm"));
  } catch (const std::exception& error) {
    // The first error ends the run, and pictures saved before it stay in the folder.
    std::cerr << "landmarks: " << arguments[2] << ": " << error.what() << "\n";
    return 1;
  }
}
