#include <gtest/gtest.h>

#include <cstdlib>

#include "app/ZORUserSettings.h"
#include "cards/ZORDealReplayer.h"
#include "cards/ZORDeck.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Input.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowNumberedDealsManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/game/replay/ZORReplayController.h"

namespace ZOR {
namespace {

// Shows a solution on the real table. If the server has sent none, the game finds a solution itself.
class DealReplayTest : public testing::Test {
 protected:
  static constexpr const char* kAlmostDone =
      "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D -- 5D 6D";

  void Show(const std::string& solution = {}) {
    const auto deal = game.logic()->currDeal();
    deal->SetType(ZORDealBase::Type::Numbered);
    deal->gameId(7);
    deal->solution = solution;
    game.logic()->ReplaySolutionForCurentDeal();
  }
  const std::shared_ptr<ZORDealReplayer>& replayer() { return game.logic()->replayer; }
  static engine::Ref<ZORMessageBoxController> Box() {
    return QuarrowUIManager::gameInstance()->GetShowingUI<ZORMessageBoxController>();
  }
  size_t NumVisibleCards() {
    const auto cards = game.logic()->deck()->myCards();
    return std::count_if(cards.begin(), cards.end(),
                         [](const auto& card) { return card->cardComponents().renderer->enabled(); });
  }

  TableGame game{kAlmostDone};
};

TEST_F(DealReplayTest, ItsButtonsStayInTheSafeArea) {
  Show();
  game.Run(0.5);
  const auto heightOver = [this](float strip) {
    game.Resize({.insets = {0.0f, strip, 0.0f, 0.0f}});
    return Game::PlaceOf(Game::Find("Stop")).y;
  };
  const float height = heightOver(0.0f);
  EXPECT_NEAR(heightOver(90.0f), height + 90.0f, 1.0f);
}

TEST_F(DealReplayTest, ShowsHowTheDealIsWonAndOffersItAgain) {
  Show();
  EXPECT_TRUE(game.logic()->IsGameBeingReplayed());
  EXPECT_FALSE(game.logic()->CanCardsBeTouchedRightNow());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->GetBoard().HasGameBeenWon(); }, 20.0));
  game.Run(0.8);
  EXPECT_FALSE(Box()) << "the solved table can be looked at";
  ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(Box()); }, 20.0));
  EXPECT_FALSE(game.logic()->IsGameBeingReplayed());
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  EXPECT_EQ(NumVisibleCards(), 0u);
  EXPECT_FALSE(game.Find("Replay"));
  game.Run(2.0);
  EXPECT_EQ(NumVisibleCards(), 0u) << "what still flew came over the empty table";

  EXPECT_FALSE(QuarrowUIManager::gameInstance()
                   ->miniShuffleButtonController->currentlyDisplayedElement()
                   ->miniShuffleButton->interactable())
      << "there is nothing to shuffle";

  game.Tap("Button2");
  EXPECT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  EXPECT_EQ(game.logic()->currDeal()->gameId(), 7);
  EXPECT_EQ(game.logic()->logicState().movesMade, 0);
}

TEST_F(DealReplayTest, UsesTheMiniShuffleWhereTheDealNeedsIt) {
  std::shared_ptr<QuarrowDeal> deal;
  const auto needsIt = [&deal] {
    const auto moves = deal->GetSolutionMoves();
    return std::any_of(moves.begin(), moves.end(), [](const ZORMoveData& move) { return move.numCards == 0; });
  };
  int32_t number = 0;
  do {
    deal = QuarrowDeal::CreateNumberedDeal(++number);
    deal->FindSolutionIfNeeded();
  } while (!needsIt());
  game.logic()->ReplaySolutionForDeal(deal);
  game.Tap("Triple");
  ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(Box()); }, 60.0)) << number;
  game.Run(0.5);
  EXPECT_TRUE(game.Find("Button2")) << "deal " << number << " was not won";
  EXPECT_EQ(game.Find("Count")->GetComponent<engine::Label>()->text(), "1") << "the player still has the mini-shuffle";
}

// The turn ends the shuffle at once, and the next move comes while the cards are still on their way.
TEST_F(DealReplayTest, GoesOnWhenTheDeviceTurnsDuringTheShuffle) {
  int32_t errors = 0;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&errors](engine::LogLevel level, const std::string&) { errors += level == engine::LogLevel::Error; });
  for (int32_t number = 1; number <= 12; ++number) {
    const auto deal = QuarrowDeal::CreateNumberedDeal(number);
    deal->FindSolutionIfNeeded();
    game.logic()->ReplaySolutionForDeal(deal);
    game.Tap("Triple");
    if (!game.RunUntil([&] { return game.logic()->IsMiniShuffleAnimating() || Box(); }, 60.0) || Box()) {
      QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
      continue;
    }
    game.Run(0.2);
    const glm::ivec2 size = engine::Screen::size();
    game.Resize({.width = size.y, .height = size.x});
    game.Run(2.0);
    game.logic()->StopReplay();
    game.Run(0.5);
    QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
  }
  EXPECT_EQ(errors, 0);
}

