#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <functional>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Json.h"
#include "engine/scene/RecordJson.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "foundation/ZORTimers.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/ZORObjectiveHeaderDisplaySO.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowGameLogicState.h"

namespace ZOR {
namespace {

// In this deal, the 4D can be moved. This move doesn't win the deal yet.
constexpr const char* DEAL = "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C 6D AD 2D 3D -- 5D 4D --";

std::shared_ptr<ZORObjectiveGoal> GoalOf(const char* name, int32_t value = ZOREventDealObjective::NONE) {
  const auto file = engine::Assets::Load<ZORObjectiveGoal>(std::string("events/goals/") + name);
  const auto objective =
      ZOREventDealObjective(1, file->goalID(), value).Clone({file, [file](int32_t) { return file; }});
  objective->backingGoal()->currentGoalState(ZORGoal::GoalState::InProgress);
  return objective->backingGoal();
}

// Returns whether the win meets the objective, for a quick player who needs three seconds for a move.
bool IsMet(const QuarrowWin& win, const ZOREventDealObjective& objective) {
  switch (objective.goalId()) {
    case 102:
      return win.moves <= objective.statValue();
    case 103:
      return win.moves * 3 <= objective.statValue();
    case 108:
      return !win.wasShuffled;
    default:
      return true;
  }
}

// The everyday check tries only some levels of each week. The environment variable ALL_OBJECTIVES makes it try all of
// them.
TEST(EventObjectivesTest, EveryLevelCanBeMet) {
  struct List {
    const char* name;
    size_t weeks, levels;
  };
  const List lists[] = {{"travel/Objectives", 1, 200},
                        {"travel/SouvenirObjectives", 53, 30},
                        {"holiday/Objectives", 53, 50},
                        {"holiday/EasyObjectives", 1, 100},
                        {"holiday/Challenges", 1, 60}};
  const size_t step = std::getenv("ALL_OBJECTIVES") ? 1 : 61;
  for (const List& list : lists) {
    const auto all =
        engine::Assets::Load<ZOREventObjectiveScheduledCollection>(std::string("events/") + list.name)->GetObjectives();
    ASSERT_EQ(all.size(), list.weeks * list.levels) << list.name;
    for (size_t i = 0; i < all.size(); i += step) {
      const auto& objective = dynamic_cast<const ZOREventDealObjective&>(*all[i]);
      const auto deal = QuarrowDeal::CreateDealWithIndex(objective.dealNumber() - 1, ZORDealBaseType::Numbered, false);
      const auto wins = PlayOften(deal->GetBoard(), 7);
      EXPECT_TRUE(std::ranges::any_of(wins, [&](const QuarrowWin& win) { return IsMet(win, objective); }))
          << list.name << ", level " << i << ": " << objective.ToString() << ", " << objective.statValue();
    }
  }
}

TEST(EventObjectivesTest, OneObjectiveMaySetTwoLimits) {
  const Game game;
  const auto moves = engine::Assets::Load<ZORObjectiveGoal>("events/goals/WinInMoves");
  const auto time =
      engine::DefinitionType::Copy(*engine::Assets::Load<ZORObjectiveGoal>("events/goals/WinInTime")->stats[0]);
  engine::Json json;
  ASSERT_TRUE(engine::Json::Parse(R"({"statValueToUse": 1})", json));
  ASSERT_TRUE(engine::RecordFromJson(json, *time));
  const auto both = engine::DefinitionType::Copy(*moves);
  both->stats.push_back(time);
  const auto limits = [&](const ZOREventDealObjective& objective) {
    const auto goal = objective.Clone({both, [both](int32_t) { return both; }})->backingGoal();
    return std::pair(goal->stats[0]->GetGoalStatMaxProgress(), goal->stats.back()->GetGoalStatMaxProgress());
  };
  EXPECT_EQ(limits({1, both->goalID(), 30, 90}), std::pair(30, 90));
  EXPECT_EQ(limits({1, both->goalID(), 30}), std::pair(30, 150)) << "the goal's own";
}

TEST(EventObjectivesTest, ASolutionIsCompressedOnlyInFiles) {
  ZOREventDealObjective plain;
  engine::Json json;
  ASSERT_TRUE(engine::Json::Parse(R"({"dealNumber": 7, "solutionStringValue": "26>24 25>26"})", json));
  ASSERT_TRUE(engine::RecordFromJson(json, plain));
  ZOREventDealObjective packed = plain;
  EXPECT_TRUE(packed.CompressSolutionString());
  EXPECT_FALSE(packed.CompressSolutionString());
  EXPECT_FALSE(packed.Equals(plain));
  const auto copy = engine::DefinitionType::Copy(packed);
  EXPECT_TRUE(copy->Equals(plain));
  EXPECT_FALSE(copy->DecompressSolutionString());
}

// Each case puts an objective out of reach. An undo brings some of them within reach again.
TEST(EventObjectivesTest, AnObjectiveTellsWhenItIsOutOfReach) {
  TableGame game(DEAL);
  const auto logic = game.logic();
  const auto move = [&game, logic] {
    logic->HandleMoveMade({.fromStackIdx = 26, .toStackIdx = 24, .numCards = 1});
    game.Run(1.0);
  };
  const auto undo = [&game, logic] {
    logic->PerformUndo();
    game.Run(1.0);
  };
  struct Case {
    const char* goal;
    int32_t value;
    std::function<void()> act;
    bool isMendedByUndo;
  };
  const Case cases[] = {
      {"WinInMoves", 0, move, true},
      {"WinInTime", 1, [&] { move(), game.Run(2.0); }, false},
      {"WinWithoutShuffle", -1, [&] { logic->PerformMiniShuffle(), game.Run(5.0); }, true},
      {"WinWithoutHint", -1, [&] { logic->PerformHints(), game.Run(1.0), move(); }, false},
      {"WinWithHints", 0, [&] { logic->PerformHints(), game.Run(1.0), move(); }, false},
      {"WinWithoutUndo", -1, [&] { move(), undo(), move(); }, false},
      {"WinWithUndos", 0, [&] { move(), undo(), move(); }, false},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.goal);
    game.Deal(DEAL);
    const auto goal = GoalOf(one.goal, one.value);
    const auto isInReach = [&] {
      goal->ProcessCurrentGameState(*logic, true);
      return goal->CanBeAchievedThisDeal(*logic);
    };
    EXPECT_TRUE(isInReach());
    one.act();
    EXPECT_FALSE(isInReach());
    EXPECT_EQ(goal->CanUndoHelp(*logic), one.isMendedByUndo) << "as the player is told";
    undo();
    EXPECT_EQ(isInReach(), one.isMendedByUndo);
    EXPECT_EQ(goal->currentGoalState(), ZORGoal::GoalState::InProgress);
  }
}

// The time that the last card takes to land doesn't count.
TEST(EventObjectivesTest, TheTimeLimitCountsUntilTheLastMove) {
  AlmostWonGame game;
  const auto logic = game.logic();
  const auto goal = GoalOf("WinInTime", 10);
  game.Tap(game.Card("6D")->object());
  ASSERT_TRUE(logic->HasGameBeenWon());
  logic->logicState().gameplayTimer->SetTime(20.0f);
  goal->ProcessCurrentGameState(*logic, true);
  EXPECT_TRUE(goal->CanBeAchievedThisDeal(*logic));
}

TEST(EventObjectivesTest, AMiniShuffleCountsAsOneMove) {
  TableGame game(DEAL);
  game.logic()->PerformMiniShuffle();
  game.Run(5.0);
  const auto goal = GoalOf("WinInMoves", 30);
  goal->ProcessCurrentGameState(*game.logic(), true);
  EXPECT_EQ(goal->GetProgressCurValue(true), 1);
}

}  // namespace
}  // namespace ZOR
