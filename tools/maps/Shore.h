#pragma once

#include <cstdint>
#include <vector>

#include "Path.h"

// Works out the outlines of the paper sheets from which the ground of a map is made. Sheets that end farther from the
// shore are rounder and less regular. Land and water are added one after the other, and later ones cover earlier ones.
class Shore {
 public:
  explicit Shore(const Box& area);

  // Adds land or water inside a smooth closed outline through these points.
  void Raise(const std::vector<Point>& land);
  void Flood(const std::vector<Point>& water);
  // Adds a river through these points.
  void Cut(const std::vector<Point>& way, double width);

  // The distance from the land, below 0 on land.
  double AwayFromLand(Point point) const;

  // A sheet of paper in the shape of the land, but larger by "out" on all sides. If "out" is below 0, the sheet is
  // smaller than the land.
  struct Sheet {
    double out = 0;
    double softness = 8;  // how much corners are rounded
    double unrest = 0;    // how far the edge strays from a regular line
    uint64_t seed = 1;
    double swell = 230;   // the length of the edge's waves
    double inland = 1e3;  // an edge deeper inland than this doesn't follow the shore any more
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
  Field _away;  // distances from the land, below 0 on land
};
