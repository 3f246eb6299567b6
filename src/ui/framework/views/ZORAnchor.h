#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// A place at the screen's edge or in its middle. Views move from one such place to another when they open or close.
// Flags can be combined: Top|Left is the upper left corner.
enum class ZORAnchor : int32_t { None = 0, Center = 1, Top = 2, Right = 4, Bottom = 8, Left = 16 };

constexpr auto NamesOf(ZORAnchor) {
  using E = ZORAnchor;
  return engine::Names<E>({{"None", E::None},
                           {"Center", E::Center},
                           {"Top", E::Top},
                           {"Right", E::Right},
                           {"Bottom", E::Bottom},
                           {"Left", E::Left}});
}

constexpr bool HasFlag(ZORAnchor anchor, ZORAnchor flag) {
  return (static_cast<int32_t>(anchor) & static_cast<int32_t>(flag)) != 0;
}

}  // namespace ZOR
