#include "engine/device/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZORWinningDealsSettingMenuController.h"

namespace ZOR {
namespace {

struct SettingOnScreen : ScreenGame {
  using ScreenGame::ScreenGame;

  engine::Ref<ZORWinningDealsSettingMenuController> Show() {
    return ui()->ShowWinningDealsSettingMenu(engine::Function<float()>([this] { return setting; }),
                                             engine::Callback<float>([this](float value) { setting = value; }),
                                             ui()->prefabDefs().winningDealsSettingMenuPath);
  }

  float setting = 0.5f;
};

TEST(WinningDealsSettingTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    SettingOnScreen game(shape, language);
    game.Show();
    game.Settle();
    game.Check("winning deals setting");
  });
}

TEST(WinningDealsSettingTest, ShowsWholePercents) {
  SettingOnScreen game;
  const std::pair<float, const char*> cases[] = {{0.0f, "I choose each time"},  {0.004f, "I choose each time"},
                                                 {0.006f, "Winning deals: 1%"}, {0.135f, "Winning deals: 14%"},
                                                 {0.5f, "Winning deals: 50%"},  {1.0f, "Winning deals: 100%"}};
  for (const auto& [value, text] : cases) {
    game.setting = value;
    const auto menu = game.Show();
    EXPECT_EQ(menu->currentlyDisplayedElement()->currentValueLabel->text(), text);
    game.ui()->DismissAllViewsImmediately();
  }
}

TEST(WinningDealsSettingTest, FollowsTheSliderAlsoWhenTheDeviceIsTurned) {
  SettingOnScreen game;
  const auto menu = game.Show();
  game.Settle();
  const auto knob = game.Find("Knob");
  game.Drag(game.PlaceOf(knob), game.PlaceOf(knob) + glm::vec2(5000.0f, 0.0f));
  EXPECT_EQ(game.setting, 1.0f);
  EXPECT_EQ(menu->currentlyDisplayedElement()->currentValueLabel->text(), "Winning deals: 100%");

  engine::Screen::Simulate(engine::Screen::Device{.width = 1920, .height = 1080});
  game.Settle();
  EXPECT_EQ(menu->currentlyDisplayedElement()->slider->value(), 1.0f);
  game.Tap("Done");
  game.Settle();
  EXPECT_FALSE(menu);
  EXPECT_EQ(game.setting, 1.0f);
}

// On tablets this menu replaces the settings, on phones it lies over them.
TEST(WinningDealsSettingTest, LeadsBackToTheSettings) {
  for (const engine::Screen::Device& shape : {kScreenShapes[0], kScreenShapes[2], kScreenShapes[5]}) {
    TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D", shape);
    const auto ui = QuarrowUIManager::gameInstance();
    const auto settings = [&ui] { return ui->GetTopDisplayedView() == ui->settingsMenu; };
    for (const char* way : {"Done", "back", "beside"}) {
      if (way == std::string("beside") && !ui->isTablet()) continue;
      ui->ShowSettingsMenu();
      game.Run(0.6);
      ASSERT_TRUE(settings());
      ui->ShowWinningDealsSettingMenu(engine::Function<float()>([] { return 0.5f; }), nullptr,
                                      ui->prefabDefs().winningDealsSettingMenuPath);
      game.Run(0.6);
      EXPECT_FALSE(settings());
      game.SavePicture("slider over settings, " + std::to_string(shape.width));
      if (way == std::string("Done")) {
        game.Tap("Done");
      } else if (way == std::string("back")) {
        game.PressKey(engine::Key::Escape);
      } else {
        game.Tap({10, 10});
      }
      game.Run(0.6);
      EXPECT_TRUE(settings()) << shape.width << " " << way;
      game.SavePicture("settings again, " + std::to_string(shape.width) + way);
      ui->DismissAllViewsImmediately();
    }
  }
}

}  // namespace
}  // namespace ZOR
