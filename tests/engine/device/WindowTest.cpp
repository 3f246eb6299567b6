#include "engine/device/Window.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

using Place = Window::Place;

TEST(WindowTest, AllOfItStaysOnTheDisplay) {
  constexpr Place kFree{0, 30, 1200, 1890};  // an upright display with a bar above
  struct Case {
    Place wanted, expected;
  };
  constexpr Case kCases[] = {
      {{100, 100, 800, 600}, {100, 100, 800, 600}}, {{900, 1500, 800, 600}, {400, 1320, 800, 600}},
      {{-50, 0, 800, 600}, {0, 30, 800, 600}},      {{100, 100, 1920, 1080}, {0, 100, 1200, 675}},  // in its shape
      {{0, 0, 600, 3780}, {0, 30, 300, 1890}},
  };
  for (const auto& [wanted, expected] : kCases) {
    EXPECT_EQ(Window::Fit(wanted, kFree), expected) << wanted.width << "x" << wanted.height;
  }
}

}  // namespace
}  // namespace engine
