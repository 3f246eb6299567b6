#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "Paper.h"
#include "Stock.h"

// The thing that stands for an event: in the badges that it brings, and on the marker of its map.
class Emblem {
 public:
  // Both stay with whoever makes it, and outlast it.
  Emblem(const Stock& stock, const Colours& colours, Colours::Own own, std::string thing);

  // Bronze and silver are reliefs, which need the seat of a star of that metal as their ground. Before a badge is won,
  // what is below shows through.
  enum class BadgeLook { Coloured, Bronze, Silver, Locked };
  void SaveBadge(const std::filesystem::path& file, BadgeLook look) const;
  // The pin that shows how far the player has come.
  void SaveMarker(const std::filesystem::path& file) const;

  // The thing alone, on clear paper. "corner" is in its own units.
  struct Cut {
    std::unique_ptr<Paper> paper;
    Point corner;
    double width = 0;
  };
  // "scale": pixels of a unit. "room": clear pixels round it.
  Cut CutOut(double scale, double room = 2) const;
  // It stands with its foot's middle at "foot". "scale" is that of the paper.
  void Stand(Paper& paper, const Cut& cut, Point foot, double size, const std::vector<Shadow>& shadows) const;
  // Where that foot is when the middle of the circle round it is at a point.
  Point FootBelow(Point middle, double size) const;
  // Another thing, in the same colours.
  void Draw(Paper& paper, const std::string& name, Point at = {}, double size = 1) const;
  Colour Get(const std::string& colour, bool inShade = false) const;

  const Box& box() const { return _box; }  // all that is seen of it
  double radius() const { return _radius; }

 private:
  void FindExtent();

  const Stock& _stock;
  const Colours& _colours;
  Colours::Own _own;
  std::string _thing;
  Box _box;
  Point _middle;
  double _radius = 0;
};
