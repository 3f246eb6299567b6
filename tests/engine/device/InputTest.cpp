/*
 * Feeds raw touch, key and rotation events to the engine and checks what a game sees of them.
 * Touch and key events wait until Input::Step, which turns them into the state of one frame, so
 * tests alternate between reporting events and stepping. Turning the screen takes effect at once,
 * without a step. Each test starts with a Game of its own.
 */
#include "engine/device/Input.h"

#include <gtest/gtest.h>

#include "harness/Game.h"

namespace engine {
namespace {

// Writes each touch as finger, phase, x and the way moved in x, with fractions cut off. The names
// are looked up by the number of the phase, so their order must follow the enum.
std::string Touches() {
  static const char* kPhases[] = {"began", "moved", "still", "ended", "canceled"};
  std::string text;
  for (const Touch& touch : Input::touches()) {
    text += std::to_string(touch.fingerId) + " " + kPhases[static_cast<int>(touch.phase)] + " " +
            std::to_string(static_cast<int>(touch.position.x)) + " " +
            std::to_string(static_cast<int>(touch.deltaPosition.x)) + "; ";
  }
  return text;
}

TEST(Input, TellsAFastTapInTwoFrames) {
  const Game game;
  Input::TouchBegan(0, {10, 0});
  // All three events arrive before the first step, yet a finger shows only one beginning or end
  // per frame. The rest waits for later frames, otherwise the game would miss the tap.
  Input::TouchEnded(0, {12, 0});
  Input::TouchBegan(0, {20, 0});
  Input::Step();
  EXPECT_EQ(Touches(), "0 began 10 0; ");
  Input::Step();
  EXPECT_EQ(Touches(), "0 ended 12 2; ");
  Input::Step();
  EXPECT_EQ(Touches(), "0 began 20 0; ");
  Input::Step();
  EXPECT_EQ(Touches(), "0 still 20 0; ");
}

TEST(Input, KnowsSeveralFingersUnlessTheyAreSwitchedOff) {
  const Game game;
  Input::TouchBegan(0, {10, 0});
  Input::TouchBegan(1, {30, 0});
  Input::Step();
  EXPECT_EQ(Touches(), "0 began 10 0; 1 began 30 0; ");
  Input::TouchMoved(1, {35, 0});
  Input::TouchEnded(0, {10, 0});
  // Moves within one frame are added up: from 30 by way of 35 to 38 gives 8.
  Input::TouchMoved(1, {38, 0});
  Input::Step();
  EXPECT_EQ(Touches(), "0 ended 10 0; 1 moved 38 8; ");
  // A finger that is already down stays known; only the further one is ignored.
  Input::multiTouchEnabled(false);
  Input::TouchBegan(2, {50, 0});
  Input::Step();
  EXPECT_EQ(Touches(), "1 still 38 0; ");
}

TEST(Input, HoldsAKeyForOneFrameAtLeast) {
  const Game game;
  Input::KeyPressed(Key::Escape);
  Input::KeyReleased(Key::Escape);
  Input::Step();
  EXPECT_TRUE(Input::GetKeyDown(Key::Escape));
  EXPECT_TRUE(Input::GetKey(Key::Escape));
  Input::Step();
  EXPECT_TRUE(Input::GetKeyUp(Key::Escape));
  EXPECT_FALSE(Input::GetKey(Key::Escape));
}

TEST(Input, HearsAKeyThatIsPressedAgainWithinOneFrame) {
  const Game game;
  Input::KeyPressed(Key::U);
  Input::Step();
  // A second press without a release is the key repeating, not a new press.
  Input::KeyPressed(Key::U);
  Input::Step();
  EXPECT_FALSE(Input::GetKeyDown(Key::U)) << "it rests on the key";
  // Both events fall into one frame, and the key was down before and is down after. The new press
  // must still be told.
  Input::KeyReleased(Key::U);
  Input::KeyPressed(Key::U);
  Input::Step();
  EXPECT_TRUE(Input::GetKeyDown(Key::U));
  Input::Step();
  EXPECT_TRUE(Input::GetKey(Key::U));
}

TEST(Screen, TurnsWhereThatIsAllowed) {
  const Game game({}, {.width = 1000, .height = 2000, .insets = {0, 20, 0, 90}});
  EXPECT_EQ(Screen::safeArea(), (Rect{0, 20, 1000, 1890}));
  Screen::Turn(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(Screen::width(), 2000);
  // The edge of 90 is on the left after the turn, and the width left over is 2000 - 90 - 20 =
  // 1890.
  EXPECT_EQ(Screen::safeArea(), (Rect{90, 0, 1890, 1000}));
  Screen::autorotateToLandscapeRight(false);
  Screen::Turn(ScreenOrientation::LandscapeRight);
  EXPECT_EQ(Screen::orientation(), ScreenOrientation::LandscapeLeft);
  // The refused turn is remembered and takes effect as soon as it is allowed.
  Screen::autorotateToLandscapeRight(true);
  EXPECT_EQ(Screen::orientation(), ScreenOrientation::LandscapeRight);
  Screen::orientation(ScreenOrientation::Portrait);
  EXPECT_EQ(Screen::width(), 1000);
  Screen::Turn(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(Screen::width(), 1000) << "it was set to stay";
}

}  // namespace
}  // namespace engine
