#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"

namespace engine {

class Texture;

// What was drawn of a text, rows from the top: four bytes a pixel (blue, green, red, alpha) or, for white text, only
// alpha.
struct TextPixels {
  int width = 0;  // a multiple of 4
  int height = 0;
  bool hasColors = false;
  std::vector<uint8_t> bytes;

  // Clear pixels, at least so many; the memory is kept.
  void Start(int atLeastWide, int high, bool colors);
  int stride() const { return hasColors ? width * 4 : width; }
};

// Shares a few large textures among all labels, so that a screen's texts are drawn together. What doesn't fit gets a
// texture of its own.
class TextAtlas {
 public:
  // Room in a texture. Giving it up makes it free again.
  class Room {
   public:
    Room() = default;
    ~Room() { Free(); }
    Room(Room&& other) noexcept { *this = std::move(other); }
    Room& operator=(Room&& other) noexcept;

    const std::shared_ptr<Texture>& texture() const { return _texture; }
    Rect uvRect() const;  // without its edge; its rows run from the top, so that the height is negative
    void Free();

   private:
    friend class TextAtlas;
    std::shared_ptr<Texture> _texture;
    int _page = -1;  // -1 has the texture for itself
    int _x = 0, _y = 0, _width = 0, _height = 0;
  };

  // Pixels on each side that don't show. Beyond them lies what is left of other texts, which would shine through where
  // a text is drawn between whole pixels.
  static constexpr int kEdge = 1;

  static Room Add(const TextPixels& pixels);
};

}  // namespace engine
