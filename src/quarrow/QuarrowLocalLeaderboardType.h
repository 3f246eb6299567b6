#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

enum class QuarrowLocalLeaderboardType : int32_t { Normal = 0, Hard = 1 };
constexpr auto NamesOf(QuarrowLocalLeaderboardType) {
  using E = QuarrowLocalLeaderboardType;
  return engine::Names<E>({{"Normal", E::Normal}, {"Hard", E::Hard}});
}

constexpr QuarrowLocalLeaderboardType LeaderboardTypeOf(bool isHardMode) {
  return isHardMode ? QuarrowLocalLeaderboardType::Hard : QuarrowLocalLeaderboardType::Normal;
}

}  // namespace ZOR
