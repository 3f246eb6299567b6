#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

namespace ZOR {

// Pretends that the device has a notch and rounded corners, to test layouts. Each inset is a share of the screen's
// size.
// This game doesn't use the class.
struct ZORDebugSafeAreaInsets {
  struct Insets {
    float left = 0.0f;
    float top = 0.0f;
    float right = 0.0f;
    float bottom = 0.0f;
  };

  bool enabled = false;
  Insets portrait;
  Insets landscape;

  // The safe area in pixels, or the whole screen while "enabled" is false.
  engine::Rect GetCurrSafeAreaRect() const;
};

}  // namespace ZOR
