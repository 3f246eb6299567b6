#include <csignal>
#include <cstdlib>

#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "harness/KilledGame.h"
#include "harness/TableGame.h"

namespace ZOR {
namespace {

constexpr const char* MOMENT_VARIABLE = "MILLISECONDS_UNTIL_THE_GAME_IS_KILLED";

}  // namespace

class GoalsAfterKillTest : public KilledGame {};

TEST_F(GoalsAfterKillTest, ReachesThreeWinsAndIsKilled) {
  const char* moment = std::getenv(MOMENT_VARIABLE);
  if (!moment) GTEST_SKIP() << "The next test runs this one in a process of its own.";
  AlmostWonGame game;
  for (int32_t slot = 0; slot < 3; ++slot) {
    ZORGoalsManager::instance()->GetActiveGoalAtIndex(slot)->currentGoalState(ZORGoal::GoalState::Achieved);
  }
  game.Win();
  game.Run(std::atoi(moment) / 1000.0);
  std::raise(SIGKILL);
}

// The game is killed right after the win, during the celebration, while the goals are paid, and afterwards.
TEST_F(GoalsAfterKillTest, ArePaidOnce) {
  uint32_t paid = 0;
  for (const int moment : {0, 2'000, 9'000, 30'000}) {
    TakeOverFrom("--gtest_filter=GoalsAfterKillTest.ReachesThreeWinsAndIsKilled", MOMENT_VARIABLE, moment);
    TableGame game(AlmostWonGame::DEAL);
    const auto goals = ZORGoalsManager::instance();
    for (int32_t slot = 0; slot < 3; ++slot) {
      EXPECT_EQ(static_cast<int>(goals->GetActiveGoalAtIndex(slot)->currentGoalState()),
                static_cast<int>(ZORGoal::GoalState::AwardedAndSeen));
    }
    EXPECT_TRUE(goals->goalsProgressionDeltas().empty());
    EXPECT_FALSE(ZORProgressionManager::instance()->PeekProgressionDeltaQueue());
    const uint32_t experience = ZORProgressionManager::instance()->GetTotalPlayerExp();
    EXPECT_GE(experience, 9'000u + 40 + 70 + 100 + 300);
    if (paid == 0) paid = experience;
    EXPECT_EQ(experience, paid) << moment;
  }
}

}  // namespace ZOR
