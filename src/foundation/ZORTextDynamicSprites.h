#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Sprite;
}

namespace ZOR {

// Puts pictures that are made or downloaded while the game runs into texts.
//
//   ZORTextDynamicSprites::RegisterSprite(42, picture);
//   label->text("You won " + ZORTextDynamicSprites::GetSpriteTag(42));
//
// This game doesn't use the class.
class ZORTextDynamicSprites {
 public:
  // A number keeps its first picture until the game ends.
  static void RegisterSprite(int32_t argNumber, std::shared_ptr<engine::Sprite> argSprite);
  static std::string GetSpriteTag(int32_t argNumber);
};

}  // namespace ZOR
