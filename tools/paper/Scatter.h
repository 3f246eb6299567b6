#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Chance.h"
#include "Path.h"

struct Range {
  double from = 0, to = 0;
  double Pick(Chance& chance) const { return chance.Between(from, to); }
};

// Reads "5" or "5 9". Returns nothing for an empty text.
std::optional<Range> ReadRange(const char* words);

// Scatters things over an area by chance, but evenly: of several random places, each thing takes the one farthest from
// the others.
class Scatter {
 public:
  // "room" is the size of each scattered thing. No thing lies on the boxes in "kept".
  Scatter(Range across, Range along, Point room, std::vector<Box> kept)
      : _across(across), _along(along), _room(room), _kept(std::move(kept)) {}

  // The next place, if there is room for one more.
  std::optional<Point> Next(Chance& chance);

 private:
  Range _across, _along;
  Point _room;
  std::vector<Box> _kept;
  std::vector<Point> _taken;
};
