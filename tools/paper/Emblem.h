#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "Paper.h"
#include "Stock.h"

// Draws an event's emblem, such as a castle, on the event's badges and on the marker of the event's map.
class Emblem {
 public:
  // The emblem refers to "stock" and "colours", which must exist longer than the emblem.
  Emblem(const Stock& stock, const Colours& colours, Colours::Own own, std::string thing);

  // The game shows bronze and silver badges on a star of the same metal, so these have no disc of their own. Locked
  // badges are transparent.
  enum class BadgeLook { Coloured, Bronze, Silver, Locked };
  void SaveBadge(const std::filesystem::path& file, BadgeLook look) const;
  // The pin that marks the player's place on the map.
  void SaveMarker(const std::filesystem::path& file) const;

  // Transparent paper with only the emblem on it. "corner" and "width" say where the paper lies, in the units of the
  // emblem's drawing.
  struct Cut {
    std::unique_ptr<Paper> paper;
    Point corner;
    double width = 0;
  };
  // "scale" is the number of pixels for each unit, "room" the number of transparent pixels around the emblem.
  Cut CutOut(double scale, double room = 2) const;
  // Draws the emblem with its shadows. The middle of the emblem's lower edge comes to "foot".
  void Stand(Paper& paper, const Cut& cut, Point foot, double size, const std::vector<Shadow>& shadows) const;
  // Returns the "foot" for Stand with which the circle around the emblem has its centre at "middle".
  Point FootBelow(Point middle, double size) const;
  // Draws the thing with this name from the stock, in the emblem's colours.
  void Draw(Paper& paper, const std::string& name, Point at = {}, double size = 1) const;
  Colour Get(const std::string& colour, bool inShade = false) const;

  const Box& box() const { return _box; }  // the smallest box around the emblem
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
