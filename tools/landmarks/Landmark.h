#pragma once

#include <filesystem>
#include <memory>
#include <pugixml.hpp>
#include <string>

#include "Stock.h"

// Somewhere that players travel to: a landmark of folded paper, and all that is made of it.
class Landmark {
 public:
  // "things" is what all places have in common, "file" the place's own.
  Landmark(const pugi::xml_node& things, const pugi::xml_node& file);

  // On the folded map of a journey, for the hub.
  void SaveMap(const std::filesystem::path& file) const;
  // In the middle of a journey's badge. One of metal is to be tinted; before it is won, the ground shows through.
  enum class BadgeLook { Coloured, Metal, Locked };
  void SaveBadge(const std::filesystem::path& file, BadgeLook look) const;
  // On the pin that shows how far the player has come.
  void SaveMarker(const std::filesystem::path& file) const;
  void SaveSticker(const std::filesystem::path& file) const;
  void SaveStamp(const std::filesystem::path& file) const;
  void SaveCharm(const std::filesystem::path& file) const;

 private:
  // The landmark alone, on clear paper. "corner" is in its own units.
  struct Cut {
    std::unique_ptr<Paper> paper;
    Point corner;
    double width = 0;
  };
  // "scale": pixels of a unit. "room": clear pixels round it.
  Cut CutOut(double scale, double room = 2) const;
  // The landmark, standing with its foot's middle at "foot". "scale" is that of the paper.
  void Stand(Paper& paper, const Cut& cut, Point foot, double size, const std::vector<Shadow>& shadows) const;
  void DrawThing(Paper& paper, const std::string& name, Point at = {}, double size = 1) const;

  Colour Get(const std::string& colour, bool inShade = false) const;
  void FindExtent();

  Stock _stock;
  Colours _colours;
  Colours::Own _own;
  Box _box;       // all that is seen of the landmark
  Point _middle;  // of the smallest circle round it
  double _radius = 0;
  double _stampSize = 1;  // wide things may reach over a stamp's edge
};
