#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

struct Size {
  int width = 0;
  int height = 0;
};

// Pixels with premultiplied alpha, drawn from an SVG document.
class Picture {
 public:
  explicit Picture(Size size) : _size(size), _pixels(size_t(size.width) * size.height) {}

  // The document fills the picture, whatever the shape of either. Drawn finer and averaged, so that shapes that touch
  // leave no seam and a fold that leans has no stairs.
  static Picture Draw(const std::string& svg, Size size);

  Size size() const { return _size; }
  // 0xAARRGGBB
  uint32_t& at(int x, int y) { return _pixels[size_t(y) * _size.width + x]; }
  uint32_t at(int x, int y) const { return _pixels[size_t(y) * _size.width + x]; }

  // As PNG, with an alpha channel where something is transparent, or as JPEG.
  void Save(const std::filesystem::path& file) const;

 private:
  Size _size;
  std::vector<uint32_t> _pixels;
};
