#pragma once

#include <filesystem>
#include <pugixml.hpp>

#include "Emblem.h"
#include "Stock.h"

// A place to which players travel: its landmark of folded paper, and the souvenirs with this landmark.
class Landmark {
 public:
  // "things" has the drawings that all places share, "file" those of this place.
  Landmark(const pugi::xml_node& things, const pugi::xml_node& file);

  // Draws the landmark on a folded map, for the list of events.
  void SaveMap(const std::filesystem::path& file) const;
  // The landmark as it shows on badges.
  const Emblem& emblem() const { return _emblem; }
  // The landmark as it shows on the map's marker. Some landmarks have a simpler drawing for this small size.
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
  const Box& _box;    // the bounds of the visible landmark
  double _stampSize;  // enlarges wide landmarks, which may reach beyond the stamp's picture
};
