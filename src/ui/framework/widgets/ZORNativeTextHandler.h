#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/atlas/ZORAtlas.h"
#include "engine/core/Callback.h"

namespace ZOR {

// Texts as pictures, each found by itself.
class ZORNativeTextAtlas : public ZORAtlas {
 public:
  // The places are in pixels.
  ZORNativeTextAtlas(const std::vector<std::string>& texts, std::shared_ptr<engine::Texture> texture,
                     const std::vector<float>& x, const std::vector<float>& y, const std::vector<float>& widths,
                     const std::vector<float>& heights);
};

// Has the phone draw texts with its own fonts: names that players typed may hold letters which the game's fonts lack.
class ZORNativeTextHandler {
 public:
  using OnNativeTextAtlasCreated = engine::Callback<std::shared_ptr<ZORNativeTextAtlas>>;

  // Answers at once or later; with nothing when there are no texts or the phone fails. The width is in pixels. No
  // colour (clear) stands for black.
  static void RenderTextToAtlas(const std::vector<std::string>& texts, float fontSize, float maximumWidth,
                                OnNativeTextAtlasCreated callback, const engine::Color& color = engine::Color::Clear);
};

}  // namespace ZOR
