#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The pictures on the header's button, one for each kind of deal.
enum class WinningDealImages : int32_t { Default = 0, Winning = 1, Daily = 2, Numbered = 3, Local = 4 };

constexpr auto NamesOf(WinningDealImages) {
  using E = WinningDealImages;
  return engine::Names<E>({{"Default", E::Default},
                           {"Winning", E::Winning},
                           {"Daily", E::Daily},
                           {"Numbered", E::Numbered},
                           {"Local", E::Local}});
}

}  // namespace ZOR
