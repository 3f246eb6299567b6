#pragma once

#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Texture;
}

namespace ZOR {

enum class ZORCardRank : int32_t;
enum class ZORCardSuit : int32_t;

// A part of a texture that holds many cards. No texture when there is none.
struct ZORCardImage {
  std::shared_ptr<engine::Texture> atlasTexture;
  engine::Rect uvCoords;
};

// Has the pictures of the cards.
class ZORCardLoader : public engine::Component {
 public:
  // Of the look that the player chose.
  virtual ZORCardImage GetRawFrontImage(ZORCardSuit argSuit, ZORCardRank argRank) const = 0;
  virtual ZORCardImage GetRawBackImage() const = 0;
};

}  // namespace ZOR
