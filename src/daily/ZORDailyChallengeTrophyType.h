#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The trophy for a month of daily challenges. Each challenge that the player wins brings a crown, and more crowns bring
// a better trophy.
enum class ZORDailyChallengeTrophyType : int32_t { None = 0, Bronze = 1, Silver = 2, Gold = 3 };

constexpr auto NamesOf(ZORDailyChallengeTrophyType) {
  using E = ZORDailyChallengeTrophyType;
  return engine::Names<E>({{"None", E::None}, {"Bronze", E::Bronze}, {"Silver", E::Silver}, {"Gold", E::Gold}});
}

}  // namespace ZOR
