#pragma once

#include <filesystem>
#include <pugixml.hpp>

#include "Emblem.h"
#include "Stock.h"

// Somewhere that players travel to: a landmark of folded paper, and all that is made of it.
class Landmark {
 public:
  // "things" is what all places have in common, "file" the place's own.
  Landmark(const pugi::xml_node& things, const pugi::xml_node& file);

  // On the folded map of a journey, for the hub.
  void SaveMap(const std::filesystem::path& file) const;
  // On badges.
  const Emblem& emblem() const { return _emblem; }
  // On the marker, which is so small that some landmarks have a simpler drawing for it.
  const Emblem& sign() const { return _sign; }
  void SaveSticker(const std::filesystem::path& file) const;
  void SaveStamp(const std::filesystem::path& file) const;
  void SaveCharm(const std::filesystem::path& file) const;

 private:
  Stock _stock;
  Colours _colours;
  Colours::Own _own;
  Emblem _emblem;
  Emblem _sign;
  const Box& _box;    // all that is seen of it
  double _stampSize;  // wide things may reach over a stamp's edge
};
