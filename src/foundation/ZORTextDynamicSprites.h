#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Sprite;
}

namespace ZOR {

// Puts pictures that only exist at run time into texts: a downloaded one, a badge that was drawn.
//
//   ZORTextDynamicSprites::RegisterSprite(42, picture);
//   label->text("You won " + ZORTextDynamicSprites::GetSpriteTag(42));
class ZORTextDynamicSprites {
 public:
  // For the rest of the game: a number keeps its first picture.
  static void RegisterSprite(int32_t argNumber, std::shared_ptr<engine::Sprite> argSprite);
  static std::string GetSpriteTag(int32_t argNumber);
};

}  // namespace ZOR
