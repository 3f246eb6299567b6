#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "harness/Game.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

// A new player learns the game on a phone, plays, reads everything that comes up, and goes on.
class FirstEveningTest : public testing::Test {
 protected:
  static QuarrowUIManager& ui() { return *QuarrowUIManager::gameInstance(); }
  static QuarrowGameLogic& logic() { return *QuarrowGameManager::AsGM()->gameLogic; }

  void SetUp() override {
    ASSERT_TRUE(game.RunUntil([] { return ui().GetTopDisplayedView() && !ui().IsViewAnimating(); }));
    while (ui().GetTopDisplayedView()) Answer();
  }
  // Runs long frames, because a whole evening takes long.
  void Pass(double seconds) {
    for (double passed = 0.0; passed < seconds; passed += 0.05) game.Step(0.05);
  }
  void Answer() {
    const auto view = ui().GetTopDisplayedView().As<engine::Component>();
    const auto buttons = view->GetComponents<engine::Button>(engine::Scope::Children, engine::Among::Active);
    for (const char* name : {"Next", "Button1", "Done", "Close"}) {
      for (const auto& button : buttons) {
        if (button->name() != name || !button->interactable() || !button->object()->isActiveInTree()) continue;
        game.Tap(button->object());
        return Pass(1.0);
      }
    }
    game.Tap({540, 200});
    Pass(1.0);
  }
  void WinDeal() {
    ASSERT_TRUE(game.RunUntil([] { return logic().CanCardsBeTouchedRightNow(); }, 20.0));
    Pass(0.5);  // the player looks at the cards
    std::vector<QuarrowMove> moves = FindSolution(logic().GetBoard());
    for (size_t move = 0; logic().IsGameInProgress() && !logic().HasGameBeenWon(); ++move) {
      // A tutorial deal has a shuffle of its own, so its solution can't be found in advance.
      const QuarrowUsefulMoves useful = GetUsefulMovesList(logic().GetBoard());
      const QuarrowMove next = logic().IsTutorialDeal() ? (useful.empty() ? QuarrowMove() : useful[0]) : moves.at(move);
      if (next.IsNone()) {
        game.Tap("Shuffle");
        ASSERT_TRUE(game.RunUntil([] { return !logic().IsMiniShuffleAnimating(); }));
      } else {
        game.Tap(logic().GetTableau(QuarrowBoard::Row(next.from), QuarrowBoard::Column(next.from))->object());
      }
      Pass(0.5);
    }
  }
  // Returns the names of all screens that come up until the next deal.
  std::string GoOn() {
    std::string seen;
    EXPECT_TRUE(game.RunUntil([] { return !logic().IsGameInProgress(); }));
    for (int i = 0; i < 200 && !logic().IsGameInProgress(); ++i) {
      Pass(0.25);
      if (!ui().GetTopDisplayedView()) continue;
      Pass(3.0);
      EXPECT_TRUE(game.RunUntil([] { return !ui().IsViewAnimating(); }));
      const std::string name = ui().GetTopDisplayedView().As<engine::Component>()->name();
      seen += name.substr(0, name.find('(')) + " ";
      Answer();
    }
    return seen;
  }

  Game game{"scenes/Main"};
};

// Each text names the screens that come up after one win, in their order.
TEST_F(FirstEveningTest, EachWinBringsOnePieceOfNews) {
  for (int lesson = 0; lesson < 3; ++lesson) {
    WinDeal();
    ASSERT_TRUE(game.RunUntil([] { return !logic().HasGameBeenWon(); }, 20.0));
  }
  ASSERT_FALSE(logic().IsTutorialDeal());
  for (const char* news : {"DailyStreakEndGame DailyStreakPrompt Results ", "LevelUp Results ", "Results ",
                           "Goals LevelUp MessageBox Goals Results "}) {
    WinDeal();
    EXPECT_EQ(GoOn(), news);
  }
}

}  // namespace
}  // namespace ZOR
