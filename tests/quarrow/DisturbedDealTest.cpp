#include <set>

#include "cards/ZORDealAsset.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/device/Input.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORUtil.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "winning/ZORGoalCompletedSequence.h"
#include "winning/ZORLevelUpSequence.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

using engine::Screen;

constexpr Screen::Device UPRIGHT{.width = 1080, .height = 1920}, LYING{.width = 1920, .height = 1080};

// The challenge of the day, two taps before its win. That is the first one today, and brings a level, a crown and a
// goal: so each step of a celebration follows.
class EventfulGame : public TableGame {
 public:
  EventfulGame() : TableGame(AlmostWonGame::DEAL, UPRIGHT) {
    const auto streak = ZORDailyStreakManager::instance();
    streak->LogDailyWinStreak(engine::DateTime(2025, 6, 3), false, false);
    const auto progression = ZORProgressionManager::instance();
    progression->ResetPlayerAccountData();
    progression->AddExpToPlayer(100, false, false);
    const auto goals = ZORGoalsManager::instance();
    goals->OnGoalsTutorialWasShown();
    goals->SetGoalNotificationsEnabled(true);
    goals->GetActiveGoalAtIndex(0)->currentGoalState(ZORGoal::GoalState::Achieved);
    engine::Notifications::permission(engine::NotificationPermission::Allowed);
  }

  static QuarrowUIManager& Ui() { return *QuarrowUIManager::gameInstance(); }

  void BeginToDeal() {
    const auto deal = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, engine::DateTime(2025, 6, 4));
    deal->LoadEncodedDealOrder(ZORDealAsset::GetEncodedStringForDeal(
        "AS 2S 3S 4S 5S 6S 7S AH 2H 3H 4H 5H 6H 7S AC 2C 3C 4C 5C 6C 7S AD 2D 3D 4D 7S 5D 6D"));
    logic()->DealGame(deal, false);
  }
  bool CanPlay() const {
    return logic()->CanCardsBeTouchedRightNow() && Ui().IsToolbarButtonsActive() && Ui().toolBar->IsToolbarShowing();
  }
  // As a player who closes whatever comes up. False when that leads nowhere.
  bool ComeToPlay() {
    for (int i = 0; i < 80 && !CanPlay(); ++i) {
      Run(0.25);
      if (!Ui().IsViewDisplayed() || Ui().IsViewAnimating()) continue;
      if (Ui().IsResultsUIShowing()) {
        Tap("Next");
      } else {
        PressKey(engine::Key::Escape);
      }
    }
    return CanPlay();
  }
  // The mini-shuffle may have left none that can move.
  glm::vec2 PlaceOfNextCard() {
    while (GetUsefulMovesList(logic()->GetBoard()).empty()) {
      logic()->PerformMiniShuffle();
      EXPECT_TRUE(ComeToPlay());
    }
    const int cell = GetUsefulMovesList(logic()->GetBoard()).begin()->from;
    return PlaceOf(playfield()->tableaus()[cell]->GetTopCard()->object());
  }
  // What stands on the screen besides cards and notices.
  static std::set<std::string> Views() {
    std::set<std::string> names;
    for (const engine::Transform* view : Ui().uiRoot->children()) {
      const std::string& name = view->name();
      const bool isUnseen = name == "Hint Banner" || name == "Loading Indicator";  // once they were needed
      if (view->object()->isActive() && !isUnseen && !name.ends_with("Toast(Clone)")) names.insert(name);
    }
    return names;
  }
  std::string CurrentStep() const {
    const auto* step = logic()->winningSequencesQueue->currWinningSequence().get();
    return step ? engine::TypeNameOf(typeid(*step)) : "";
  }

  glm::vec2 touched{540, 400};
};

