#include "app/ZORThemeEventSpecifications.h"
#include "app/ZORThemeEvents.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORListViewController.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealDescription.h"
#include "cards/ZORLooks.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/StillApp.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

// What players are told when they start the game again, on days and at hours that the test chooses.
class StartPromptsTest : public FreshGame {
 protected:
  // One who knows the game.
  StartPromptsTest() {
    StartOn(engine::DateTime(2025, 4, 2, 12));
    logic()->DealGameForDealDescription({ZORDealBaseType::Random, ""});
    game->Run(3.0);
  }

  // Answers the title of the message that shows, if any.
  std::string StartOn(engine::DateTime time, const Game::Preparation& prepare = nullptr) {
    if (game) QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    game.reset();
    game.emplace("scenes/Main", engine::Screen::Device{.width = 1080, .height = 2400}, [&] {
      engine::Clock::Hold(time);
      if (prepare) prepare();
    });
    EXPECT_TRUE(game->RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
    game->Run(2.0);
    return Message();
  }
  static std::string Message() {
    const auto box = ZAVUIManager::instance()->GetTopmostUI().As<ZORMessageBoxController>();
    return box ? Game::Find("Title")->GetComponent<engine::Label>()->text() : "";
  }
  void Answer(const char* button) {
    game->Tap(button);
    game->Run(1.0);
  }
  static engine::Ref<QuarrowGameLogic> logic() { return QuarrowGameManager::AsGM()->gameLogic; }

  std::optional<Game> game;
};

TEST_F(StartPromptsTest, ASeasonIsOfferedOnceAndTheSettingsAreNamedADayLater) {
  const engine::DateTime summer(2025, 6, 21, 12);
  EXPECT_EQ(StartOn(summer.AddDays(-1)), "");
  EXPECT_EQ(StartOn(summer), "A new look!");
  Answer("Button1");
  EXPECT_EQ(StartOn(summer.AddHours(20)), "");
  EXPECT_EQ(StartOn(summer.AddDays(1.1)), "Make it yours");
  Answer("Button1");
  EXPECT_EQ(StartOn(summer.AddDays(2)), "");

  EXPECT_EQ(StartOn(engine::DateTime(2025, 9, 30, 12)), "A new look!");
  Answer("Button2");
  game->Tap("Set");
  game->Run(3.0);
  EXPECT_EQ(logic()->currentBackground()->name, "Walnut");
  EXPECT_EQ(logic()->currentCardBack()->name, "Teal");

  // Over the turn of the year it is one season.
  EXPECT_EQ(StartOn(engine::DateTime(2025, 12, 24, 12)), "A new look!");
  Answer("CheckBox");
  Answer("Button1");
  EXPECT_EQ(StartOn(engine::DateTime(2026, 1, 5, 12)), "Make it yours");
  Answer("Button1");
  EXPECT_EQ(StartOn(engine::DateTime(2026, 4, 5, 12)), "") << "the player wants no more";
}

TEST_F(StartPromptsTest, DarkModeIsNamedAtNightAndByDayToThoseWhoHaveIt) {
  const auto makeOld = [] { engine::Device::facts().appVersion = "1.1.0"; };
  EXPECT_EQ(StartOn(engine::DateTime(2025, 6, 3, 19, 58), makeOld), "");
  EXPECT_EQ(StartOn(engine::DateTime(2025, 6, 3, 20, 0), makeOld), "Easy on the eyes");
  Answer("Button2");
  const auto settings = QuarrowUIManager::gameInstance()->settingsMenu;
  ASSERT_TRUE(settings);
  EXPECT_TRUE(settings->GetAllListViewEntriesForID("SETTINGS_CUSTOMIZE_BACKGROUND")
                  .front()
                  ->GetComponentInChildren<ZORBadge>(engine::Among::All));
  EXPECT_EQ(StartOn(engine::DateTime(2025, 6, 4, 22), makeOld), "");

  const ZORLooks dark = logic()->playCustomizationOptions->GetDarkModeLooks();
  logic()->ChangeBackground(dark.background);
  logic()->ChangeCardVisuals(dark.cardFace, dark.cardBack, false);
  QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled = true;
  EXPECT_EQ(StartOn(engine::DateTime(2025, 6, 5, 5, 58), makeOld), "");
  EXPECT_EQ(StartOn(engine::DateTime(2025, 6, 5, 6, 0), makeOld), "Hello, daylight!");
  Answer("Button1");
  EXPECT_EQ(StartOn(engine::DateTime(2025, 6, 6, 12), makeOld), "");
}

// --- Seasons as a designer may set them ---

class ThemeEventsTest : public FreshGame {
 protected:
  ThemeEventsTest() { Add<StillApp>(); }
  void Season(const char* title, Month from, int32_t fromDay, Month to, int32_t toDay) {
    seasons->themeEventSpecifications.push_back(
        {.title = title, .startMonth = from, .startDay = fromDay, .endMonth = to, .endDay = toDay});
  }
  std::string On(int32_t month, int32_t day) {
    events->themeEventSpecs(seasons.get());
    const ZOREventPeriod* season = events->GetThemeEventForDate(engine::DateTime(2025, month, day));
    return season ? season->title : "none";
  }

  std::shared_ptr<ZORThemeEventSpecifications> seasons = engine::Make<ZORThemeEventSpecifications>();
  std::shared_ptr<ZORThemeEvents> events = engine::Make<ZORThemeEvents>();
};

TEST_F(ThemeEventsTest, AShorterSeasonTakesTheDaysOfALongerOne) {
  Season("Winter", Month::December, 1, Month::February, 28);
  Season("New Year", Month::December, 30, Month::January, 2);
  EXPECT_EQ(On(12, 29), "Winter");
  EXPECT_EQ(On(1, 1), "New Year");
  EXPECT_EQ(On(1, 3), "Winter");
  EXPECT_EQ(On(3, 1), "none");
  Season("Winter", Month::May, 1, Month::May, 2);
  EXPECT_EQ(On(12, 29), "none") << "two of a name";
}

TEST_F(ThemeEventsTest, ACloudCopyThatSaysNothingLeavesTheChoice) {
  ZORDictionaryStorage copy;
  events->MergeNewDataFromCloud(copy, nullptr);
  EXPECT_TRUE(events->inGameNotificationsEnabled());
  copy.SetBool("ZORThemeEvents_EnableInGameNotificationKey", false);
  events->MergeNewDataFromCloud(copy, nullptr);
  EXPECT_FALSE(events->inGameNotificationsEnabled());
}

}  // namespace
}  // namespace ZOR
