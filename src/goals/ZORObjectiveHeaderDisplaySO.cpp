#include "goals/ZORObjectiveHeaderDisplaySO.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "goals/ZORObjectiveGoal.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_DEFINITION(ZORObjectiveHeaderDisplayBaseSO)
ENGINE_DEFINITION(ZORObjectiveHeaderDisplayStatSO)
ENGINE_DEFINITION(ZORObjectiveHeaderDisplayTimeSO)

// Leaves out the words "complete a game", which ZORGoal adds, since a deal of an event is played to its end anyway.
std::string ZORObjectiveHeaderDisplayBaseSO::GetGoalDisplayDescription(const ZORObjectiveGoal& goal) const {
  return goal.ZORGoalBase::GetGoalDisplayDescription(false);
}

std::string ZORObjectiveHeaderDisplayStatSO::GetProgressText(const ZORObjectiveGoal& goal) const {
  const int32_t current = goal.GetProgressCurValue(true), maximum = goal.GetProgressMaxValue();
  return maximum < 1 ? std::to_string(current) : engine::Format("{0}/{1}", current, maximum);
}

std::string ZORObjectiveHeaderDisplayTimeSO::GetProgressText(const ZORObjectiveGoal& goal) const {
  return ZORLocalization::ToTimeString(std::max(0, goal.GetProgressMaxValue() - goal.GetProgressCurValue(true)));
}

bool ZORObjectiveHeaderDisplayTimeSO::HasProgress(const ZORObjectiveGoal& goal) const {
  return goal.GetProgressCurValue(true) > 0;
}

}  // namespace ZOR
