#include <algorithm>
#include <regex>
#include <set>

#include "cards/ZORDealAsset.h"
#include "cards/ZORDeck.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/device/Input.h"
#include "engine/device/Notifications.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

constexpr const char* ALMOST_WON =
    "AS 2S 3S 4S 5S 6S 7S AH 2H 3H 4H 5H 6H 7S AC 2C 3C 4C 5C 6C 7S AD 2D 3D 4D 5D 7S 6D";

// A player on a desktop, who plays and wins every day and presses the first button of every message.
class FirstSixtyDays : public FreshGame {
 protected:
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  static engine::Ref<QuarrowGameLogic> logic() { return QuarrowGameManager::AsGM()->gameLogic; }

  void Start(engine::DateTime time) {
    Open(time);
    Pass(2.0);
    const auto isFree = [] {
      const auto topmost = ui()->GetTopDisplayedView();
      return !topmost || topmost.As<ZORPlayMenuController>();
    };
    if (!isFree()) CloseTopmost();
    if (!QuarrowGameManager::AsGM()->isFreshInstall()) EXPECT_TRUE(isFree()) << "one box is enough";
    CloseAll();
  }
  void Open(engine::DateTime time) {
    game.reset();
    game.emplace("scenes/Main", engine::Screen::Device{.width = 540, .height = 1200}, [time] {
      Game::FailOnErrors();
      engine::Clock::Hold(time);
      engine::Notifications::permission(engine::NotificationPermission::Allowed);
    });
    ASSERT_TRUE(game->RunUntil([] { return QuarrowGameManager::AsGM()->isInitialized(); }));
  }
  // Runs few but long frames, which make the test faster.
  void Pass(double seconds) {
    for (double passed = 0.0; passed < seconds; passed += 0.1) game->Step(0.1);
  }
  void CloseTopmost() {
    const auto view = ui()->GetTopDisplayedView();
    if (view.As<ZORMessageBoxController>()) {
      boxes.insert(Game::Find("Title")->GetComponent<engine::Label>()->text());
      game->Tap("Button1");
    } else {
      boxes.insert(view.As<engine::Component>()->name());
      game->PressKey(engine::Key::Escape);
    }
    Pass(1.0);
    if (ui()->GetTopDisplayedView() != view) return;
    // Escape doesn't close this screen, so the player presses a button.
    const auto button = view.As<engine::Component>()->GetComponentInChildren<engine::Button>();
    if (button) game->Tap(button->object());
    Pass(1.0);
  }
  void CloseAll() {
    for (int i = 0; i < 12 && ui()->WillAnyViewBeShowing(); i++) CloseTopmost();
    ui()->DismissAllViewsImmediately();
    Pass(0.2);
  }
  void Win(const std::shared_ptr<QuarrowDeal>& deal) {
    deal->LoadEncodedDealOrder(ZORDealAsset::GetEncodedStringForDeal(ALMOST_WON));
    logic()->DealGame(deal, false);
    Pass(3.0);
    CloseAll();
    for (const auto& card : logic()->playfield()->deck()->myCards()) {
      if (card->ToSimpleString() == "6D") game->Tap(card->object());
    }
    Pass(1.0);
    for (int i = 0; i < 60 && !ui()->IsResultsUIShowing(); i++) {
      if (ui()->WillAnyViewBeShowing()) {
        CloseTopmost();  // a new level, or a first crown
      } else {
        game->Tap({30, 300});
        Pass(0.5);
      }
    }
    ASSERT_TRUE(ui()->IsResultsUIShowing());
    Pass(2.0);
    while (ui()->GetTopDisplayedView().As<ZORMessageBoxController>()) CloseTopmost();
    if (Game::Find("Next")) game->Tap("Next");
    Pass(3.0);
    CloseAll();
  }

  std::optional<Game> game;
  std::set<std::string> boxes;  // the titles of messages, and the names of other screens
};

TEST_F(FirstSixtyDays, ADesktopPlayerGetsOnlyUsefulMessages) {
  const engine::DateTime first(2025, 6, 4, 12);
  for (int day = 0; day < 60; day++) {
    SCOPED_TRACE(day);
    const engine::DateTime time = first.AddDays(day).AddHours(day % 5 == 4 ? 9 : 0);  // sometimes in the evening
    Start(time);
    Win(engine::Make<QuarrowDeal>(ZORDealBaseType::Random));
    Win(engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, time.date()));
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    if (HasFailure()) break;
  }
  // The list contains no question about consent, terms, privacy, updates, ratings or surveys.
  boxes.erase("Ready for more?");  // comes only after some time without other messages
  EXPECT_EQ(boxes,
            std::set<std::string>({"A garden of your own", "A new look!", "A streak freeze!", "All set",
                                   "Crowns left to win", "Make it yours", "Want a reminder?",
                                   "DailyStreakEndGame(Clone)", "EventPrompt(Clone)", "GenderPicker(Clone)",
                                   "Goals(Clone)", "HowToPlay(Clone)", "LevelUp(Clone)", "That day is yet to come"}));

  // After sixty days nearly every part of the game has saved something. Only dates and the number of starts may change
  // when the game is opened again.
  ZORDictionaryStorage saved, loaded;
  QuarrowGameManager::AsGM()->SaveMyData(saved);
  Open(first.AddDays(59).AddHours(10));
  QuarrowGameManager::AsGM()->SaveMyData(loaded);
  for (const auto& [key, value] : saved.GetDictionary()) {
    if (std::regex_search(key, std::regex("Date|LastRanTime|ession"))) continue;
    const auto* again = loaded.GetDictionary().Find(key);
    EXPECT_TRUE(again && *again == value) << key;
  }
}

}  // namespace
}  // namespace ZOR
