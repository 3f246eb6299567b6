#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

enum class ZORAdManagerBannerAdPosition : int32_t {
  TopLeft = 0,
  TopCenter = 1,
  TopRight = 2,
  Centered = 3,
  BottomLeft = 4,
  BottomCenter = 5,
  BottomRight = 6,
};

constexpr auto NamesOf(ZORAdManagerBannerAdPosition) {
  using E = ZORAdManagerBannerAdPosition;
  return engine::Names<E>({{"TopLeft", E::TopLeft},
                           {"TopCenter", E::TopCenter},
                           {"TopRight", E::TopRight},
                           {"Centered", E::Centered},
                           {"BottomLeft", E::BottomLeft},
                           {"BottomCenter", E::BottomCenter},
                           {"BottomRight", E::BottomRight}});
}

}  // namespace ZOR
