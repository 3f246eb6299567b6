#include "app/ZORFrameRateLimiter.h"
#include "engine/render/Screen.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

int Rate() {
  return engine::Screen::targetFrameRate();
}

TEST(FrameRateLimiterTest, FallsWhileNothingMoves) {
  const Game game({}, {.refreshRate = 60.0f});
  const auto limiter = engine::Make<ZORFrameRateLimiter>();
  int falls = 0;
  ZORFrameRateLimiter::OnFrameRateLimiterStarted() += {limiter, [&falls] { ++falls; }};
  const auto run = [&limiter](float seconds) {
    limiter->DoUpdate({seconds, seconds});
    return Rate();
  };
  EXPECT_EQ(Rate(), 60);
  EXPECT_EQ(run(0.1f), 30);
  limiter->ResetTimer(1.0f);
  limiter->ResetTimer(0.2f);
  EXPECT_EQ(run(0.9f), 60);
  EXPECT_EQ(run(0.2f), 30);

  bool isMoving = true;
  const engine::Function<bool()> blocker(limiter, [&isMoving] { return isMoving; });
  limiter->AddFrameRateLimiterBlocker(blocker);
  limiter->AddFrameRateLimiterBlocker(blocker);
  EXPECT_EQ(run(5.0f), 60);
  isMoving = false;
  EXPECT_EQ(run(0.1f), 30);
  isMoving = true;
  limiter->RemoveFrameRateLimiterBlocker(blocker);
  EXPECT_EQ(run(0.1f), 30);

  limiter->ResetAndPause();
  EXPECT_EQ(run(9.0f), 60);
  limiter->Resume();
  EXPECT_EQ(run(0.1f), 30);
  EXPECT_EQ(falls, 4);
}

TEST(FrameRateLimiterTest, FitsTheDisplay) {
  struct Case {
    float refreshRate;
    int full;
    int idle;
    ZORFrameRateLimiter::Steps steps;
  };
  const Case cases[] = {{60.0f, 60, 30, {}},  {120.0f, 60, 30, {}},       {143.9f, 72, 36, {}},
                        {165.0f, 55, 33, {}}, {75.0f, 75, 75, {{0, 60}}}, {90.0f, 50, 20, {{0, 50}, {0, 20}}}};
  for (const Case& one : cases) {
    const Game game({}, {.refreshRate = one.refreshRate});
    const auto limiter = engine::Make<ZORFrameRateLimiter>(one.steps);
    EXPECT_EQ(Rate(), one.full) << one.refreshRate;
    limiter->DoUpdate({0.1f, 0.1f});
    EXPECT_EQ(Rate(), one.idle) << one.refreshRate;
  }
}

}  // namespace
}  // namespace ZOR
