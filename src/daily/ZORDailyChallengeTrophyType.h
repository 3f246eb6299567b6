#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// What the player has won in a month of daily challenges.
enum class ZORDailyChallengeTrophyType : int32_t { None = 0, Bronze = 1, Silver = 2, Gold = 3 };

constexpr auto NamesOf(ZORDailyChallengeTrophyType) {
  using E = ZORDailyChallengeTrophyType;
  return engine::Names<E>({{"None", E::None}, {"Bronze", E::Bronze}, {"Silver", E::Silver}, {"Gold", E::Gold}});
}

}  // namespace ZOR
