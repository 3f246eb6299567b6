#pragma once

#include <cstdint>
#include <vector>

#include "Path.h"

// Sheets of paper that follow a shore, rounder and looser the farther from it they end. The shore is what land and
// water leave between them, in the order in which they are given.
class Shore {
 public:
  explicit Shore(const Box& area);

  // Closed outlines, drawn through their points.
  void Raise(const std::vector<Point>& land);
  void Flood(const std::vector<Point>& water);
  // A river that leads through these points.
  void Cut(const std::vector<Point>& way, double width);

  // Below 0 on land.
  double AwayFromLand(Point point) const;

  // All land and so much of the water round it; less than all where "out" is below 0.
  struct Sheet {
    double out = 0;
    double softness = 8;  // corners become round
    double unrest = 0;    // it strays from its distance
    uint64_t seed = 1;
    double swell = 230;   // how far it is from one stray to the next
    double inland = 1e3;  // farther from the shore than this, nothing but its unrest counts
  };
  Path Cover(const Sheet& sheet) const;

 private:
  using Field = std::vector<float>;

  Field Distances(const std::vector<Point>& line) const;
  Field Inside(const std::vector<Point>& outline) const;
  Field Soft(double softness, double inland) const;
  Path Trace(const Field& field, size_t shortest) const;
  Point PlaceOf(int column, int row) const;

  Point _corner;
  int _columns, _rows;
  Field _away;  // from the land: below 0 on it
};
