#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The crowns that players win for a month of daily challenges.
enum class CrownImages : int32_t { Crown = 0, JeweledCrown = 1, PerfectCrown = 2, PerfectCrownOnTime = 3 };

constexpr auto NamesOf(CrownImages) {
  using E = CrownImages;
  return engine::Names<E>({{"Crown", E::Crown},
                           {"JeweledCrown", E::JeweledCrown},
                           {"PerfectCrown", E::PerfectCrown},
                           {"PerfectCrownOnTime", E::PerfectCrownOnTime}});
}

}  // namespace ZOR
