#include <cstdlib>
#include <optional>

#include "cards/ZORCard.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORUtil.h"
#include "goals/ZORGoalsManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/ScreenGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

constexpr QuarrowMove kMiniShuffle;

// Plays the real game by touching its screen.
class Player {
 public:
  explicit Player(const engine::Screen::Device& screen = {}) : game("scenes/Main", screen) {
    engine::Random::General().Seed(1);
    const auto app = QuarrowGameManager::AsGM();
    EXPECT_TRUE(game.RunUntil([&] { return app->isInitialized(); }));
    logic = app->gameLogic;
    game.Run(1.0);
  }

  void Press(const char* name) {
    const auto button = engine::Scenes::FindObject(name, engine::Among::Active);
    ASSERT_TRUE(button) << name;
    game.Tap(button);
    game.Run(0.5);
  }
  void ReadHowToPlay() {
    Press("Next");
    Press("Next");
    Press("LetsGo");
    WaitUntilDealt();
  }
  void WaitUntilDealt() {
    ASSERT_TRUE(game.RunUntil([this] { return logic->CanCardsBeTouchedRightNow(); }));
    game.Run(0.5);
  }

  // Returns a way to win from here, if one is easy to find.
  std::optional<std::vector<QuarrowMove>> FindWay() {
    for (int tries = 0; tries < 2000; ++tries) {
      QuarrowBoard board = logic->GetBoard();
      std::vector<QuarrowMove> way;
      bool canShuffle = logic->CanPerformMiniShuffle();
      while (true) {
        const QuarrowUsefulMoves moves = GetUsefulMovesList(board);
        if (!moves.empty()) {
          way.push_back(moves[random.Next(0, moves.size())]);
          board.Move(way.back());
        } else if (canShuffle && !board.HasGameBeenWon()) {
          way.push_back(kMiniShuffle);
          canShuffle = false;
          std::vector<QuarrowCard> cards = GetMiniShuffleCards(board);
          const QuarrowDeal& deal = *logic->currDeal();
          if (!deal.PerformCustomMiniShuffle(0, cards)) ListExtensions::Shuffle(cards, deal.GetMiniShuffleSeed(0));
          PerformMoves(board, GetMiniShuffleMoves(board, cards));
        } else {
          break;
        }
      }
      if (board.HasGameBeenWon()) return way;
    }
    return std::nullopt;
  }

  // Makes the move, by tap and by drag in turn.
  void Make(const QuarrowMove& move) {
    if (move == kMiniShuffle) {
      Press("Shuffle");
      WaitUntilDealt();
      return;
    }
    const QuarrowBoard before = logic->GetBoard();
    isDragging = !isDragging;
    if (isDragging) {
      game.Drag(PlaceOf(move.from), PlaceOf(move.to));
    } else {
      game.Tap(PlaceOf(move.from));
    }
    QuarrowBoard after = before;
    after.Move(move);
    ASSERT_EQ(logic->GetBoard(), after);
    // Undo waits while a complete row is celebrated.
    game.Run(after.GetNumSuitsComplete() > before.GetNumSuitsComplete() ? 2.0 : 1.0);
    if (after.HasGameBeenWon()) return;
    for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
      if (!after.IsLocked(cell, QuarrowLoneAces::Movable)) continue;
      EXPECT_EQ(CellAt(cell)->GetTopCard()->GetRightVertexColor(), QuarrowGameLogic::CARD_SHADED_COLOR);
    }
  }
  void Win() {
    const auto way = FindWay();
    ASSERT_TRUE(way);
    for (const QuarrowMove& move : *way) {
      Make(move);
      if (testing::Test::HasFatalFailure()) return;
    }
    ASSERT_TRUE(game.RunUntil([this] { return !logic->gameWonPendingAnim(); }));
  }

  engine::Ref<QuarrowTableauCardStack> CellAt(int cell) const {
    return logic->GetTableau(QuarrowBoard::Row(cell), QuarrowBoard::Column(cell));
  }
  glm::vec2 PlaceOf(int cell) const { return game.PlaceOf(CellAt(cell)->object()); }

  Game game;
  engine::Ref<QuarrowGameLogic> logic;

 private:
  engine::Random random{1};
  bool isDragging = false;
};

