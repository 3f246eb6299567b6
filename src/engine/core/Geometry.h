#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>

namespace engine {

struct Color {
  float r = 1.0f, g = 1.0f, b = 1.0f, a = 1.0f;

  static const Color White, Black, Clear;

  // Reads "#RRGGBB" or "#RRGGBBAA"; the "#" may be missing.
  static bool Parse(std::string_view text, Color& color);
  std::string ToText() const;

  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  constexpr bool operator==(const Color&) const = default;
  constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  constexpr Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
  constexpr Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
  constexpr Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

// Goes from one colour to the other while `t` goes from 0 to 1. Other values of `t` lead beyond the two colours.
constexpr Color Mix(const Color& from, const Color& to, float t) {
  return from + (to - from) * t;
}

// A rectangle by its lower left corner and its size; y points up.
struct Rect {
  float x = 0.0f, y = 0.0f, width = 0.0f, height = 0.0f;

  static constexpr Rect FromCorners(glm::vec2 min, glm::vec2 max) {
    return {min.x, min.y, max.x - min.x, max.y - min.y};
  }

  constexpr float xMax() const { return x + width; }
  constexpr float yMax() const { return y + height; }
  constexpr glm::vec2 min() const { return {x, y}; }
  constexpr glm::vec2 max() const { return {xMax(), yMax()}; }
  constexpr glm::vec2 size() const { return {width, height}; }
  constexpr glm::vec2 center() const { return {x + width * 0.5f, y + height * 0.5f}; }
  // The lower and left edges belong to the rectangle, the other edges don't.
  constexpr bool Contains(glm::vec2 p) const { return p.x >= x && p.x < xMax() && p.y >= y && p.y < yMax(); }
  constexpr bool Overlaps(const Rect& o) const { return o.x < xMax() && o.xMax() > x && o.y < yMax() && o.yMax() > y; }
  constexpr bool operator==(const Rect&) const = default;
};

}  // namespace engine
