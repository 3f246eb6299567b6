#pragma once

#include <cairo.h>

#include <filesystem>
#include <functional>

#include "Colours.h"
#include "Path.h"

// The shadow that a sheet of paper throws on what lies behind it. Lengths are in units of the scene.
struct Shadow {
  double down = 0;
  double blur = 0;
  double strength = 0;
  bool onDrawn = false;  // falls only on drawn parts, not on clear ones
};

// A picture on which scenes are drawn, with shapes of coloured paper and soft shadows.
class Paper {
 public:
  enum class Ground { Opaque, Clear };

  // "corner" is the scene's point in the picture's upper left corner. "scale" is the number of pixels for each unit of
  // the scene.
  Paper(int width, int height, Point corner, double scale, Ground ground = Ground::Opaque);
  ~Paper();
  Paper(const Paper&) = delete;
  Paper& operator=(const Paper&) = delete;

  // Within applies a matrix to everything that "draw" draws. Clipped shows only the part inside a path.
  void Within(const cairo_matrix_t& place, const std::function<void()>& draw);
  void Clipped(const Path& path, const std::function<void()>& draw);

  void Fill(const Path& path, Colour colour, double opacity = 1);
  void Fold(const Path& path, Colour left, Colour right, double foldAt, double opacity = 1);
  // With "dash", the line looks stitched. "dash" has the length of a stitch and the length of the gap after it.
  void Line(const Path& path, Colour colour, double width, double opacity = 1, Point dash = {});

  // Draws only the shadow of what "draw" draws. "bounds" is the area that "draw" fills, in the same units.
  void Cast(const Shadow& shadow, const Box& bounds, const std::function<void()>& draw);

  // Draws another picture, scaled to "width", with its upper left corner at "corner".
  void Put(const Paper& picture, Point corner, double width);

  bool Shows(const Box& bounds) const;
  // The bounds of everything that isn't clear, in pixels.
  Box Seen() const;
  int width() const { return _width; }
  int height() const { return _height; }
  // The pixels of a row as 0xAARRGGBB, with premultiplied alpha. Call Changed after writing to them.
  uint32_t* Row(int y);
  void Changed() { cairo_surface_mark_dirty(_surface); }
  // Saves a JPEG if the file's name says so, otherwise a PNG. "part" is in pixels.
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
