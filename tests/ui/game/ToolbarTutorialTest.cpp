#include "engine/render/Screen.h"
#include "harness/ScreenGame.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/game/toolbar/ZORToolbarFTUEController.h"

namespace ZOR {
namespace {

struct ToolbarTutorial : ScreenGame {
  explicit ToolbarTutorial(const engine::Screen::Device& screen = {}, const std::string& language = "EN")
      : ScreenGame(screen, language) {
    tutorial = ui()->InstantiateMultiLayoutUI<ZORToolbarFTUEController>(
        ZORStringBackedAsset("Resources/screens/hud/ToolbarTutorial"));
    tutorial->SetScreenDarkeningHeight(ui()->GetCanvasSize().y - ui()->toolBar->GetHeight());
    tutorial->SetFTUEAdvancedCallback({ui(), [this] { ++advances; }});
    ui()->ShowView(tutorial);
    Settle();
  }
  void TapTable() {
    Tap(glm::vec2(engine::Screen::size()) * 0.5f);
    Settle();
  }

  engine::Ref<ZORToolbarFTUEController> tutorial;
  int advances = 0;
};

TEST(ToolbarTutorialTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ToolbarTutorial game(shape, language);
    game.Check("toolbar tutorial 1");
    game.TapTable();
    game.Check("toolbar tutorial 2");
  });
}

TEST(ToolbarTutorialTest, TwoTapsSlideTheToolbarOutAndBack) {
  ToolbarTutorial game;
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  EXPECT_TRUE(game.ui()->toolBar->IsToolbarShowing());
  game.TapTable();
  EXPECT_FALSE(game.ui()->toolBar->IsToolbarShowing());
  EXPECT_TRUE(game.ui()->IsViewDisplayed(game.tutorial));
  game.TapTable();
  EXPECT_TRUE(game.ui()->toolBar->IsToolbarShowing());
  EXPECT_FALSE(game.tutorial);
  EXPECT_EQ(game.advances, 2);
}

TEST(ToolbarTutorialTest, EndsWhenTheDeviceIsTurned) {
  ToolbarTutorial game;
  engine::Screen::Simulate(engine::Screen::Device{.width = 1920, .height = 1080});
  game.Settle();
  EXPECT_FALSE(game.tutorial);
}

}  // namespace
}  // namespace ZOR
