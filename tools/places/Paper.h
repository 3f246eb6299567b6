#pragma once

#include <cairo.h>

#include <filesystem>
#include <functional>

#include "Colours.h"
#include "Path.h"

// How a sheet's shadow falls on what lies behind it, in units of the scene.
struct Shadow {
  double down = 0;
  double blur = 0;
  double strength = 0;
};

// What the scene is drawn on: coloured paper, piece by piece, and the soft shadows between. Scenes are 1000 wide and
// high; a picture shows all of one or a square part.
class Paper {
 public:
  Paper(int pixels, Point corner, double side);
  ~Paper();
  Paper(const Paper&) = delete;
  Paper& operator=(const Paper&) = delete;

  // What is drawn in between is placed by the matrix.
  void Within(const cairo_matrix_t& place, const std::function<void()>& draw);
  void Clipped(const Path& path, const std::function<void()>& draw);

  void Fill(const Path& path, Colour colour, double opacity = 1);
  void Fold(const Path& path, Colour left, Colour right, double foldAt, double opacity = 1);
  void Line(const Path& path, Colour colour, double width, double opacity = 1);

  // The shadow of all that "draw" draws, which itself isn't seen. "bounds" are in units of the current place.
  void Cast(const Shadow& shadow, const Box& bounds, const std::function<void()>& draw);

  bool Shows(const Box& bounds) const;
  // As JPEG, with a small copy beside it.
  void Save(const std::filesystem::path& file) const;

 private:
  int _pixels;
  double _scale;
  cairo_surface_t* _surface;
  cairo_t* _context;
};
