#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "harness/Game.h"

namespace engine {
namespace {

// After a change of anything visible, look at the pictures that this test saves as build/pictures/test-*.png.
TEST(TestScene, OpensOnEveryShapeOfScreenWithoutAnError) {
  for (const auto& [name, screen] : {std::pair<const char*, Screen::Device>{"phone", {}},
                                     {"tablet", {.width = 2048, .height = 1536, .dpi = 264.0f}}}) {
    Game game({}, screen);
    std::string errors;
    LogLines() += Callback<LogLevel, const std::string&>([&errors](LogLevel level, const std::string& line) {
      if (level == LogLevel::Error) errors += line + "\n";
    });
    game.Open("scenes/Test");
    game.Run(0.5);
    game.SavePicture(std::string("test-") + name);
    EXPECT_EQ(errors, "");
  }
}

}  // namespace
}  // namespace engine
