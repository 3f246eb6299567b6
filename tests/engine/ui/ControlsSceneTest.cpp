#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "harness/Game.h"

namespace engine {
namespace {

// Checks that all widgets, pictures, fonts and texts exist, and that all texts fit in both orientations.
TEST(ControlsScene, ShowsEverythingUprightAndLying) {
  for (const Screen::Device& device :
       {Screen::Device{.width = 1080, .height = 1920}, {.width = 1920, .height = 1080}}) {
    Game game("scenes/test/Controls", device);
    std::string errors;
    LogLines() += Callback<LogLevel, const std::string&>([&errors](LogLevel level, const std::string& line) {
      if (level == LogLevel::Error) errors += line + "\n";
    });
    game.Run(0.1);
    EXPECT_EQ(errors, "");
    for (const Ref<Label>& label : Scenes::FindComponents<Label>(Among::Active)) {
      EXPECT_LE(label->textBounds().height, label->rectTransform()->size().y + 1) << label->text();
    }
    game.SavePicture(device.width < device.height ? "controls upright" : "controls lying");
  }
}

}  // namespace
}  // namespace engine
