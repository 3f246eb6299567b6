#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/atlas/ZORAtlas.h"
#include "engine/core/Callback.h"

namespace ZOR {

// A texture with several texts. Each text is itself the name of its part of the texture.
class ZORNativeTextAtlas : public ZORAtlas {
 public:
  // Positions and sizes are in pixels.
  ZORNativeTextAtlas(const std::vector<std::string>& texts, std::shared_ptr<engine::Texture> texture,
                     const std::vector<float>& x, const std::vector<float>& y, const std::vector<float>& widths,
                     const std::vector<float>& heights);
};

// Lets the phone draw texts with its own fonts. Used for names that players typed, which may have letters that the
// game's fonts lack.
class ZORNativeTextHandler {
 public:
  using OnNativeTextAtlasCreated = engine::Callback<std::shared_ptr<ZORNativeTextAtlas>>;

  // The callback gets the finished texture, or null when there are no texts or the phone fails. The maximum width is in
  // pixels. The colour Clear gives black texts.
  static void RenderTextToAtlas(const std::vector<std::string>& texts, float fontSize, float maximumWidth,
                                OnNativeTextAtlasCreated callback, const engine::Color& color = engine::Color::Clear);
};

}  // namespace ZOR