// Everything on the table that must be the same after a pause.
struct Table {
  explicit Table(const QuarrowGameLogic& logic)
      : board(logic.GetBoard()),
        movesMade(logic.logicState().movesMade),
        canUndo(logic.logicState().moveDataStack.size()),
        canShuffle(logic.CanPerformMiniShuffle()) {}
  bool operator==(const Table&) const = default;

  QuarrowBoard board;
  int32_t movesMade;
  size_t canUndo;
  bool canShuffle;
};

using WholeDeals = FreshGame;

TEST_F(WholeDeals, ANewPlayerLearnsAndWins) {
  Player player;
  player.ReadHowToPlay();
  for (int deal = 1; deal <= 3; ++deal) {
    player.WaitUntilDealt();
    ASSERT_TRUE(player.logic->IsTutorialDeal()) << deal;
    player.Win();
    if (HasFatalFailure()) FAIL() << "tutorial deal " << deal;
  }
  player.WaitUntilDealt();
  EXPECT_FALSE(player.logic->IsTutorialDeal());
  EXPECT_EQ(player.logic->stats()->GetNumGamesEverWon(), 0);  // deals of the tutorial don't count
}

// Plays by taps alone, from the first start of the game into the third deal after the tutorial.
void WalkAsNewPlayer(const engine::Screen::Device& shape, bool isWatched) {
  Player player(shape);
  int step = 0;
  const auto look = [&](const std::string& what) {
    if (!isWatched) return;
    player.game.SavePicture(engine::Format("walk {0}x{1}, {2:D2} {3}", shape.width, shape.height, ++step, what));
  };
  for (const char* button : {"Next", "Next", "LetsGo"}) {
    look("how to play");
    player.Press(button);
  }
  for (int deal = 1; deal <= 5; ++deal) {
    player.WaitUntilDealt();
    look("dealt");
    player.Win();
    if (testing::Test::HasFatalFailure()) return;
    player.game.Run(1.5);
    look("won");
    if (deal <= 3) continue;
    // New levels and the first reached goals show before the results.
    const auto ui = QuarrowUIManager::gameInstance();
    const auto hasShownGoals = [ui] {
      return ui->IsShowingUI<ZORGoalsController>() && !ZORGoalsManager::instance()->IsAnyGoalAwarded();
    };
    for (int screens = 0; !ui->IsResultsUIShowing(); ++screens) {
      ASSERT_LT(screens, 6);
      ASSERT_TRUE(player.game.RunUntil(
          [&] { return ui->IsLevelUpViewShowing() || ui->IsResultsUIShowing() || hasShownGoals(); }, 30.0));
      if (ui->IsLevelUpViewShowing()) {
        player.game.Run(1.0);
        look("level");
        player.Press("Done");
      } else if (!ui->IsResultsUIShowing()) {
        player.game.Run(4.0);
        player.game.RunUntil(
            [ui] { return ui->IsLevelUpViewShowing() || Game::Find("Button2") || Game::Find("Close"); });
        if (ui->IsLevelUpViewShowing()) continue;
        look("goals");
        if (Game::Find("Button2")) player.Press("Button2");  // refuses reminders
        player.Press("Close");
      }
    }
    player.game.Run(4.0);
    look("results");
    if (Game::Find("Close")) player.Press("Close");  // refuses reminders of the streak
    player.Press("Next");
  }
  player.WaitUntilDealt();
  EXPECT_EQ(player.logic->stats()->GetNumGamesEverWon(), 2);
  look("third real deal");
}

TEST_F(WholeDeals, ANewPlayerGetsToTheThirdDealAfterTheTutorialByTaps) {
  const bool isWatched = std::getenv("PICTURES");
  for (const engine::Screen::Device& shape : kScreenShapes) {
    WalkAsNewPlayer(shape, isWatched);
    if (HasFatalFailure()) FAIL() << shape.width << "x" << shape.height;
    if (!isWatched) return;
    std::filesystem::remove_all(root);
    Restart();
  }
}

TEST_F(WholeDeals, ANewPlayerIsWarnedOfAHastyMiniShuffle) {
  Player player;
  player.ReadHowToPlay();
  const QuarrowBoard dealt = player.logic->GetBoard();
  player.Press("Shuffle");
  player.Press("Button1");
  EXPECT_EQ(player.logic->GetBoard(), dealt);
  player.Press("Shuffle");
  player.Press("Button2");
  EXPECT_NE(player.logic->GetBoard(), dealt);
}

