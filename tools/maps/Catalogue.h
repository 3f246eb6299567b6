#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <vector>

#include "Colours.h"
#include "Stock.h"

pugi::xml_document ReadXml(const std::filesystem::path& file);

// All that a map can show: the things of the jigsaw's places, what every map has, and those of some files. The last
// file says in which season they are.
class Catalogue {
 public:
  Catalogue(const std::filesystem::path& things, const std::vector<std::filesystem::path>& files);

  const Stock& stock() const { return _stock; }
  const Colours& colours() const { return _colours; }
  // Those of another season or hour.
  Colours ColoursAt(Moment moment) const { return Colours({_all.document_element()}, std::move(moment)); }

 private:
  void Add(const pugi::xml_document& file);

  pugi::xml_document _all;  // the stock refers to it
  Stock _stock;
  Colours _colours;
};
