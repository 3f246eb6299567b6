#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Geometry.h"

namespace engine {
class RenderTarget;
class Texture;
}  // namespace engine

namespace ZOR {

// Draws a single puzzle piece into a picture, with lit edges and a shadow.
class ZORPuzzlePainter {
 public:
  struct Piece {
    std::shared_ptr<engine::Texture> image;
    engine::Rect imageRect;  // the part that the piece shows, tabs included
    int32_t outline = 0;
    float opacity = 1.0f;
    float shadowOffset = 0.0f;  // downwards, in pixels
  };
  // The place is in pixels from the lower left corner. Draws nothing if the image or a material is missing.
  static void DrawPiece(engine::RenderTarget& target, const engine::Rect& place, const Piece& piece);
};

}  // namespace ZOR
