#include "goals/ZORGoalLibrary.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

// In spite of its name, maxExpRequired is a second minimum. When one of the two isn't set, the goal suits every player.
bool HasRequiredXP(const ZORGoal& goal, uint32_t playerExp) {
  if (goal.minExpRequired() < 0 || goal.maxExpRequired() < 1) return true;
  return playerExp > static_cast<uint32_t>(goal.maxExpRequired()) &&
         playerExp >= static_cast<uint32_t>(goal.minExpRequired());
}

// Checks the requirements first, even if the goal is excluded. The check also updates the state of some goals.
bool Suits(const ZORGoal& goal, const ZORGoalLibrary::Situation& situation) {
  const bool areRequirementsMet = goal.AreAllAdditionalRequirementsMet();
  return areRequirementsMet && !std::ranges::count(situation.excludedGoalIDs, goal.goalID()) &&
         situation.numGames >= goal.gamesUntilAvailable() && HasRequiredXP(goal, situation.playerExp) &&
         goal.IsGoalValidForSettings();
}

}  // namespace

ENGINE_DEFINITION(ZORStarterGoalLibrary)
ENGINE_DEFINITION(ZORGoalLibrary)

void ZORStarterGoalLibrary::Fields(engine::FieldVisitor& fields) {
  fields("easyGoals", easyGoals);
  fields("mediumGoals", mediumGoals);
  fields("hardGoals", hardGoals);
  fields("premiumGoals", premiumGoals);
}

void ZORGoalLibrary::Fields(engine::FieldVisitor& fields) {
  fields.Needs("allGoals", _allGoals);
  fields.Needs("starterGoals", starterGoals);
}

std::shared_ptr<ZORGoal> ZORGoalLibrary::RollGoal(GoalDifficulty argDifficulty, const Situation& argSituation) const {
  return RollGoal([&](ZORGoal& goal) { return Suits(goal, argSituation) && goal.difficulty() == argDifficulty; });
}

std::shared_ptr<ZORGoal> ZORGoalLibrary::RollPremiumGoal(const Situation& argSituation) const {
  return RollGoal([&](ZORGoal& goal) { return Suits(goal, argSituation) && goal.canBePremiumGoal(); });
}

std::shared_ptr<ZORGoal> ZORGoalLibrary::RollGoal(const Filter& argFilter) const {
  const engine::Ref<ZORGoal> goal = ZORWeightedList<engine::Ref<ZORGoal>>(GetGoalsForFilter(argFilter)).GetRandomItem();
  return goal ? CreateRuntimeGoalFromTemplate(*goal) : nullptr;
}

ZORGoalLibrary::Goals ZORGoalLibrary::GetGoalsForFilter(const Filter& argFilter) const {
  Goals found;
  std::ranges::copy_if(_allGoals, std::back_inserter(found), [&](const auto& goal) { return argFilter(*goal); });
  return found;
}

std::shared_ptr<ZORGoal> ZORGoalLibrary::CreateGoalInstanceForName(std::string_view argName) const {
  const ZORStarterGoalLibrary& starters = *starterGoals;
  for (const Goals* goals :
       {&_allGoals, &starters.easyGoals, &starters.mediumGoals, &starters.hardGoals, &starters.premiumGoals}) {
    const auto found = std::ranges::find_if(*goals, [&](const auto& goal) { return goal && goal->name() == argName; });
    if (found != goals->end()) return CreateRuntimeGoalFromTemplate(**found);
  }
  return nullptr;
}

std::shared_ptr<ZORGoalBase> ZORGoalLibrary::CreateRuntimeGoalFromTemplateBase(const ZORGoalBase& argTemplate) {
  const auto goal = engine::DefinitionType::Copy(argTemplate);
  goal->RuntimeInstance(true);
  goal->stats.clear();
  for (size_t i = 0; i < argTemplate.stats.size(); ++i) {
    if (!argTemplate.stats[i]) {
      ZORLogger::LogErrorFormat(
          "Goal Stat MISSING! stat[{0}] on goal \"{1}\" - please make sure the object is configured correctly and is "
          "not missing any references.",
          i, goal->name());
      continue;
    }
    const auto stat = engine::DefinitionType::Copy(*argTemplate.stats[i]);
    stat->RuntimeInstance(true);
    goal->stats.push_back(stat);
  }
  goal->DetermineDynamicStatContent();
  goal->ResetGoalStats();
  return goal;
}

}  // namespace ZOR
