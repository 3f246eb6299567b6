#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The two looks of something that can be chosen.
enum class SelectedImages : int32_t { Selected = 0, NotSelected = 1 };

constexpr auto NamesOf(SelectedImages) {
  using E = SelectedImages;
  return engine::Names<E>({{"Selected", E::Selected}, {"NotSelected", E::NotSelected}});
}

}  // namespace ZOR
