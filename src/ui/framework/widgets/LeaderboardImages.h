#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The kinds of deals that have a leaderboard.
enum class LeaderboardImages : int32_t { Winning = 0, Daily = 1, Local = 2 };

constexpr auto NamesOf(LeaderboardImages) {
  using E = LeaderboardImages;
  return engine::Names<E>({{"Winning", E::Winning}, {"Daily", E::Daily}, {"Local", E::Local}});
}

}  // namespace ZOR