// How a player, a device or a server gets in the way.
struct Disturbance {
  const char* name;
  void (*happen)(EventfulGame& game);
};
constexpr Disturbance DISTURBANCES[] = {
    {"a turn", [](EventfulGame& game) { game.Resize(Screen::width() < Screen::height() ? LYING : UPRIGHT); }},
    {"a pulled window",
     [](EventfulGame& game) {
       const bool isWide = Screen::width() > 1500;  // as a tablet is
       for (int i = 0; i <= 10; ++i) {
         const int share = isWide ? 10 - i : i;
         Screen::Simulate(Screen::Device{.width = 1080 + 100 * share, .height = 1920 - 30 * share, .dpi = 200.0f});
         game.Step();
       }
     }},
    {"a hiccup", [](EventfulGame& game) { game.Step(1.0); }},
    {"a pause",
     [](EventfulGame& game) {
       engine::Frame::Pause(true);
       engine::Frame::Pause(false);
       game.Step();
     }},
    {"a night",
     [](EventfulGame& game) {
       engine::Frame::Pause(true);
       engine::Clock::Wait(20 * 3600.0);
       engine::Frame::Pause(false);
       game.Step();
     }},
    {"news from another device",
     [](EventfulGame& game) {
       const auto app = QuarrowGameManager::AsGM();
       app->SavePreferences({.force = true});
       ZORPlayerPrefs news(ZORUtil::GetPersistentDataPath()), before(ZORUtil::GetPersistentDataPath());
       for (ZORPlayerPrefs* copy : {&news, &before}) {
         ASSERT_TRUE(
             copy->DecompressAndDeserialize(ZORStorageManager::instance()->GetSerializedAndCompressedPlayerPrefs()));
       }
       app->MergeNewDataFromCloud(news, &before);
       game.Step();
     }},
    {"a second tap",
     [](EventfulGame& game) {
       game.Press(game.touched, 1);  // one finger may still hold a card
       game.Release(1);
     }},
    {"Escape", [](EventfulGame& game) { game.PressKey(engine::Key::Escape); }},
    {"another finger on a card",
     [](EventfulGame& game) {
       const glm::vec2 place = Game::PlaceOf(game.Card("6D")->object());
       game.Press(place, 1);
       game.Move(place + glm::vec2(0.0f, 150.0f), 1);
       game.Run(0.1);
       game.Release(1);
     }},
};

// Each of them, at each moment of a deal and of its celebration.
TEST(DisturbedDealTest, GoesOnToItsEnd) {
  for (const Disturbance& disturbance : DISTURBANCES) {
    SCOPED_TRACE(disturbance.name);
    if (getenv("ONLY") && std::string(getenv("ONLY")) != disturbance.name) continue;
    EventfulGame game;
    Game::FailOnErrors();
    const auto logic = game.logic();
    const auto statistics = std::dynamic_pointer_cast<QuarrowStatistics>(logic->stats());
    const int32_t wins = statistics->GetNumGamesEverWon(), losses = statistics->GetNumGamesEverLost();
    const std::set<std::string> views = game.Views();
    const auto touch = [&game](glm::vec2 place) {
      game.touched = place;
      game.Tap(place);
    };
    const auto disturb = [&](const char* moment) {
      disturbance.happen(game);
      EXPECT_TRUE(game.ComeToPlay()) << moment;
    };

    game.BeginToDeal();
    const auto deal = logic->currDeal();
    game.Run(0.25);
    disturb("while it is dealt");
    game.touched = Game::PlaceOf(game.Card("5D")->object());
    game.Press(game.touched);
    game.Move(game.touched + glm::vec2(0.0f, 150.0f));
    game.Run(0.1);
    disturbance.happen(game);
    game.Release();
    disturb("while a card is held");
    touch(Game::PlaceOf(Game::Find("Hint")));
    game.Run(0.4);
    disturb("while a hint shows");
    touch(Game::PlaceOf(Game::Find("Play")));
    game.Run(0.3);
    disturb("while a dialog is open");
    logic->PerformMiniShuffle();
    game.Run(0.3);
    disturb("while cards are shuffled");
    EXPECT_EQ(logic->currDeal(), deal);
    for (int i = 0; i < 20 && !logic->IsWaitingOnAnimationForGameWon(); ++i) {
      touch(game.PlaceOfNextCard());
      game.Run(0.05);
      if (!logic->IsWaitingOnAnimationForGameWon()) disturb("while a card is on its way");
    }
    disturbance.happen(game);  // while the last card is

    std::string seen;
    game.touched = {540, 300};
    for (int i = 0; i < 10 && !game.Ui().IsResultsUIShowing(); ++i) {
      ASSERT_TRUE(game.RunUntil([&] { return !game.CurrentStep().empty(); }))
          << testing::PrintToString(game.Views()) << seen << logic->IsWaitingOnAnimationForGameWon() << game.CanPlay()
          << logic->IsDoingWinningSequence() << " " << statistics->GetNumGamesEverWon();
      const std::string step = game.CurrentStep();
      seen += step + " ";
      game.Run(0.4);
      EXPECT_EQ(game.CurrentStep(), step) << "it went by in a moment";
      disturbance.happen(game);
      for (int j = 0; j < 80 && game.CurrentStep() == step; ++j) {
        game.Run(0.25);
        for (const char* button : {"Done", "Close"}) {
          if (Game::Find(button)) game.Tap(button);
        }
      }
    }
    for (const char* step : {"QuickVictory", "LevelUp", "DailyStreak", "Crown", "GoalCompleted"}) {
      EXPECT_NE(seen.find(step), std::string::npos) << step << " is missing in " << seen;
    }
    EXPECT_TRUE(game.Ui().IsResultsUIShowing());
    disturb("while its results show");
    game.Run(1.0);
    EXPECT_EQ(game.Views(), views);
    EXPECT_EQ(statistics->GetNumGamesEverWon(), wins + 1);
    EXPECT_EQ(statistics->GetNumGamesEverLost(), losses);
  }
}

}  // namespace
}  // namespace ZOR
