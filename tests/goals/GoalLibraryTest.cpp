#include "goals/ZORGoalLibrary.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/assets/Assets.h"
#include "foundation/ZORLogger.h"
#include "goals/statistics/ZORGoalStatInt.h"
#include "goals/statistics/ZORGoalStatsOfPlay.h"
#include "harness/TableGame.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Difficulty = ZORGoal::GoalDifficulty;

class GoalLibraryTest : public testing::Test {
 protected:
  TableGame game{"AS 2S 4S 3S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D"};
  const std::shared_ptr<ZORGoalLibrary> library = engine::Assets::Load<ZORGoalLibrary>("goals/Library");

  ZORGoalLibrary::Goals All() const {
    ZORGoalLibrary::Goals all = library->allGoals();
    const ZORStarterGoalLibrary& first = *library->starterGoals;
    for (const auto* goals : {&first.easyGoals, &first.mediumGoals, &first.hardGoals, &first.premiumGoals}) {
      for (const auto& goal : *goals) {
        if (!std::ranges::count(all, goal)) all.push_back(goal);
      }
    }
    return all;
  }
};

bool IsLimit(const ZORGoalStatBase& stat) {
  const auto* counted = dynamic_cast<const ZORGoalStatInt*>(&stat);
  return counted && counted->IsLimit();
}

// Finds mistakes in the files of goals that a designer wouldn't notice.
TEST_F(GoalLibraryTest, EveryGoalMakesSense) {
  std::set<int32_t> ids;
  for (const auto& goal : All()) {
    SCOPED_TRACE(goal->name());
    EXPECT_GT(goal->goalID(), 0);
    EXPECT_TRUE(ids.insert(goal->goalID()).second) << "another goal has this id";
    EXPECT_GT(goal->weight(), 0);
    EXPECT_GT(goal->xpAwarded(), 0);
    EXPECT_EQ(goal->maxExpRequired(), 0) << "only players above it would get the goal";
    ASSERT_FALSE(goal->stats.empty());
    // If the last condition were an upper limit, the first move would already meet the goal.
    EXPECT_FALSE(IsLimit(*goal->stats.back()));
    for (const auto& stat : goal->stats) {
      const bool looksAtTable = stat->requiresPostMoveEvaluation() && !IsLimit(*stat);
      EXPECT_TRUE(!looksAtTable || goal->onlyEvaluatePostMovePerformed()) << "it would come a move late";
    }
    const auto copy = ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*goal);
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      const std::string text = copy->GetGoalDisplayDescription(false);
      EXPECT_FALSE(text.empty());
      EXPECT_EQ(text.find('{'), std::string::npos) << text;
    }
    ZORLocalization::SetLanguage("EN", false);
    EXPECT_EQ(copy->GetProgressCurValue(false), 0);
  }
}

// Up to seven goals can't be chosen for a new player: the four of the day and the last three that were replaced.
TEST_F(GoalLibraryTest, ANewPlayerHasEnoughToDrawFrom) {
  std::vector<int32_t> excluded;
  for (const Difficulty difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
    excluded.clear();
    for (int i = 0; i < 8; ++i) {
      const auto goal = library->RollGoal(difficulty, {.excludedGoalIDs = excluded});
      ASSERT_TRUE(goal) << static_cast<int>(difficulty) << " after " << i;
      EXPECT_EQ(goal->difficulty(), difficulty);
      EXPECT_FALSE(std::ranges::count(excluded, goal->goalID()));
      excluded.push_back(goal->goalID());
    }
  }
  excluded.clear();
  for (int i = 0; i < 8; ++i) {
    const auto goal = library->RollPremiumGoal({.excludedGoalIDs = excluded});
    ASSERT_TRUE(goal && goal->canBePremiumGoal()) << i;
    excluded.push_back(goal->goalID());
  }
}

TEST_F(GoalLibraryTest, TheFirstDaysHaveAllTheirGoals) {
  const ZORStarterGoalLibrary& first = *library->starterGoals;
  EXPECT_EQ(first.mediumGoals.size(), first.easyGoals.size());
  EXPECT_EQ(first.hardGoals.size(), first.easyGoals.size());
  EXPECT_EQ(first.premiumGoals.size(), first.easyGoals.size());
  for (const auto& goal : first.premiumGoals) EXPECT_TRUE(goal->canBePremiumGoal()) << goal->name();
  // A saved game contains the names of goals. Each goal, also a premium goal, must be found by its name.
  for (const auto& goal : All()) {
    const auto found = library->CreateGoalInstanceForName(goal->name());
    ASSERT_TRUE(found) << goal->name();
    EXPECT_EQ(found->goalID(), goal->goalID());
  }
  EXPECT_FALSE(library->CreateGoalInstanceForName("goals/NoSuchGoal"));
}

// A goal changes during play, and two copies of a goal may ask for different suits. So the goal from the file must stay
// as it is.
TEST_F(GoalLibraryTest, CopiesLeaveTheirFileAlone) {
  const auto file = engine::Assets::Load<ZORGoal>("goals/LockCards30");
  const auto goal = ZORGoalLibrary::CreateRuntimeGoalFromTemplate(*file);
  EXPECT_EQ(goal->name(), file->name());
  EXPECT_NE(goal->stats[0], file->stats[0]);
  goal->stats[0]->UpdateGoalMaxProgress(7);
  EXPECT_EQ(file->GetProgressMaxValue(), 30);
  EXPECT_EQ(goal->GetProgressMaxValue(), 7);
}

}  // namespace
}  // namespace ZOR
