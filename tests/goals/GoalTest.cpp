#include "goals/ZORGoal.h"

#include <gtest/gtest.h>

#include <set>

#include "daily/ZORDailyChallengesManager.h"
#include "engine/assets/Assets.h"
#include "foundation/ZORDictionaryStorage.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/statistics/ZORGoalStatsOfPlay.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGoalStatsOfSuits.h"

namespace ZOR {
namespace {

using State = ZORGoal::GoalState;
using Type = ZORDealBase::Type;

// Three rows are complete, and only 5D and 6D are out of place.
constexpr const char* ALMOST_WON =
    "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D -- 6D 5D";

class GoalTest : public testing::Test {
 protected:
  TableGame game{ALMOST_WON};

  std::shared_ptr<ZORGoal> Begin(const char* name) {
    auto goal = ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*engine::Assets::Load<ZORGoal>(name));
    goal->currentGoalState(State::InProgress);
    return goal;
  }
  const ZORGameLogic& logic() const { return *game.logic(); }
  QuarrowGameLogicState& state() const { return game.logic()->logicState(); }
};

// A win doesn't count if the deal has passed the goal's limit.
TEST_F(GoalTest, WinsOnlyCountWithinTheLimit) {
  const auto goal = Begin("goals/WinDeals2WithoutUndo");
  const auto win = [&](int32_t undos) {
    goal->ProcessGameDealt();
    state().undosUsed = undos;
    goal->ProcessCurrentGameState(logic(), false);
    goal->ProcessGameWon(logic());
    return goal->GetProgressCurValue(false);
  };
  EXPECT_EQ(win(1), 0);
  EXPECT_EQ(win(0), 1);
  EXPECT_EQ(win(2), 1);
  EXPECT_EQ(goal->currentGoalState(), State::InProgress);
  EXPECT_EQ(win(0), 2);
  EXPECT_EQ(goal->currentGoalState(), State::Achieved);
  // Later wins don't change a goal that was reached.
  EXPECT_EQ(win(0), 2);
}

// The goal asks for a number of locked cards. Each deal adds the highest number that was reached in it, even if the
// deal is lost.
TEST_F(GoalTest, CardsAddUpFromDealToDeal) {
  const auto goal = Begin("goals/LockCards30");
  int numChanges = 0;
  goal->onGoalStateChanged.Subscribe({game.logic(), [&numChanges](ZORGoalBase&) { ++numChanges; }});
  goal->ProcessCurrentGameState(logic(), false);
  EXPECT_EQ(goal->GetProgressCurValue(false), 18);  // without the Aces, which were dealt in their places
  goal->ProcessGameLost(logic(), false);
  goal->ProcessGameDealt();
  EXPECT_EQ(goal->GetProgressCurValue(false), 18);
  goal->ProcessCurrentGameState(logic(), false);
  EXPECT_EQ(goal->currentGoalState(), State::Achieved);
  EXPECT_EQ(numChanges, 1);
  goal->currentGoalState(State::Achieved);
  EXPECT_EQ(numChanges, 1);
}

// The player puts a deal aside for another one and goes on with it later.
TEST_F(GoalTest, ADealThatIsInterruptedCountsOnce) {
  const auto goal = Begin("goals/LockCards80");
  goal->ProcessCurrentGameState(logic(), false);
  const int32_t locked = goal->GetProgressCurValue(false);
  const auto stat = goal->stats.front();
  stat->SuspendGoalProgressIfNeeded();
  EXPECT_EQ(goal->GetProgressCurValue(false), locked);
  stat->ResumeSuspendedGoalProgressIfNeeded();
  EXPECT_EQ(goal->GetProgressCurValue(false), locked);
  goal->ProcessCurrentGameState(logic(), false);
  EXPECT_EQ(goal->GetProgressCurValue(false), locked);
}

// The goal is offered only on days on which one more crown brings the trophy. That crown reaches the goal.
TEST_F(GoalTest, ATrophyCanBeEarnedWithItsLastCrown) {
  const auto goal = engine::Assets::Load<ZORGoal>("goals/EarnBronze");
  const auto challenges = ZORDailyChallengesManager::instance();
  std::string days, wins;
  for (int32_t day = 1; day <= 12; ++day) {
    days += goal->AreAllAdditionalRequirementsMet() ? '+' : '-';
    challenges->SetDataForDay({2025, 6, day}, ZORDailyChallengeStatus::CompletedOnTime, 0, 60, 40);
    state().currDeal = engine::Make<QuarrowDeal>(ZORDealBaseType::Daily, engine::DateTime(2025, 6, day));
    wins += Begin("goals/EarnBronze")->stats.front()->EvaluateGameWin(logic()) ? '+' : '-';
  }
  EXPECT_EQ(days, "---------+--");
  EXPECT_EQ(wins, days);
}

TEST_F(GoalTest, HardModeCountsTheAces) {
  const auto goal = Begin("goals/LockCards80");
  state().currDeal->hardModeEnabled(true);
  goal->ProcessCurrentGameState(logic(), false);
  EXPECT_EQ(goal->GetProgressCurValue(false), 22);
}

// Each copy of a goal chooses its suits at random, so the test makes many copies.
TEST_F(GoalTest, RowsCountInTheOrderOfTheirCompletion) {
  const auto text = [](const ZORGoal& goal) { return goal.GetGoalDisplayDescription(false); };
  const auto label = [&](ZORCardSuit suit) { return logic().FormatSuitToTMPLabel(suit); };
  using enum ZORCardSuit;
  // The Spades row is complete first, then the Hearts row.
  int32_t row = 0;
  for (const ZORCardSuit suit : {Spades, Hearts, None, None}) state().HandleSuitLockedIn(row++, suit);
  std::set<std::string> met, missed;
  for (int i = 0; i < 60; ++i) {
    const auto first = Begin("goals/CompleteRowFirst");
    first->ProcessCurrentGameState(logic(), false);
    (first->IsDone() ? met : missed).insert(text(*first));
  }
  EXPECT_EQ(met, (std::set<std::string>{"Complete the " + label(Spades) + " row first"}));
  EXPECT_EQ(missed.size(), 3u);

  met.clear();
  state().HandleSuitLockedIn(0, Hearts);
  state().HandleSuitLockedIn(1, Spades);
  for (int i = 0; i < 60; ++i) {
    const auto pair = Begin("goals/CompleteRowsInOrder");
    pair->ProcessCurrentGameState(logic(), false);
    if (pair->IsDone()) met.insert(text(*pair));
  }
  EXPECT_EQ(met, (std::set<std::string>{"Complete the " + label(Hearts) + " row, then the " + label(Spades) + " row"}));
}

// A card that breaks a run doesn't begin a new run, and locked cards don't count.
TEST_F(GoalTest, ARunIsLinedUpOutOfPlace) {
  struct {
    const char* deal;
    bool isMet;
  } const cases[] = {
      {"AS 2S 3S 4S 5S 6S -- AH 4H 5H 6H 2H 3H -- AC 5C 4C 3C 2C 6C -- AD 3D 4D 2D -- 6D 5D", true},
      {"AS 2S 3S 4S 5S 6S -- AH 4H 5H -- 6H 2H 3H AC 5C 4C 3C 2C 6C -- AD 3D 4D 2D -- 6D 5D", false},
      {"AS 2S 3S 4S 5S 6S -- AH 4C 4H 5H 6H 3H -- AC 2H 5C 3C 2C 6C -- AD 3D 4D 2D -- 6D 5D", false},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.deal);
    game.Deal(expected.deal);
    const auto goal = Begin("goals/LineUpFourToSix");
    goal->ProcessCurrentGameState(logic(), false);
    EXPECT_EQ(goal->IsDone(), expected.isMet);
  }
}

