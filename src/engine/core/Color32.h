#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

namespace engine {

// A colour with one byte for each channel, as vertices and pixels store it.
struct Color32 {
  uint8_t r = 255, g = 255, b = 255, a = 255;

  constexpr Color32() = default;
  constexpr Color32(uint8_t red, uint8_t green, uint8_t blue, uint8_t alpha = 255)
      : r(red), g(green), b(blue), a(alpha) {}
  constexpr Color32(const Color& color)
      : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a)) {}
  constexpr operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
  constexpr bool operator==(const Color32&) const = default;

 private:
  static constexpr uint8_t ToByte(float part) {
    return part <= 0.0f ? 0 : part >= 1.0f ? 255 : static_cast<uint8_t>(part * 255.0f + 0.5f);
  }
};

}  // namespace engine
