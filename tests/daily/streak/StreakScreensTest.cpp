#include <gtest/gtest.h>

#include "daily/streak/ZORDailyStreakHubController.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakPromptController.h"
#include "engine/core/Clock.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"

namespace ZOR {
namespace {

using engine::DateTime;
using enum DailyStreakHubEntryPoint;

// Screens of the streak open over an empty table. It is Wednesday, 4 June 2025.
class StreakGame : public ScreenGame {
 public:
  // The history ends today and has a letter for each day: W (won), F (frozen) or - (neither).
  StreakGame(std::string_view history, int32_t freezes, const engine::Screen::Device& shape = {},
             const std::string& language = "EN")
      : ScreenGame(shape, language) {
    SetField(*streak, "defaultDailyStreakEnabled", "true");
    SetField(*streak, "defaultStreakFreezeUnlock", "3");
    SetField(*streak, "defaultStreakFreezeOffset", "7");
    SetField(*streak, "defaultStreakRewardFrequency", "7");
    SetField(*streak, "defaultStreakFreezeCapacity", "3");
    std::string won, frozen;
    for (size_t i = 0; i < history.size(); ++i) {
      const double ago = static_cast<double>(history.size() - 1 - i);
      const std::string date = ZORDateTime::Today().AddDays(-ago).ToText("yyyyMMdd") + ",";
      if (history[i] == 'W') won += date;
      if (history[i] == 'F') frozen += date;
    }
    ZORDictionaryStorage saved;
    saved.SetString("dailyWinStreakWeekData", won);
    saved.SetString("dailyWinStreakFreezeWeekData", frozen);
    saved.SetInt("StreakFreezeFreezesAvailable", freezes);
    streak->LoadMyData(saved);
    streak->DoFirstUpdate();
  }

  engine::Ref<StillApp> app = engine::SceneObject::Create("App")->AddComponent<StillApp>();
  engine::Ref<ZORDailyStreakManager> streak =
      engine::SceneObject::Create("Streak")->AddComponent<ZORDailyStreakManager>();
};

TEST(StreakScreensTest, FitEveryScreenAndLanguage) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    StreakGame game("WWWWWWWWWWWFWW", 2, shape, language);
    game.ui()->ShowDailyStreakEndGameController(nullptr);
    game.Step(0.3);
    for (int i = 0; i < 8; ++i) game.Step(0.2);
    game.Check("celebration");
    game.ui()->DismissDailyStreakEndGameController();
    game.Settle();

    const auto prompt = game.ui()->InstantiateMultiLayoutUI<ZORDailyStreakPromptController>(
        game.ui()->prefabDefs().dailyStreakPopUpPromptPath);
    prompt->Configure(29, ZORLocalization::Get(LocKey::ZOR::DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_TWENTYNINE, 29),
                      false, nullptr, nullptr);
    game.ui()->ShowView(prompt);
    game.Settle();
    game.Check("reminders");
    game.ui()->DismissView(prompt);
    game.Settle();

    game.ui()->ShowDailyStreakHub(PlayMenu);
    game.Settle();
    game.Check("streak");
  });
}

// The game keeps its layout for phones or tablets, even if the window gets another shape.
TEST(StreakScreensTest, TheStreakFitsAWindowThatIsPulled) {
  for (const size_t start : {0, 2}) {
    StreakGame game("WWWWWWWWWWWFWW", 2, kScreenShapes[start]);
    game.ui()->ShowDailyStreakHub(PlayMenu);
    for (const glm::ivec2 size : {glm::ivec2(1280, 900), {1000, 1000}, {800, 1000}, {1600, 700}}) {
      engine::Screen::Simulate(engine::Screen::Device{.width = size.x, .height = size.y, .dpi = 96});
      game.Settle();
      game.Check("streak, pulled");
    }
  }
}

}  // namespace
}  // namespace ZOR
