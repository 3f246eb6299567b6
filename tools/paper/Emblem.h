#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "Paper.h"
#include "Stock.h"

// Draws the thing that stands for an event, such as a castle, on the event's badges and on the marker of the event's
// map.
class Emblem {
 public:
  // The emblem refers to "stock" and "colours", which must exist longer than the emblem.
  Emblem(const Stock& stock, const Colours& colours, Colours::Own own, std::string thing);

  // Bronze and silver badges are reliefs. They have no ground of their own, and lie on a star of the same metal. Locked
  // badges are transparent.
  enum class BadgeLook { Coloured, Bronze, Silver, Locked };
  void SaveBadge(const std::filesystem::path& file, BadgeLook look) const;
  // The pin that marks the player's place on the map.
  void SaveMarker(const std::filesystem::path& file) const;

  // A picture of the thing alone, on clear paper. "corner" and "width" are in the thing's units.
  struct Cut {
    std::unique_ptr<Paper> paper;
    Point corner;
    double width = 0;
  };
  // "scale" is the number of pixels for each unit, "room" the number of clear pixels around the thing.
  Cut CutOut(double scale, double room = 2) const;
  // Draws the thing with the middle of its foot at "foot".
  void Stand(Paper& paper, const Cut& cut, Point foot, double size, const std::vector<Shadow>& shadows) const;
  // Returns the place of the thing's foot when the circle around the thing has its centre at `middle`.
  Point FootBelow(Point middle, double size) const;
  // Draws another thing in the emblem's colours.
  void Draw(Paper& paper, const std::string& name, Point at = {}, double size = 1) const;
  Colour Get(const std::string& colour, bool inShade = false) const;

  const Box& box() const { return _box; }  // the smallest box around the drawn thing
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
