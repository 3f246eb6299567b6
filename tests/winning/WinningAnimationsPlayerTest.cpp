#include "winning/ZORWinningAnimationsPlayer.h"

#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "winning/ZORWinningAnimationPreview.h"

namespace ZOR {
namespace {

using WinningAnimationsPlayer = FreshGame;

TEST_F(WinningAnimationsPlayer, GoesThroughTheListInBothLengths) {
  Game game("scenes/test/Wins", {.width = 720, .height = 1280});
  const auto player = engine::Scenes::FindComponent<ZORWinningAnimationsPlayer>();
  ASSERT_TRUE(game.RunUntil([&] { return player->preview().isRunning(); }));
  const auto name = [] { return Game::Find("Name")->GetComponent<engine::Label>()->text(); };
  EXPECT_EQ(name(), "Triangle ");
  game.Run(1.0);
  game.SavePicture("wins");
  game.Tap("Next");
  EXPECT_EQ(name(), "Square ");
  EXPECT_TRUE(game.RunUntil([&] { return name() != "Square "; }, 12.0));
  game.Tap("Limit");
  EXPECT_TRUE(player->isTimeLimited());
  game.Tap("Play");
  EXPECT_FALSE(player->preview().isRunning());
  game.PressKey(engine::Key::Escape);
  game.Run(0.5);
  EXPECT_FALSE(Game::Find("Limit"));
}

}  // namespace
}  // namespace ZOR