TEST_F(WholeDeals, ADamagedSavedTableDealsTheSameDealAgain) {
  QuarrowBoard dealt;
  {
    Player player;
    player.ReadHowToPlay();
    dealt = player.logic->GetBoard();
    player.Make(GetUsefulMovesList(player.logic->GetBoard())[0]);
    engine::Frame::Pause(true);
  }
  Restart();
  ZORPlayerPrefs whole(ZORUtil::GetPersistentDataPath());
  whole.LoadPrefs();
  const std::string cards = whole.GetString("GameStateCards", "");
  const std::pair<const char*, std::string> broken[] = {
      {"CurrDealCardOrderList", ""},  // no deal at all
      {"GameStateCards", ""},
      {"GameStateCards", cards.substr(0, cards.find(' '))},
      {"GameStateCards", "1 1 0 0 2 1 0 0 "},  // two cards in one cell
      {"GameStateCards", "1 1 0 0 1 1 1 0 "},  // one card in two cells
      {"GameStateCards", "1 1 28 0 "},         // no such cell
      {"GameStateCards", "99 1 0 0 "},         // no such card
      {"GameStateCards", "1 1 0 0 "},          // the other cards are missing
      {"GameStateCards", "1 1 -1 -1 " + cards.substr(cards.find(" 2 1 ") + 1)},
  };
  for (const auto& [key, text] : broken) {
    ZORPlayerPrefs saved(ZORUtil::GetPersistentDataPath());
    saved.DecompressAndDeserialize(whole.SerializeAndCompress());
    saved.SetString(key, text);
    saved.SavePrefs();
    {
      Player player;
      const bool isDealKnown = key != broken[0].first;
      ASSERT_EQ(player.logic->IsGameInProgress(), isDealKnown) << text;
      if (isDealKnown) {
        EXPECT_EQ(player.logic->GetBoard(), dealt) << text;
        EXPECT_EQ(player.logic->logicState().movesMade, 0);
        player.Make(GetUsefulMovesList(dealt)[0]);
      }
    }
    Restart();
  }
  whole.SetInt("currentRowCompleteAnimation", 7);
  whole.SavePrefs();
  Player player;
  player.Press("Undo");
  player.Win();
}

class WholeDealsOfMode : public WholeDeals, public testing::WithParamInterface<bool> {};

TEST_P(WholeDealsOfMode, AreWonAfterUndoMiniShufflePauseAndResume) {
  std::optional<Table> left;
  {
    Player player;
    player.ReadHowToPlay();
    QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = GetParam();
    player.logic->UpdateTutorialDealToExitTutorial();
    player.logic->DealNewRandomGame();
    player.WaitUntilDealt();
    const QuarrowBoard dealt = player.logic->GetBoard();
    for (int i = 0; i < 3; ++i) player.Make(GetUsefulMovesList(player.logic->GetBoard())[0]);
    for (int i = 0; i < 3; ++i) player.Press("Undo");
    EXPECT_EQ(player.logic->GetBoard(), dealt);

    player.Make(kMiniShuffle);
    EXPECT_NE(player.logic->GetBoard(), dealt);
    player.Press("Undo");
    player.WaitUntilDealt();
    EXPECT_EQ(player.logic->GetBoard(), dealt);
    player.Make(kMiniShuffle);
    EXPECT_NE(player.logic->GetBoard(), dealt) << "it can be taken again";
    player.Press("Undo");
    player.WaitUntilDealt();

    const auto way = player.FindWay();
    ASSERT_TRUE(way);
    player.Make((*way)[0]);
    if (HasFatalFailure()) return;
    engine::Frame::Pause(true);
    left.emplace(*player.logic);
  }
  Player player;
  EXPECT_EQ(Table(*player.logic), *left);
  player.Press("Undo");
  EXPECT_EQ(player.logic->logicState().moveDataStack.size(), left->canUndo - 1);
  player.Win();
  EXPECT_EQ(player.logic->stats()->GetNumGamesEverWon(), 1);
}
INSTANTIATE_TEST_SUITE_P(, WholeDealsOfMode, testing::Bool(),
                         [](const auto& info) { return info.param ? "Hard" : "Normal"; });

}  // namespace
}  // namespace ZOR
