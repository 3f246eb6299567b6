#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The icons of toasts.
enum class ToastImages : int32_t { DailyChallenge = 0, None = 2 };

constexpr auto NamesOf(ToastImages) {
  using E = ToastImages;
  return engine::Names<E>({{"DailyChallenge", E::DailyChallenge}, {"None", E::None}});
}

}  // namespace ZOR
