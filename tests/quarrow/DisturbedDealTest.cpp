#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <vector>

#include "cards/ZORDealAsset.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/device/Input.h"
#include "engine/scene/Frame.h"
#include "engine/ui/PointerSystem.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORUtil.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

using engine::Screen;

// A daily challenge, three taps before its win. The win is the first one of its day and brings a level, a crown and a
// goal, so that each step of a celebration follows.
class EventfulGame : public AlmostWonGame {
 public:
  EventfulGame() {
    const auto goals = ZORGoalsManager::instance();
    goals->OnGoalsTutorialWasShown();
    goals->SetGoalNotificationsEnabled(true);
  }

  static QuarrowUIManager& Ui() { return *QuarrowUIManager::gameInstance(); }

  void BeginToDeal(engine::DateTime day) {
    BeginAt(100);
    ZORDailyStreakManager::instance()->SetLastSeenWinAnimationsDay({});
    ZORGoalsManager::instance()->GetActiveGoalAtIndex(0)->currentGoalState(ZORGoal::GoalState::Achieved);
    const auto deal = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, day);
    deal->LoadEncodedDealOrder(ZORDealAsset::GetEncodedStringForDeal(
        "AS 2S 3S 4S 5S 6S 7S AH 2H 3H 4H 5H 6H 7S AC 2C 3C 4C 5C 6C 7S AD 2D 3D 7S 4D 5D 6D"));
    logic()->DealGame(deal, false);
  }
  // Runs long frames, which make the test faster.
  void Pass(double seconds) {
    for (; seconds > 0.0; seconds -= 0.05) Step(0.05);
  }
  bool CanPlay() const {
    return logic()->CanCardsBeTouchedRightNow() && Ui().IsToolbarButtonsActive() && Ui().toolBar->IsToolbarShowing() &&
           !engine::PointerSystem::current()->IsFirstMoment();
  }
  // Closes everything that comes up, until cards can be played. Returns false if that never happens.
  bool ComeToPlay() {
    for (int i = 0; i < 80 && !CanPlay(); ++i) {
      Pass(0.25);
      if (!Ui().IsViewDisplayed() || Ui().IsViewAnimating()) continue;
      if (Ui().IsResultsUIShowing() && !IsAsked()) {
        Tap("Next");
      } else {
        PressKey(engine::Key::Escape);
      }
    }
    return CanPlay();
  }
  static bool IsAsked() { return Ui().IsShowingUI<ZORMessageBoxController>(); }
  void Touch(glm::vec2 place) {
    touched = place;
    Tap(place);
  }
  void PlayCard() {
    while (GetUsefulMovesList(logic()->GetBoard()).empty()) {  // after a mini-shuffle there may be no move
      logic()->PerformMiniShuffle();
      EXPECT_TRUE(ComeToPlay());
    }
    const int cell = GetUsefulMovesList(logic()->GetBoard()).begin()->from;
    Touch(PlaceOf(playfield()->tableaus()[cell]->GetTopCard()->object()));
  }
  // Returns the names of all views on the screen, except notices.
  static std::set<std::string> Views() {
    std::set<std::string> names;
    for (const engine::Transform* view : Ui().uiRoot->children()) {
      const std::string& name = view->name();
      // These two views stay after their first use, but they are invisible then.
      const bool isUnseen = name == "Hint Banner" || name == "Loading Indicator";
      if (view->object()->isActive() && !isUnseen && !name.ends_with("Toast(Clone)")) names.insert(name);
    }
    return names;
  }
  // Returns the name of the celebration's current step.
  std::string CurrentStep() const {
    const auto* step = logic()->winningSequencesQueue->currWinningSequence().get();
    return step ? engine::TypeNameOf(typeid(*step)) : "";
  }

  glm::vec2 touched{540, 400};  // the place of the last touch
};

