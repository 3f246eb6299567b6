#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/scene/Frame.h"
#include "harness/TableGame.h"

namespace ZOR {
namespace {

// Plays for a second, then makes no move for 70 seconds, and returns the time on the deal's clock.
float SecondsOfClock(bool hasDesktop, bool losesFocus) {
  AlmostWonGame game;
  engine::Device::facts().hasDesktop = hasDesktop;
  game.logic()->StartGameplayTimerIfNeeded();
  game.Run(1.0);
  if (losesFocus) engine::Frame::Focus(false);
  game.Run(70.0);
  return game.logic()->gameplayTime();
}

TEST(AbsenceTest, TheClockWaitsForAPlayerWhoUsesAnotherWindow) {
  EXPECT_NEAR(SecondsOfClock(true, true), 11.0f, 1.0f);
  EXPECT_GT(SecondsOfClock(true, false), 69.0f);
}

TEST(AbsenceTest, TheClockWaitsForAPlayerWhoReadsTheNoticesOfThePhone) {
  EXPECT_NEAR(SecondsOfClock(false, true), 1.0f, 0.5f);
  EXPECT_GT(SecondsOfClock(false, false), 69.0f);
}

}  // namespace
}  // namespace ZOR
