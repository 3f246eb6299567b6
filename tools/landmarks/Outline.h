#pragma once

#include <vector>

#include "Paper.h"

// Knows how far each pixel of a picture is from the picture's visible part; below 0 inside. A rim is cut along a line
// at the same distance everywhere.
class Outline {
 public:
  explicit Outline(Paper& picture);

  int width() const { return _width; }
  int height() const { return _height; }
  double At(int x, int y) const { return _distance[size_t(y) * _width + x]; }
  // How much of a pixel, from 0 to 1, is less than "within" away from the visible part.
  double Cover(int x, int y, double within) const;

  // An outline that is larger by "rim" on all sides. Holes are closed, and so are gaps narrower than twice "gap".
  Outline Grown(double rim, double gap) const;

 private:
  Outline(int width, int height, const std::vector<double>& cover) : _width(width), _height(height) { Measure(cover); }
  void Measure(std::vector<double> cover);

  int _width, _height;
  std::vector<double> _distance;
};