TEST_F(DealReplayTest, StepsWhileItIsPaused) {
  Show();
  const auto count = [&] { return game.logic()->logicState().movesMade; };
  ASSERT_TRUE(game.RunUntil([&] { return replayer()->IsReplayingMoves(); }));
  game.Tap("Pause");
  game.Run(3.0);
  EXPECT_EQ(count(), 0);
  game.SavePicture("replay");
  game.Tap("Pause");
  game.Run(3.0);
  EXPECT_EQ(count(), 1);
  EXPECT_TRUE(game.logic()->IsGameBeingReplayed());
  game.Tap("Triple");
  EXPECT_TRUE(game.RunUntil([&] { return static_cast<bool>(Box()); }));
}

TEST_F(DealReplayTest, StopsAtAnyMomentAndLeavesAnEmptyTable) {
  for (const double seconds : {0.05, 0.6, 1.4, 2.3, 2.9, 3.2}) {
    Show();
    game.Run(seconds);
    if (game.logic()->IsGameBeingReplayed()) game.logic()->StopReplay();
    game.Run(2.0);
    EXPECT_TRUE(Box()) << seconds;
    EXPECT_EQ(NumVisibleCards(), 0u) << seconds;
    game.Tap("Button2");
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); })) << seconds;
  }
}

TEST_F(DealReplayTest, OffersTheDealThatWasShown) {
  const auto shown = QuarrowDeal::CreateNumberedDeal(8);
  shown->FindSolutionIfNeeded();
  game.logic()->ReplaySolutionForDeal(shown);
  game.Run(0.5);
  game.Tap("Stop");
  game.Run(0.5);
  game.Tap("Button2");
  EXPECT_EQ(game.logic()->currDeal(), shown);
  EXPECT_TRUE(game.logic()->IsCurrGameReplay());
}

TEST_F(DealReplayTest, ClosingItsLastQuestionOpensThePlayMenu) {
  Show();
  game.Run(0.5);
  game.Tap("Stop");
  game.Run(1.0);
  game.PressKey(engine::Key::Escape);
  game.Run(1.5);
  const auto ui = QuarrowUIManager::gameInstance();
  EXPECT_EQ(ui->GetTopDisplayedView(), ui->playMenu);
}

// The player disturbs the solution at random. Afterwards the table must be empty, and the deal must be complete when it
// is played. The environment variable ROUNDS makes the test longer, and FIRST is the seed of its random numbers.
TEST_F(DealReplayTest, NothingDisturbsIt) {
  const auto number = [](const char* variable, int32_t otherwise) {
    const char* value = std::getenv(variable);
    return value ? std::atoi(value) : otherwise;
  };
  engine::Random random(number("FIRST", 1));
  const auto logic = game.logic();
  for (int32_t round = 0; round < number("ROUNDS", 4); ++round) {
    ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled = random.Next(0, 3) == 0;
    logic->DealNumberedGame(random.Next(1, 10'001));
    ASSERT_TRUE(game.RunUntil([&] { return logic->CanCardsBeTouchedRightNow(); }));
    logic->ReplaySolutionForCurentDeal();
    std::string log = "round " + std::to_string(round) + ":";
    for (int32_t act = 0; act < 12; ++act) {
      game.Run(random.Next(0, 1500) / 1000.0);
      if (!logic->IsGameBeingReplayed()) break;
      constexpr const char* ACTS[] = {"Pause", "Pause", "Play", "Double", "Triple", "turn", "save", "Stop", "back"};
      const std::string name = ACTS[random.Next(0, act < 5 ? 7 : 9)];
      log += " " + name;
      if (name == "turn") {
        const glm::ivec2 size = engine::Screen::size();
        game.Resize({.width = size.y, .height = size.x});
      } else if (name == "save") {
        ZORGameManagerBase::instance()->SavePreferences({.force = true});
      } else if (name == "back") {
        game.PressKey(engine::Key::Escape);
      } else {
        game.Tap(name.c_str());
      }
    }
    if (logic->IsGameBeingReplayed()) logic->StopReplay();
    game.Run(2.0);
    ASSERT_TRUE(Box()) << log;
    EXPECT_EQ(NumVisibleCards(), 0u) << log;
    game.Tap("Button2");
    ASSERT_TRUE(game.RunUntil([&] { return logic->CanCardsBeTouchedRightNow(); })) << log;
    EXPECT_EQ(NumVisibleCards(), 24u) << log;
    EXPECT_EQ(QuarrowNumberedDealsManager::instance()->wonDealsString(), "") << log;
  }
}

TEST_F(DealReplayTest, ReportsAWrongSolution) {
  Show("0101");
  ASSERT_TRUE(game.RunUntil([&] { return static_cast<bool>(Box()); }, 20.0));
  game.Run(0.5);
  EXPECT_FALSE(game.Find("Button2"));
}

}  // namespace
}  // namespace ZOR
