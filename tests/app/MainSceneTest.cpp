#include "engine/device/Reports.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {

class MainSceneTest : public FreshGame {};

TEST_F(MainSceneTest, StartsAndComesBackAsItWas) {
  {
    Game game("scenes/Main");
    const auto app = QuarrowGameManager::AsGM();
    ASSERT_TRUE(game.RunUntil([&] { return app->isInitialized(); }, 1.0));
    EXPECT_TRUE(app->isFreshInstall());
    EXPECT_TRUE(app->gameSettings().isAudioEnabled);
    app->SetRightHandMode(false);
    app->SetGapGuidesEnabled(false);
  }
  Game game("scenes/Main");
  const auto app = QuarrowGameManager::AsGM();
  ASSERT_TRUE(game.RunUntil([&] { return app->isInitialized(); }, 1.0));
  EXPECT_FALSE(app->isFreshInstall());
  EXPECT_FALSE(app->IsRightHandMode());
  EXPECT_FALSE(app->gameSettings().showGapGuides);
}

}  // namespace ZOR
