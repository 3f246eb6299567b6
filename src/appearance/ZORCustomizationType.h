#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The parts of the game whose look players can change.
enum class ZORCustomizationType : int32_t {
  Extension = -100,
  CardFace = 0,
  CardBack = 1,
  Backgrounds = 2,
  CardSpots = 3,
  Total = 4,
};
constexpr auto NamesOf(ZORCustomizationType) {
  using E = ZORCustomizationType;
  return engine::Names<E>({{"Extension", E::Extension},
                           {"CardFace", E::CardFace},
                           {"CardBack", E::CardBack},
                           {"Backgrounds", E::Backgrounds},
                           {"CardSpots", E::CardSpots},
                           {"Total", E::Total}});
}

}  // namespace ZOR
