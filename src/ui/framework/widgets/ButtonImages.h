#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The pictures that buttons and tabs can have.
enum class ButtonImages : int32_t {
  None = 0,
  GreenPhone = 1,
  YellowPhone = 2,
  BluePhone = 3,
  GreenTab = 4,
  YellowTab = 5,
  BlueTab = 6
};

constexpr auto NamesOf(ButtonImages) {
  using E = ButtonImages;
  return engine::Names<E>({{"None", E::None},
                           {"GreenPhone", E::GreenPhone},
                           {"YellowPhone", E::YellowPhone},
                           {"BluePhone", E::BluePhone},
                           {"GreenTab", E::GreenTab},
                           {"YellowTab", E::YellowTab},
                           {"BlueTab", E::BlueTab}});
}

}  // namespace ZOR
