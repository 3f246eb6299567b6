/*
 * Gathers the drawings and colours of many files in one document, from which the stock is filled.
 * Shared scenes come first, then shared things, then the caller's files, and this order decides
 * which drawing counts. The last of these files also sets the season, so the list must not be
 * empty.
 */
#include "Catalogue.h"

#include <set>
#include <stdexcept>

namespace fs = std::filesystem;

pugi::xml_document ReadXml(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  return document;
}

Catalogue::Catalogue(const fs::path& things, const std::vector<fs::path>& files) : _colours({}, {}) {
  _all.append_child("things");
  const fs::path places = things.parent_path() / "../places";
  // If several files have a drawing with the same name, the last file counts.
  std::set<fs::path> scenes;
  // A directory is listed in no fixed order; the set sorts the paths, so that the same scene wins
  // each time.
  for (const fs::directory_entry& scene : fs::directory_iterator(places / "scenes")) scenes.insert(scene.path());
  for (const fs::path& scene : scenes) Add(ReadXml(scene));
  Add(ReadXml(places / "things.xml"));
  Add(ReadXml(things));
  for (const fs::path& file : files) Add(ReadXml(file));
  _stock.Add(_all.document_element());
  const pugi::xml_document last = ReadXml(files.back());
  _colours = ColoursAt({last.document_element().attribute("season").as_string("summer"), "day"});
}

void Catalogue::Add(const pugi::xml_document& file) {
  for (const char* kind : {"colours", "thing"}) {
    // Copies the nodes, since the documents passed in are temporary and end with the call.
    for (const pugi::xml_node& node : file.document_element().children(kind)) _all.document_element().append_copy(node);
  }
}
