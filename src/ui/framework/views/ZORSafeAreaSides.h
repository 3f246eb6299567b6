#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"

namespace ZOR {

// Sides of the screen from which something keeps clear: flags.
enum class ZORSafeAreaSides : int32_t { None = 0, Top = 1, Bottom = 2, Left = 4, Right = 8 };

constexpr auto NamesOf(ZORSafeAreaSides) {
  using E = ZORSafeAreaSides;
  return engine::Names<E>(
      {{"None", E::None}, {"Top", E::Top}, {"Bottom", E::Bottom}, {"Left", E::Left}, {"Right", E::Right}});
}

constexpr bool HasFlag(ZORSafeAreaSides sides, ZORSafeAreaSides side) {
  return (static_cast<int32_t>(sides) & static_cast<int32_t>(side)) != 0;
}

// Room at each side, in canvas units.
struct ZORSafeAreaInsets {
  float left = 0.0f, bottom = 0.0f, right = 0.0f, top = 0.0f;

  // What notches, rounded corners and bars of the system take from the canvas.
  static ZORSafeAreaInsets OfScreen();
  // What has to go from a rectangle to bring it into another one.
  static ZORSafeAreaInsets Between(const engine::Rect& rectangle, const engine::Rect& inside);
  // The insets of some sides only, with the opposite sign for inverted ones.
  ZORSafeAreaInsets On(ZORSafeAreaSides sides, ZORSafeAreaSides inverted) const;
};

}  // namespace ZOR
