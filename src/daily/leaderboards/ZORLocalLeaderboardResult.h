#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"
#include "engine/core/Object.h"

namespace ZOR {

enum class ZORLocalLeaderboardTimeScope : int32_t { Week = 0, Month = 1, AllTime = 2 };
constexpr auto NamesOf(ZORLocalLeaderboardTimeScope) {
  using E = ZORLocalLeaderboardTimeScope;
  return engine::Names<E>({{"Week", E::Week}, {"Month", E::Month}, {"AllTime", E::AllTime}});
}

// A new place on one of the leaderboards with the player's own best games.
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
