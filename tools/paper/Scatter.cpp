/*
 * Reads ranges and hands out random places, remembering each one so that later places keep their
 * distance.
 */
#include "Scatter.h"

#include <algorithm>
#include <cmath>
#include <sstream>

std::optional<Range> ReadRange(const char* words) {
  std::istringstream in(words);
  Range range;
  if (!(in >> range.from)) return std::nullopt;
  if (!(in >> range.to)) range.to = range.from;
  return range;
}

std::optional<Point> Scatter::Next(Chance& chance) {
  Point best;
  double farthest = -1;
  for (int attempt = 0; attempt < 24; attempt++) {
    const Point at{_across.Pick(chance), _along.Pick(chance)};
    const Box around{at.x - _room.x * .45, at.y - _room.y * .45, at.x + _room.x * .45, at.y + _room.y * .45};
    if (std::any_of(_kept.begin(), _kept.end(), [&](const Box& box) { return box.Meets(around); })) continue;
    double nearest = 1e6;
    bool crowded = false;
    for (const Point& other : _taken) {
      const Point way{std::abs(other.x - at.x), std::abs(other.y - at.y)};
      nearest = std::min(nearest, std::hypot(way.x, way.y));
      // Only places that are close in both directions are crowded.
      crowded |= way.x < _room.x * .66 && way.y < _room.y * .55;
    }
    if (!crowded && nearest > farthest) {
      farthest = nearest;
      best = at;
    }
  }
  // Still -1 if all 24 attempts hit a kept box or were crowded. For the first thing "nearest"
  // stays 1e6, so any place off the boxes will do.
  if (farthest <= 0) return std::nullopt;
  _taken.push_back(best);
  return best;
}
