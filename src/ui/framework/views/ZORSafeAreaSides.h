#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"

namespace ZOR {

// The sides of the screen at which something keeps its distance. Flags can be combined.
enum class ZORSafeAreaSides : int32_t { None = 0, Top = 1, Bottom = 2, Left = 4, Right = 8 };

constexpr auto NamesOf(ZORSafeAreaSides) {
  using E = ZORSafeAreaSides;
  return engine::Names<E>(
      {{"None", E::None}, {"Top", E::Top}, {"Bottom", E::Bottom}, {"Left", E::Left}, {"Right", E::Right}});
}

constexpr bool HasFlag(ZORSafeAreaSides sides, ZORSafeAreaSides side) {
  return (static_cast<int32_t>(sides) & static_cast<int32_t>(side)) != 0;
}

// Distances from the four sides, in canvas units.
struct ZORSafeAreaInsets {
  float left = 0.0f, bottom = 0.0f, right = 0.0f, top = 0.0f;

  // The space that notches, rounded corners and the system's bars take at each side of the screen.
  static ZORSafeAreaInsets OfScreen();
  // How far each side of the rectangle must move inwards to lie inside the other rectangle.
  static ZORSafeAreaInsets Between(const engine::Rect& rectangle, const engine::Rect& inside);
  // Keeps the distances of the chosen sides and sets the others to 0. Inverted sides get the opposite sign.
  ZORSafeAreaInsets On(ZORSafeAreaSides sides, ZORSafeAreaSides inverted) const;
};

}  // namespace ZOR
