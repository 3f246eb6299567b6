#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

namespace ZOR {

// A notch and rounded corners for a device that has none, to try layouts. Each inset is a part of the screen's size.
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

  // In pixels; the whole screen while it is off.
  engine::Rect GetCurrSafeAreaRect() const;
};

}  // namespace ZOR
