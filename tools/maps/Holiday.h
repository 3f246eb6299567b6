#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "Catalogue.h"
#include "Emblem.h"

// A holiday: a motif, five pictures and two colours. All that its map shows follows from them, and so does the rosette
// that stands for it elsewhere.
class Holiday {
 public:
  Holiday(const pugi::xml_node& holiday, const pugi::xml_node& backdrops, const Catalogue& catalogue);

  void Save(const std::filesystem::path& folder) const;

 private:
  void SaveRosette(const std::filesystem::path& file) const;
  void SaveCard(const pugi::xml_node& card, const std::filesystem::path& file) const;
  // The motif and what the cards show, strewn over the cloth.
  std::vector<Item> Print() const;

  pugi::xml_node _holiday, _backdrops;
  const Catalogue& _catalogue;
  std::string _cloth;
  Emblem _motif;
};