// The player makes three moves and an undo. In between, the mini-shuffle moves cards.
TEST_F(GoalTest, AMiniShuffleDoesNotEndAStreak) {
  const auto goal = Begin("goals/MovesInARow10");
  const auto move = [&](ZORMoveData data) {
    state().totalMovesDataStack.push_back(data);
    goal->ProcessCurrentGameState(logic(), false);
    return goal->GetProgressCurValue(false);
  };
  const ZORMoveData own{.fromStackIdx = 26, .toStackIdx = 25, .numCards = 1};
  const ZORMoveData empty{.fromStackIdx = 6, .toStackIdx = 25, .numCards = 1};
  move(own);
  EXPECT_EQ(move(own), 2);
  move({.type = QuarrowGameLogic::MOVE_TYPE_MINI_SHUFFLE_START});
  move(empty);
  EXPECT_EQ(move({.type = QuarrowGameLogic::MOVE_TYPE_MINI_SHUFFLE_END}), 2);
  EXPECT_EQ(move(own), 3);
  move({.fromStackIdx = 25, .toStackIdx = 26, .numCards = 1, .isUndo = true});
  EXPECT_EQ(move(own), 3);  // the longest streak of the deal counts
}

// Each goal is compared with a copy that is saved and loaded before every step.
TEST_F(GoalTest, EveryGoalGoesOnAfterARestart) {
  using Step = void (*)(ZORGoal&, const ZORGameLogic&);
  constexpr Step kMove = [](ZORGoal& goal, const ZORGameLogic& logic) { goal.ProcessCurrentGameState(logic, false); };
  constexpr Step kWin = [](ZORGoal& goal, const ZORGameLogic& logic) { goal.ProcessGameWon(logic); };
  constexpr Step kDeal = [](ZORGoal& goal, const ZORGameLogic&) { goal.ProcessGameDealt(); };
  for (const std::string& path : engine::Assets::List("goals", ".xml")) {
    if (!engine::Assets::Load<ZORGoal>(path)) continue;
    SCOPED_TRACE(path);
    const auto goal = Begin(path.c_str());
    for (const Step step : {kDeal, kMove, kMove, kWin, kDeal, kMove, kWin}) {
      ZORDictionaryStorage store;
      goal->SaveMyData(store);
      const auto again = Begin(path.c_str());
      again->LoadMyData(store);
      if (step == kMove) state().totalMovesDataStack.push_back({.fromStackIdx = 26, .toStackIdx = 25, .numCards = 1});
      step(*goal, logic());
      step(*again, logic());
      EXPECT_EQ(again->GetGoalDisplayDescription(false), goal->GetGoalDisplayDescription(false));
      EXPECT_EQ(again->GetProgressCurValue(false), goal->GetProgressCurValue(false));
      EXPECT_EQ(again->currentGoalState(), goal->currentGoalState());
    }
  }
}

