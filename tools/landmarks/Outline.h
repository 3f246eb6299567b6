#pragma once

#include <vector>

#include "Paper.h"

// How far each pixel lies outside what is seen of a picture: what rims and plates are cut by. Within it is below zero.
class Outline {
 public:
  explicit Outline(Paper& picture);

  int width() const { return _width; }
  int height() const { return _height; }
  double At(int x, int y) const { return _distance[size_t(y) * _width + x]; }
  // How much of a pixel lies less than so far outside.
  double Cover(int x, int y, double within) const;

  // Larger by "rim" all round, but gaps narrower than twice "gap" are closed, and so are holes.
  Outline Grown(double rim, double gap) const;

 private:
  Outline(int width, int height, const std::vector<double>& cover) : _width(width), _height(height) { Measure(cover); }
  void Measure(std::vector<double> cover);

  int _width, _height;
  std::vector<double> _distance;
};
