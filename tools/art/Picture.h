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

  // Stretches the document to the picture's size. Drawing finer and averaging the pixels avoids seams between shapes
  // and stairs on slanted edges.
  static Picture Draw(const std::string& svg, Size size);

  Size size() const { return _size; }
  // Pixels are 0xAARRGGBB.
  uint32_t& at(int x, int y) { return _pixels[size_t(y) * _size.width + x]; }
  uint32_t at(int x, int y) const { return _pixels[size_t(y) * _size.width + x]; }

  // Saves a JPEG if the file's name says so, otherwise a PNG.
  void Save(const std::filesystem::path& file) const;

 private:
  Size _size;
  std::vector<uint32_t> _pixels;
};
