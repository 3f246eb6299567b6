#include "ui/manager/toasts/ZORGoalProgressToastConfig.h"

#include "foundation/ZORAvailable.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"

namespace ZOR {

bool ZORGoalProgressToastConfig::Equals(const ZORToastConfig& other) const {
  const auto* same = dynamic_cast<const ZORGoalProgressToastConfig*>(&other);
  return same && text == same->text && goalNumber == same->goalNumber && goal == same->goal;
}

bool ZORGoalProgressToastConfig::IsStillValid() const {
  if (!goal) return true;
  const auto goals = Available<ZORGoalsManager>();
  return goals && goals->GetActiveGoalAtIndex(goalNumber - 1) == goal &&
         goal->currentGoalState() == ZORGoal::GoalState::Achieved;
}

}  // namespace ZOR
