#include <gtest/gtest.h>

#include "events/braintraining/BrainTrainingGame.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

TEST(BrainTrainingScreensTest, FitEveryScreenAndLanguage) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    if (language != "EN" && shape.width != 720 && shape.width != 1280) return;
    const std::string name = std::to_string(shape.width) + "x" + std::to_string(shape.height) + language;
    const auto check = [&name](BrainTrainingGame& game, const std::string& what) {
      EXPECT_EQ(ScreenGame::Flaws(), "") << what << " " << name;
      game.SavePicture("brain_" + what + name);
    };
    BrainTrainingGame game(shape);
    ZORLocalization::SetLanguage(language, false);
    game.Earn(8, 12);
    game.Earn(16, 24);
    game.Earn(24, 9);
    game.OpenPage();
    check(game, "page");
    game.Tap("Info");
    game.Run(1.0);
    check(game, "introduction");
    game.Tap(glm::vec2(engine::Screen::size()) * glm::vec2(0.5f, 0.05f));
    game.Run(0.5);
    game.Tap("Play");
    game.Run(3.0);
    game.FindPairs(4);
    game.TapCard(0);
    game.Run(1.5);
    check(game, "memory");
  });
}

TEST(BrainTrainingScreensTest, IdleFramesAllocateNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  BrainTrainingGame game;
  game.OpenPage();
  game.Run(2.0);
  EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u) << "the page";
  game.Tap("Play");
  game.Run(4.0);
  EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u) << "the memory game";
}

}  // namespace
}  // namespace ZOR
