#include "engine/device/Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <thread>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/scene/FrameWait.h"
#include "engine/scene/SceneObject.h"
#include "harness/Game.h"

namespace engine {
namespace {

using Place = Window::Place;

TEST(WindowTest, AllOfItStaysOnTheDisplay) {
  constexpr Place kFree{0, 30, 1200, 1890};  // the free part of an upright display with a bar at its top
  struct Case {
    Place wanted, expected;
  };
  constexpr Case kCases[] = {
      {{100, 100, 800, 600}, {100, 100, 800, 600}},
      {{900, 1500, 800, 600}, {400, 1320, 800, 600}},
      // A window that is too large shrinks, but keeps its proportions.
      {{-50, 0, 800, 600}, {0, 30, 800, 600}},
      {{100, 100, 1920, 1080}, {0, 100, 1200, 675}},
      {{0, 0, 600, 3780}, {0, 30, 300, 1890}},
  };
  for (const auto& [wanted, expected] : kCases) {
    EXPECT_EQ(Window::Fit(wanted, kFree), expected) << wanted.width << "x" << wanted.height;
  }
}

// Notes the real time of each of its frames, and asks for a frame at the moment kDue.
class Sleeper : public Component {
 public:
  using Clock = std::chrono::steady_clock;
  static constexpr double kDue = 1.6, kCall = 2.2, kEnd = 2.8;

  void OnFrame() override {
    const double now = std::chrono::duration<double>(Clock::now() - _start).count();
    frames.push_back(now);
    longestStep = std::max(longestStep, engine::Clock::deltaTime());
    if (now < kDue) FrameWait::AtMost(kDue - now);
    if (now > kEnd) std::raise(SIGTERM);
  }
  // Returns how many seconds after this moment the next frame ran.
  double LateFor(double moment) const { return *std::ranges::lower_bound(frames, moment) - moment; }

  std::vector<double> frames;
  float longestStep = 0.0f;

 private:
  Clock::time_point _start = Clock::now();
};
ENGINE_COMPONENT(Sleeper)

// Notes what the player does, and ends the program after three frames.
class Listener : public Component {
 public:
  void OnFrame() override {
    hasHeardN |= Input::GetKeyDown(Key::N);
    isTouched |= !Input::touches().empty();
    if (++_frames == 3) std::raise(SIGTERM);
  }
  bool hasHeardN = false;
  bool isTouched = false;

 private:
  int _frames = 0;
};
ENGINE_COMPONENT(Listener)

void PutAt(uint32_t milliseconds, SDL_Event event) {
  event.common.timestamp = milliseconds;
  SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);
}

TEST(WindowTest, AShortcutIsTheSameKeyInEveryScript) {
  constexpr SDL_Keycode kCyrillicTe = 0x442;
  Game game;
  Window::Open();
  const auto listener = SceneObject::Create("Listener")->AddComponent<Listener>();
  SDL_Event press{.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = SDL_SCANCODE_N, .sym = kCyrillicTe}}};
  PutAt(10'000, press);
  Window::Run();
  EXPECT_TRUE(listener->hasHeardN);
}

// The player presses the mouse and touches the screen, and then lets go of the mouse first.
TEST(WindowTest, NoTouchStaysAfterMouseAndFingerWereUsedTogether) {
  Game game;
  Window::Open();
  const SDL_Event mouse{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 90, .y = 90}};
  const SDL_Event finger{.tfinger = {.type = SDL_FINGERDOWN, .x = 0.5f, .y = 0.5f}};
  SDL_Event noMouse = mouse, noFinger = finger;
  noMouse.type = SDL_MOUSEBUTTONUP;
  noFinger.type = SDL_FINGERUP;
  for (const SDL_Event& event : {mouse, finger, noMouse, noFinger}) PutAt(10'000, event);
  for (int i = 0; i < 3; ++i) {
    SceneObject::Create("Listener")->AddComponent<Listener>();
    Window::Run();
  }
  EXPECT_TRUE(Input::touches().empty());
}

TEST(WindowTest, RunsNoFramesUntilOneIsDueOrWorkArrives) {
  Game game;
  Window::Open();
  const auto sleeper = SceneObject::Create("Sleeper")->AddComponent<Sleeper>();
  double heard = 0.0;
  const std::jthread other([&] {
    std::this_thread::sleep_for(std::chrono::duration<double>(Sleeper::kCall));
    Frame::OnMainThread(Callback<>([&] { heard = sleeper->frames.back(); }));
    // The window is minimised for a while. Afterwards the game's time goes on where it stopped.
    for (const auto event : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
      SDL_Event put{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<uint8_t>(event)}};
      SDL_PushEvent(&put);
      std::this_thread::sleep_for(std::chrono::duration<double>(2 * FrameWait::kLongestStep));
    }
  });
  Window::Run();
  EXPECT_LT(sleeper->frames.size(), Sleeper::kEnd * 60.0 / 2.0);
  EXPECT_LT(sleeper->LateFor(Sleeper::kDue), 0.3);
  EXPECT_LT(sleeper->LateFor(Sleeper::kCall), 0.3);
  EXPECT_GT(heard, 0.0);
  EXPECT_LE(sleeper->longestStep, FrameWait::kLongestStep + 0.05);
}

}  // namespace
}  // namespace engine
