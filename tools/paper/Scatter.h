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

// "5" or "5 9"; none when there are no words.
std::optional<Range> ReadRange(const char* words);

// Strews things over an area, evenly and yet by chance: each takes the best of some places, far from the others.
class Scatter {
 public:
  // "room" is what a thing needs. None lies on what is kept free.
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
