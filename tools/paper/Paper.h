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
  bool onDrawn = false;  // and not on what is still clear
};

// What a scene is drawn on: coloured paper, piece by piece, and the soft shadows between.
class Paper {
 public:
  enum class Ground { Opaque, Clear };

  // "corner" is the scene's point in the upper left, and a unit of the scene is "scale" pixels.
  Paper(int width, int height, Point corner, double scale, Ground ground = Ground::Opaque);
  ~Paper();
  Paper(const Paper&) = delete;
  Paper& operator=(const Paper&) = delete;

  // What is drawn in between is placed by the matrix.
  void Within(const cairo_matrix_t& place, const std::function<void()>& draw);
  void Clipped(const Path& path, const std::function<void()>& draw);

  void Fill(const Path& path, Colour colour, double opacity = 1);
  void Fold(const Path& path, Colour left, Colour right, double foldAt, double opacity = 1);
  // "dash": how long its stitches are, and the gaps between.
  void Line(const Path& path, Colour colour, double width, double opacity = 1, Point dash = {});

  // The shadow of all that "draw" draws, which itself isn't seen. "bounds" are in units of the current place.
  void Cast(const Shadow& shadow, const Box& bounds, const std::function<void()>& draw);

  // Another picture, as wide as said.
  void Put(const Paper& picture, Point corner, double width);

  bool Shows(const Box& bounds) const;
  // What isn't clear, in pixels.
  Box Seen() const;
  int width() const { return _width; }
  int height() const { return _height; }
  // 0xAARRGGBB, multiplied by alpha. What was drawn is in it; call Changed after writing.
  uint32_t* Row(int y);
  void Changed() { cairo_surface_mark_dirty(_surface); }
  // As JPEG where the file is called so, else as PNG. A part is in pixels.
  void Save(const std::filesystem::path& file) const { Save(file, {0, 0, double(_width), double(_height)}); }
  void Save(const std::filesystem::path& file, const Box& part) const;
  // A smaller copy, as JPEG.
  void SaveSmall(const std::filesystem::path& file, int width, int height) const;

 private:
  int _width, _height;
  double _scale;
  cairo_surface_t* _surface;
  cairo_t* _context;
};
