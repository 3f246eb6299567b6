#pragma once

#include <cstdint>

#include "engine/core/Object.h"

namespace ZOR {

enum class ZORLocalLeaderboardTimeScope : int32_t { Week = 0, Month = 1, AllTime = 2 };

// A place among the player's own best deals.
class ZORLocalLeaderboardResult : public engine::Object {
 public:
  using TimeScope = ZORLocalLeaderboardTimeScope;

  ZORLocalLeaderboardResult(int32_t argRank, int32_t argLeaderboardType, TimeScope argTimeScope)
      : rank(argRank), leaderboardType(argLeaderboardType), timeScope(argTimeScope) {}

  int32_t rank;
  int32_t leaderboardType;
  TimeScope timeScope;
};

}  // namespace ZOR
