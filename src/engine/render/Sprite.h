#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace engine {

class Texture;

// A rectangle of a texture with what is needed to place and stretch it. Every picture file is one too
// (Assets::Load<Sprite>("ui/button")); `ui/button.xml` beside it may say more:
//   <sprite borders="24 24 24 24" pixelsPerUnit="2" pivot="0.5 0" wrap="Repeat" filter="Trilinear" mipMaps="false"/>
// Pictures have mip-maps unless that says no, since windows and screens are smaller than the largest that art is made
// for.
class Sprite final : public Asset {
 public:
  struct Options {
    glm::vec2 pivot{0.5f};       // fractions of the rectangle
    float pixelsPerUnit = 1.0f;  // how many pixels make a unit of the world or canvas
    glm::vec4 borders{0.0f};     // left, bottom, right, top, in pixels: what sliced images don't stretch
  };
  // The rectangle is in pixels, from the lower left.
  static std::shared_ptr<Sprite> Create(std::shared_ptr<Texture> texture, const Rect& rect, const Options& options);
  static std::shared_ptr<Sprite> Create(std::shared_ptr<Texture> texture, const Rect& rect) {
    return Create(std::move(texture), rect, Options{});
  }
  // The whole texture.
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
  Rect _rect;  // empty: the whole texture, whose size is known once it is decoded
  Options _options;
};

}  // namespace engine
