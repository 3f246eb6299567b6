#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace engine {

class Texture;

// A rectangle of a texture, and how to place and stretch it. Every picture file is also a sprite
// (Assets::Load<Sprite>("ui/button")). A file `ui/button.xml` beside it may set more:
//
//   <sprite borders="24 24 24 24" pixelsPerUnit="2" pivot="0.5 0" wrap="Repeat" filter="Trilinear" mipMaps="false"/>
//
// Pictures have mip-maps unless the file says no, since most screens are smaller than the largest for which art is
// made.
class Sprite final : public Asset {
 public:
  struct Options {
    glm::vec2 pivot{0.5f};       // in fractions of the rectangle
    float pixelsPerUnit = 1.0f;  // how many pixels make a unit of the world or canvas
    glm::vec4 borders{0.0f};     // left, bottom, right, top, in pixels; Sliced and Tiled don't stretch these borders
  };
  // `rect` is in pixels, from the lower left.
  static std::shared_ptr<Sprite> Create(std::shared_ptr<Texture> texture, const Rect& rect, const Options& options);
  static std::shared_ptr<Sprite> Create(std::shared_ptr<Texture> texture, const Rect& rect) {
    return Create(std::move(texture), rect, Options{});
  }
  // Makes a sprite of the whole texture.
  static std::shared_ptr<Sprite> Create(std::shared_ptr<Texture> texture);

  const std::shared_ptr<Texture>& texture() const { return _texture; }
  Rect rect() const;
  // The rectangle as fractions of the texture.
  Rect uvRect() const;
  glm::vec2 pivot() const { return _options.pivot; }
  float pixelsPerUnit() const { return _options.pixelsPerUnit; }
  glm::vec4 borders() const { return _options.borders; }
  bool hasBorders() const { return _options.borders != glm::vec4(0.0f); }
  // In units.
  glm::vec2 size() const { return rect().size() / _options.pixelsPerUnit; }

 private:
  std::shared_ptr<Texture> _texture;
  Rect _rect;  // empty for the whole texture, whose size is known only after decoding
  Options _options;
};

}  // namespace engine
