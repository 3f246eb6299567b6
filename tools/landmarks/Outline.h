#pragma once

#include <vector>

#include "Paper.h"

// Knows how far each pixel is from the visible part of a picture; the distance is negative inside that part. With it, a
// sticker gets a rim that is equally wide everywhere.
class Outline {
 public:
  explicit Outline(Paper& picture);

  int width() const { return _width; }
  int height() const { return _height; }
  double At(int x, int y) const { return _distance[size_t(y) * _width + x]; }
  // The share of a pixel, from 0 to 1, whose distance from the visible part is less than "within".
  double Cover(int x, int y, double within) const;

  // An outline that is larger by "rim" on all sides. Holes are closed, and so are gaps narrower than twice "gap".
  Outline Grown(double rim, double gap) const;

 private:
  Outline(int width, int height, const std::vector<double>& cover) : _width(width), _height(height) { Measure(cover); }
  void Measure(std::vector<double> cover);

  int _width, _height;
  std::vector<double> _distance;
};
