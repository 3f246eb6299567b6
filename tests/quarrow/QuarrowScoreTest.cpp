#include "quarrow/QuarrowScore.h"

#include <gtest/gtest.h>

#include <cmath>

#include "foundation/ZORTimers.h"

namespace ZOR {
namespace {

TEST(QuarrowScore, FollowsTheBoard) {
  QuarrowScore score(nullptr);
  const int32_t cases[][3] = {{6, 1, 1600}, {24, 4, 13400}, {25, 0, 13400}, {10, 5, 13400}, {-1, 0, 13400}, {0, 0, 0}};
  for (const auto& [locked, rows, value] : cases) {
    score.UpdateScore(locked, rows);
    EXPECT_EQ(score.value(), value) << locked << " locked, " << rows << " rows";
  }
}

TEST(QuarrowScore, AWinAddsForFewMovesAndLittleTime) {
  struct {
    int32_t moves;
    float seconds;
    int32_t bonus;
  } const cases[] = {
      {20, 95.7f, 15802 + 10526}, {30, 1000, 8889 + 1000}, {40, 1e9f, 3951 + 0},  {59, 100, 10 + 10000},
      {200, 100, 10000},          {12, 8, 120000},         {1, INFINITY, 120000}, {24, 100.99f, 12800 + 10000},
  };
  for (const auto& c : cases) {
    const auto timer = engine::Make<ZORMockTimer>(c.seconds);
    QuarrowScore score(timer);
    score.UpdateScore(24, 4);
    score.AdjustScoreForGameWon(c.moves);
    EXPECT_EQ(score.value(), 13400 + c.bonus) << c.moves << " moves, " << c.seconds << " seconds";
  }
}

}  // namespace
}  // namespace ZOR
