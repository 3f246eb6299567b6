#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/core/EnumNames.h"

namespace engine {

// The place of something within the room that it gets, such as a layout's children or a label's lines.
enum class Alignment : int32_t {
  TopLeft = 0,
  Top = 1,
  TopRight = 2,
  Left = 3,
  Center = 4,
  Right = 5,
  BottomLeft = 6,
  Bottom = 7,
  BottomRight = 8,
};

constexpr auto NamesOf(Alignment) {
  return Names<Alignment>({{"top left", Alignment::TopLeft},
                           {"top", Alignment::Top},
                           {"top right", Alignment::TopRight},
                           {"left", Alignment::Left},
                           {"center", Alignment::Center},
                           {"right", Alignment::Right},
                           {"bottom left", Alignment::BottomLeft},
                           {"bottom", Alignment::Bottom},
                           {"bottom right", Alignment::BottomRight}});
}

// Which share of the spare room lies to the left (x) and above (y).
constexpr glm::vec2 SharesOf(Alignment alignment) {
  const int value = static_cast<int>(alignment);
  return {static_cast<float>(value % 3) * 0.5f, static_cast<float>(value / 3) * 0.5f};
}

}  // namespace engine
