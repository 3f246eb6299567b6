#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "Catalogue.h"
#include "Emblem.h"

// A holiday is described by a motif, five pictures and two colours. From these, this class draws the holiday's map,
// badges and rosette.
class Holiday {
 public:
  Holiday(const pugi::xml_node& holiday, const pugi::xml_node& backdrops, const Catalogue& catalogue);

  void Save(const std::filesystem::path& folder) const;

 private:
  void SaveRosette(const std::filesystem::path& file) const;
  void SaveCard(const pugi::xml_node& card, const std::filesystem::path& file) const;
  // Returns what is printed on the map's background: the holiday's pictures, and its motif several times.
  std::vector<Item> Print() const;

  pugi::xml_node _holiday, _backdrops;
  const Catalogue& _catalogue;
  std::string _cloth;
  Emblem _motif;
};
