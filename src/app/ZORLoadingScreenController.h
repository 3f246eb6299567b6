#pragma once

#include "engine/core/PerGame.h"

namespace ZOR {

// The scene before the game: loads it, and covers it until it is ready.
class ZORLoadingScreenController {
 public:
  // Until then there are no sounds, no toasts and no banner.
  static bool isLoadingScreenVisible() { return *_isLoadingScreenVisible; }
  static void isLoadingScreenVisible(bool visible) { *_isLoadingScreenVisible = visible; }

 private:
  static inline engine::PerGame<bool> _isLoadingScreenVisible;
};

}  // namespace ZOR
