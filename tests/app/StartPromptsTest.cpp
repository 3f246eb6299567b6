#include "app/ZORPrivacyPolicy.h"
#include "app/ZORTermsOfServiceUpdatePrompt.h"
#include "app/ZORThemeEventSpecifications.h"
#include "app/ZORThemeEvents.h"
#include "app/ZORUpdateAppPrompt.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealDescription.h"
#include "cards/ZORLooks.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

// What players are told when they start the game again, on days and at hours that the test chooses.
class StartPromptsTest : public FreshGame {
 protected:
  // The player knows the game already and has switched events off.
  StartPromptsTest() {
    StartOn(engine::DateTime(2025, 4, 2, 12));
    logic()->DealGameForDealDescription({ZORDealBaseType::Random, ""});
    game->Run(3.0);
    QuarrowGameManager::AsGM()->baseSettings().eventsEnabled = false;
  }

  // Starts the game at this time and returns the title of the message that shows, if any.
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

TEST_F(StartPromptsTest, LooksOfASeasonAreOfferedOnceAndTheirSettingsADayLater) {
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
  EXPECT_TRUE(game->RunUntil([] { return logic()->currentCardBack()->name == "Teal"; }));
  EXPECT_EQ(logic()->currentBackground()->name, "Walnut");

  // The background and card back for winter are offered only once, although the season goes on in the new year.
  EXPECT_EQ(StartOn(engine::DateTime(2025, 12, 24, 12)), "A new look!");
  Answer("CheckBox");
  game->PressKey(engine::Key::Escape);  // closes the message like its button
  game->Run(1.0);
  EXPECT_EQ(StartOn(engine::DateTime(2026, 1, 5, 12)), "Make it yours");
  Answer("Button1");
  EXPECT_EQ(StartOn(engine::DateTime(2026, 4, 5, 12)), "") << "the player wants no more";
}

TEST_F(StartPromptsTest, DarkModeIsOfferedAtNightAndLightModeByDay) {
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

TEST_F(ThemeEventsTest, ACloudCopyWithoutTheSettingKeepsThePlayersChoice) {
  ZORDictionaryStorage copy;
  events->MergeNewDataFromCloud(copy, nullptr);
  EXPECT_TRUE(events->inGameNotificationsEnabled());
  copy.SetBool("ZORThemeEvents_EnableInGameNotificationKey", false);
  events->MergeNewDataFromCloud(copy, nullptr);
  EXPECT_FALSE(events->inGameNotificationsEnabled());
}

// Sets remote parameters that announce new terms or a new version of the game.
Game::Preparation Announce(const std::string& terms, int32_t version = 0) {
  return [=] {
    constexpr const char* kLibrary = "com.kestrine.advertising.EngineAdControl";
    engine::Phone::Answer(kLibrary, "getAdparamString", [terms](const engine::JavaCall& call) {
      const bool isAsked = call.Argument<std::string>(0) == "TermsOfServiceUpdatePromptVersion" && !terms.empty();
      return isAsked ? terms : call.Argument<std::string>(1);
    });
    engine::Phone::Answer(kLibrary, "getAdparamInt", [version](const engine::JavaCall& call) {
      return call.Argument<std::string>(0) == "UpdatePromptVersionNumber" ? version : call.Argument<int32_t>(1);
    });
  };
}

// Sets remote parameters that open more months of daily challenges in June 2025.
void AnnounceCampaign() {
  engine::Phone::Answer("com.kestrine.advertising.EngineAdControl", "getAdparamString",
                        [](const engine::JavaCall& call) -> std::string {
                          const auto name = call.Argument<std::string>(0);
                          if (name == "DCC_StartDate") return "6/1/2025";
                          if (name == "DCC_EndDate") return "6/30/2025";
                          return name == "DCC_EventID" ? "june" : call.Argument<std::string>(1);
                        });
}

TEST_F(StartPromptsTest, NewTermsHaveToBeAcceptedOnce) {
  const engine::DateTime day(2025, 6, 4, 12);
  EXPECT_EQ(StartOn(day, Announce("2026")), "Quarrow Solitaire");
  EXPECT_EQ(StartOn(day.AddDays(1), Announce("2026")), "Quarrow Solitaire") << "nothing was accepted yet";
  Answer("Button1");
  EXPECT_EQ(StartOn(day.AddDays(2), Announce("2026")), "");
  EXPECT_EQ(StartOn(day.AddDays(3)), "") << "nothing is announced any more";
}

TEST_F(StartPromptsTest, ANewVersionIsOfferedOnThreeDays) {
  const engine::DateTime start(2025, 6, 4, 12);
  const int32_t next = engine::Device::facts().appVersionCode + 1;
  for (const double day : {1.0, 2.0, 3.0}) {
    EXPECT_EQ(StartOn(start.AddDays(day), Announce({}, next)), "Update available") << day;
    Answer("Button1");
    StartOn(start.AddDays(day - 9000), Announce({}, next));  // an empty battery has reset the clock
    EXPECT_EQ(StartOn(start.AddDays(day + 0.1), Announce({}, next)), "") << day;
  }
  EXPECT_EQ(StartOn(start.AddDays(4), Announce({}, next)), "");
  EXPECT_EQ(StartOn(start.AddDays(4.1), Announce({}, next + 1)), "Update available") << "a still newer one";
  Answer("Button2");
  EXPECT_EQ(StartOn(start.AddDays(5), Announce({}, next + 1)), "");
  EXPECT_EQ(StartOn(start.AddDays(6), Announce({}, next - 1)), "");
}

TEST_F(StartPromptsTest, TheFirstStartOfADayAnnouncesOneEventAndFirstTheOneThatEndsFirst) {
  StartOn(engine::DateTime(2025, 4, 15, 9));
  QuarrowGameManager::AsGM()->baseSettings().eventsEnabled = true;
  std::vector<engine::DateTime> ends;
  for (const int32_t day : {16, 17}) {
    for (const int32_t hour : {9, 18}) {
      StartOn(engine::DateTime(2025, 4, day, hour));
      const auto news = engine::Scenes::FindComponent<ZOREventsPromptController>();
      EXPECT_EQ(static_cast<bool>(news), hour == 9) << day;
      if (news) ends.push_back(news->prompt().event->GetEventEndTime());
    }
  }
  EXPECT_TRUE(std::ranges::is_sorted(ends));
}

TEST_F(StartPromptsTest, WhateverComesUpBetweenTwoDealsLeadsToThePlayMenuOnce) {
  const auto wantEvents = [] { QuarrowGameManager::AsGM()->baseSettings().eventsEnabled = true; };
  const struct {
    const char* name;
    engine::DateTime time;
    Game::Preparation prepare = nullptr;
    std::function<void()> playBefore = nullptr;
    const char* next = nullptr;  // the title of the box that follows, whatever the answer
  } kStarts[] = {
      {"season", engine::DateTime(2025, 6, 21, 12)},
      {"looks", engine::DateTime(2025, 6, 22, 15), nullptr,
       [this] {
         StartOn(engine::DateTime(2025, 6, 21, 12));
         Answer("Button1");
       }},
      {"night", engine::DateTime(2025, 6, 3, 20), [] { engine::Device::facts().appVersion = "1.1.0"; }},
      {"terms", engine::DateTime(2025, 6, 4, 12), Announce("2026")},
      {"version", engine::DateTime(2025, 6, 4, 12), Announce({}, engine::Device::facts().appVersionCode + 1)},
      {"campaign", engine::DateTime(2025, 6, 4, 12), AnnounceCampaign},
      {"event", engine::DateTime(2025, 4, 16, 9), nullptr, wantEvents},
      {"garden", engine::DateTime(2026, 3, 7, 12), nullptr, wantEvents},
      {"souvenirs", engine::DateTime(2026, 3, 16, 12), nullptr,
       [wantEvents] {
         wantEvents();
         ZORDictionaryStorage journeys;
         journeys.SetBool("shouldSeeTravelSouvenirNewFeaturePrompt", true);
         ZORTravelSouvenirEventsManager::instance()->LoadMyData(journeys);
       }},
      {"streak", engine::DateTime(2025, 6, 21, 12), nullptr,
       [] {
         ZORDictionaryStorage days;
         days.SetString("dailyWinStreakWeekData", "20250619,");
         days.SetString("dailyWinStreakFreezeWeekData", "20250620,");
         ZORDailyStreakManager::instance()->LoadMyData(days);
       },
       "A new look!"},
  };
  QuarrowGameManager::AsGM()->ClearCurrDeal();
  QuarrowGameManager::AsGM()->SavePreferences({.force = true});
  game.reset();
  const std::string saved = root + "Saved";
  std::filesystem::rename(root, saved);
  for (const auto& start : kStarts) {
    for (size_t way = 0, numWays = 1; way < numWays; ++way) {
      game.reset();
      std::filesystem::remove_all(root);
      std::filesystem::copy(saved, root, std::filesystem::copy_options::recursive);
      if (start.playBefore) {
        StartOn(engine::DateTime(2025, 4, 15, 12));
        start.playBefore();
      }
      StartOn(start.time, start.prepare);
      const auto ui = ZAVUIManager::instance();
      const auto isMenuOpen = [&] { return ui->GetTopDisplayedView() == ui->playMenu; };
      const auto box = ui->GetTopDisplayedView().As<engine::Component>();
      ASSERT_TRUE(box && !isMenuOpen()) << start.name;

      // Closes the box by each of its buttons in turn, and at last by Escape.
      const auto buttons = box->GetComponents<engine::Button>(engine::Scope::Children, engine::Among::Active);
      numWays = buttons.size() + 1;
      const bool isByKey = way == buttons.size();
      const std::string name = isByKey ? "Escape" : buttons[way]->object()->name();
      SCOPED_TRACE(start.name + (", " + name));
      isByKey ? game->PressKey(engine::Key::Escape) : game->Tap(buttons[way]->object());
      game->Run(1.0);
      if (start.next) EXPECT_EQ(Message(), start.next);

      // Closes the screens that the button has opened.
      for (int i = 0; i < 4 && !isMenuOpen() && !logic()->IsGameInProgress(); ++i) {
        const bool isDealOnItsWay = !ui->IsInputEnabled();
        EXPECT_TRUE(ui->WillAnyViewBeShowing() || isDealOnItsWay) << "an empty table";
        game->PressKey(engine::Key::Escape);
        game->Run(1.0);
      }
      EXPECT_FALSE(ui->IsViewDisplayed(ui->playMenu) && logic()->IsGameInProgress()) << "it lies over the new deal";
      if (!isMenuOpen()) continue;
      game->Run(1.0);
      game->PressKey(engine::Key::Escape);
      game->Run(2.0);
      EXPECT_FALSE(ui->WillAnyViewBeShowing()) << "who closes the menu wants the table";
    }
  }
  std::filesystem::remove_all(saved);
}

TEST(LegalPromptsTest, LooksRightEverywhere) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    engine::SceneObject::Create("App")->AddComponent<StillApp>();
    const auto check = [&](const char* name) {
      game.Settle();
      game.Check(name);
      game.ui()->DismissAllViewsImmediately();
    };
    engine::Make<ZORPrivacyPolicy>()->ShowPrivacyPolicyMessageBox(nullptr);
    check("prompt privacy");
    engine::Make<ZORTermsOfServiceUpdatePrompt>()->Show();
    check("prompt terms");
    engine::Make<ZORUpdateAppPrompt>()->Show();
    check("prompt update");
  });
}

}  // namespace
}  // namespace ZOR