TEST_F(GoalTest, ADealTwiceWonCountsOnceInAStreak) {
  const auto goal = Begin("goals/WinStreak3");
  const auto win = [&](Type type, int32_t gameId, bool isReplay = false) {
    state().currDeal->SetType(type);
    state().currDeal->gameId(gameId);
    state().isCurrGameReplay = isReplay;
    goal->ProcessGameDealt();
    goal->ProcessGameWon(logic());
    return goal->GetProgressCurValue(false);
  };
  EXPECT_EQ(win(Type::Numbered, 42), 1);
  EXPECT_EQ(win(Type::Random, 0), 2);
  EXPECT_EQ(win(Type::Numbered, 42), 1);
  EXPECT_EQ(win(Type::Numbered, 42), 1);
  EXPECT_EQ(win(Type::Random, 0), 2);
  EXPECT_EQ(win(Type::Random, 0, true), 1);
  goal->ProcessGameLost(logic(), true);
  EXPECT_EQ(goal->GetProgressCurValue(false), 1) << "it cost nothing";
  goal->ProcessGameLost(logic(), false);
  EXPECT_EQ(goal->GetProgressCurValue(false), 0);
  EXPECT_EQ(win(Type::Numbered, 42), 1);
  state().currDeal->hardModeEnabled(true);
  EXPECT_EQ(win(Type::Numbered, 42), 2) << "other cards";
}

TEST_F(GoalTest, OnlyTheDealWithTheRightNumberCounts) {
  const auto goal = Begin("goals/WinEasyNumber");
  const auto number = goal->GetRequiredDealDescriptions().front();
  EXPECT_EQ(number.dealType, Type::Numbered);
  state().currDeal->SetType(Type::Numbered);
  state().currDeal->gameId(std::stoi(number.dealInfo) + 1);
  goal->ProcessGameWon(logic());
  EXPECT_FALSE(goal->IsDone());
  state().currDeal->gameId(std::stoi(number.dealInfo));
  goal->ProcessGameWon(logic());
  EXPECT_TRUE(goal->IsDone());
}

// The goal's state, suit and count are saved. Loading them twice must change nothing.
TEST_F(GoalTest, AGoalIsSavedWithItsProgress) {
  const auto goal = Begin("goals/LockSuit35");
  goal->ProcessCurrentGameState(logic(), false);
  goal->ProcessGameLost(logic(), false);
  goal->isEased = true;
  ZORDictionaryStorage store;
  goal->SaveMyData(store);
  EXPECT_TRUE(store.HasKey("STAT0.StoredValue"));
  const auto again = Begin("goals/LockSuit35");
  for (int i = 0; i < 2; ++i) again->LoadMyData(store);
  EXPECT_EQ(again->GetGoalDisplayDescription(false), goal->GetGoalDisplayDescription(false));
  EXPECT_EQ(again->GetProgressCurValue(false), goal->GetProgressCurValue(false));
  EXPECT_TRUE(again->isEased);
}

TEST(ObjectiveGoalTest, UndoneMovesAreNoPartOfASolution) {
  Game game;
  const ZORObjectiveGoal goal;
  const auto moves = [&](const char* text) { return goal.ParseSolutionFromMetadata(text, 3); };
  const auto solution = moves(R"([{"f":1,"o":2,"c":1},{"f":2,"o":1,"c":1,"u":116},{"f":3,"o":4,"c":1}])");
  ASSERT_TRUE(solution && solution->size() == 1u);
  EXPECT_EQ(solution->front().fromStackIdx, 3);
  EXPECT_TRUE(moves("[]") && moves("[]")->empty());
  for (const char* broken : {"", "{}", "nonsense", "[1,2]", R"([{"f":2,"o":1,"u":116}])"})
    EXPECT_FALSE(moves(broken)) << broken;
}

}  // namespace
}  // namespace ZOR