// Something that a player, the device or a server may do at any moment.
struct Disturbance {
  const char* name;
  void (*happen)(EventfulGame& game);
};
constexpr Disturbance DISTURBANCES[] = {
    {"nothing", [](EventfulGame&) {}},  // shows how long each step lasts undisturbed
    {"a turn", [](EventfulGame& game) { game.Resize({.width = Screen::height(), .height = Screen::width()}); }},
    {"a pulled window",
     [](EventfulGame& game) {
       const int way = Screen::width() > 1500 ? -1 : 1;  // until the window is as wide as a tablet, and back
       for (int i = 0; i < 12; ++i) {
         Screen::Simulate(
             Screen::Device{.width = Screen::width() + 80 * way, .height = Screen::height() - 30 * way, .dpi = 200});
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
    {"a night of which only the clock tells",
     [](EventfulGame& game) {
       if (game.logic()->IsWaitingOnAnimationForGameWon()) return;  // the win would count for the next day
       engine::Clock::Wait(20 * 3600.0);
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
       game.Press(game.touched, 1);  // with another finger, since the first one may still hold a card
       game.Release(1);
     }},
    {"a gesture of the system",
     [](EventfulGame& game) {
       engine::Input::TouchCanceled(0);
       game.Step();
       game.Step();
     }},
    {"a question",
     [](EventfulGame& game) {
       game.Ui().ShowNewFeaturesPopup();
       game.Step();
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

class DisturbedDealTest : public testing::Test {
 protected:
  // Plays until the last card has been moved, and disturbs the deal at many moments.
  void Play(const Disturbance& disturbance) {
    const auto disturb = [&](const char* moment) {
      disturbance.happen(game);
      EXPECT_TRUE(game.ComeToPlay()) << moment;
    };
    game.Pass(0.25);
    disturb("while it is dealt");
    game.touched = Game::PlaceOf(game.Card("4D")->object());
    game.Press(game.touched);
    game.Move(Game::PlaceOf(game.Card("3D")->object()));
    game.Move(0.5f * (game.touched + Game::PlaceOf(game.Card("3D")->object())));  // the card could be dropped here
    const QuarrowBoard board = game.logic()->GetBoard();
    disturbance.happen(game);
    const bool isTakenAway = game.Ui().IsViewDisplayed() || engine::Input::touches().empty();
    game.Release();
    if (isTakenAway) EXPECT_EQ(game.logic()->GetBoard(), board) << "a card was played that nobody let go";
    disturb("while a card is held");
    game.Touch(Game::PlaceOf(Game::Find("Hint")));
    game.Pass(0.4);
    disturb("while a hint shows");
    game.Touch(Game::PlaceOf(Game::Find("Play")));
    game.Pass(0.3);
    disturb("while a dialog is open");
    game.logic()->PerformMiniShuffle();
    game.Pass(0.3);
    disturb("while cards are shuffled");
    for (int i = 0; i < 20; ++i) {
      game.PlayCard();
      game.Run(0.05);
      if (game.logic()->IsWaitingOnAnimationForGameWon()) return disturbance.happen(game);
      disturb("while a card is on its way");
    }
    FAIL() << "the last card can't be played";
  }

  // Waits until the results open. Every third step of the celebration is disturbed, and the others must last as long as
  // usual.
  void Celebrate(const Disturbance& disturbance, int firstDisturbed) {
    game.touched = {540, 300};
    EXPECT_TRUE(game.RunUntil([this] { return !game.CurrentStep().empty(); }));
    std::string seen, step;
    while (seen.size() < 1000 && !(step = game.CurrentStep()).empty()) {
      seen += step + " ";
      const auto known = std::ranges::find(usual, step, &Step::name);
      const auto place = known - usual.begin();
      const bool isDisturbed = place % 3 == firstDisturbed;
      const double start = engine::Clock::unscaledTime();
      game.Run(0.4);
      if (isDisturbed) disturbance.happen(game);
      for (int i = 0; i < 200 && game.CurrentStep() == step; ++i) {
        game.Pass(0.1);
        if (game.IsAsked()) game.PressKey(engine::Key::Escape);
        for (const char* button : {"Done", "Close"}) {
          if (Game::Find(button)) game.Tap(button);
        }
      }
      const double seconds = engine::Clock::unscaledTime() - start;
      if (known == usual.end()) {
        usual.push_back({step, seconds});
      } else if (!isDisturbed && place > 0) {  // the first step may end early
        EXPECT_GT(seconds, known->seconds - 0.6) << step << " is cut short";
      }
    }
    for (const char* always : {"LevelUp", "DailyStreak", "Crown"}) {
      EXPECT_NE(seen.find(always), std::string::npos) << always << " is missing among " << seen;
    }
    EXPECT_TRUE(game.Ui().IsResultsUIShowing());
  }

  EventfulGame game;
  struct Step {
    std::string name;
    double seconds;
  };
  std::vector<Step> usual;  // the steps of an undisturbed celebration
};

// Tries each disturbance at many moments of a deal and of its celebration.
TEST_F(DisturbedDealTest, GoesOnToItsEnd) {
  Game::FailOnErrors();
  const auto statistics = std::dynamic_pointer_cast<QuarrowStatistics>(game.logic()->stats());
  const std::set<std::string> views = game.Views();
  engine::DateTime day{2025, 6, 4};
  for (const Disturbance& disturbance : DISTURBANCES) {
    SCOPED_TRACE(disturbance.name);
    for (int firstStep = 0; firstStep < 3; ++firstStep) {
      game.BeginToDeal(day);
      day = day.AddDays(-1);
      const auto deal = game.logic()->currDeal();
      const int32_t wins = statistics->GetNumGamesEverWon(), losses = statistics->GetNumGamesEverLost();
      Play(firstStep == 0 ? disturbance : DISTURBANCES[0]);
      EXPECT_EQ(game.logic()->currDeal(), deal);
      Celebrate(disturbance, firstStep);
      game.Pass(0.3);
      disturbance.happen(game);  // while the results show
      ASSERT_TRUE(game.ComeToPlay());
      game.Pass(1.0);
      EXPECT_EQ(game.Views(), views);
      EXPECT_EQ(statistics->GetNumGamesEverWon(), wins + 1);
      EXPECT_EQ(statistics->GetNumGamesEverLost(), losses);
    }
  }
}

}  // namespace
}  // namespace ZOR
