#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <vector>

#include "Colours.h"
#include "Stock.h"

pugi::xml_document ReadXml(const std::filesystem::path& file);

// All drawings and colours for maps. They come from the jigsaw's pictures, from `things` and from `files`; the last
// file sets the season.
class Catalogue {
 public:
  Catalogue(const std::filesystem::path& things, const std::vector<std::filesystem::path>& files);

  const Stock& stock() const { return _stock; }
  const Colours& colours() const { return _colours; }
  // The colours for another season or hour.
  Colours ColoursAt(Moment moment) const { return Colours({_all.document_element()}, std::move(moment)); }

 private:
  void Add(const pugi::xml_document& file);

  pugi::xml_document _all;  // _stock refers to these nodes
  Stock _stock;
  Colours _colours;
};
