#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"

namespace engine {

class Texture;

// The pixels of a drawn text, from the top row on. A coloured text has four bytes a pixel (blue, green, red, alpha), a
// white text only alpha.
struct TextPixels {
  int width = 0;  // a multiple of 4, as Cairo requires
  int height = 0;
  bool hasColors = false;
  std::vector<uint8_t> bytes;

  // Clears the pixels for a text of this size and reuses the memory.
  void Start(int atLeastWide, int high, bool colors);
  int stride() const { return hasColors ? width * 4 : width; }
};

// Puts the texts of all labels into a few large textures, so that a screen's texts are drawn together. A text that
// doesn't fit gets a texture of its own.
class TextAtlas {
 public:
  // The place of a text in a texture. The place becomes free again when the Room is destroyed.
  class Room {
   public:
    Room() = default;
    ~Room() { Free(); }
    Room(Room&& other) noexcept { *this = std::move(other); }
    Room& operator=(Room&& other) noexcept;

    const std::shared_ptr<Texture>& texture() const { return _texture; }
    Rect uvRect() const;  // without the edge; the height is negative, because the rows run from the top
    void Free();

   private:
    friend class TextAtlas;
    std::shared_ptr<Texture> _texture;
    int _page = -1;  // -1 when the text has a texture for itself
    int _x = 0, _y = 0, _width = 0, _height = 0;
  };

  // Width in pixels of the clear edge around each text. Without this edge, neighbouring texts would shine through when
  // a text is drawn between whole pixels.
  static constexpr int kEdge = 1;

  static Room Add(const TextPixels& pixels);
};

}  // namespace engine
