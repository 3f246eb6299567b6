#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"
#include "goals/ZORGoal.h"

namespace ZOR {

// The goals of a new player's first days. Each slot of a day has its own list, whose goals come one after another. The
// first three lists have the same length.
class ZORStarterGoalLibrary final : public engine::Definition {
 public:
  using Goals = std::vector<engine::Ref<ZORGoal>>;

  Goals easyGoals;
  Goals mediumGoals;
  Goals hardGoals;
  Goals premiumGoals;

  int32_t numGoalsPerDifficulty() const { return static_cast<int32_t>(easyGoals.size()); }
  bool CheckStarterPremiumGoalAvailable() const { return !premiumGoals.empty(); }
  void Fields(engine::FieldVisitor& fields) override;
};

// All goals that a day can bring. The library chooses among the goals that suit the player, at random and by weight.
// Goals are saved by the names of their files, so these files must never be renamed.
class ZORGoalLibrary final : public engine::Definition {
 public:
  using Goals = ZORStarterGoalLibrary::Goals;
  using GoalDifficulty = ZORGoalGoalDifficulty;
  using Filter = std::function<bool(ZORGoal&)>;

  engine::Ref<ZORStarterGoalLibrary> starterGoals;
  const Goals& allGoals() const { return _allGoals; }

  // What decides which goals suit the player.
  struct Situation {
    int32_t numGames = 0;  // won by the player
    uint32_t playerExp = 0;
    std::vector<int32_t> excludedGoalIDs;
  };
  // Chooses a random goal and returns a copy for the player, or null when no goal suits.
  std::shared_ptr<ZORGoal> RollGoal(GoalDifficulty argDifficulty, const Situation& argSituation) const;
  std::shared_ptr<ZORGoal> RollGoal(const Filter& argFilter) const;
  // Chooses a random goal of any difficulty for the fourth slot of a day.
  std::shared_ptr<ZORGoal> RollPremiumGoal(const Situation& argSituation) const;
  Goals GetGoalsForFilter(const Filter& argFilter) const;

  // Returns a copy of the goal in this file, or null when the file doesn't exist any more.
  std::shared_ptr<ZORGoal> CreateGoalInstanceForName(std::string_view argName) const;

  // Copies a goal. Whatever a goal leaves to chance is chosen anew for each copy.
  static std::shared_ptr<ZORGoalBase> CreateRuntimeGoalFromTemplateBase(const ZORGoalBase& argTemplate);
  template <class Goal>
  static std::shared_ptr<Goal> CreateRuntimeGoalFromTemplate(const Goal& argTemplate) {
    return std::dynamic_pointer_cast<Goal>(CreateRuntimeGoalFromTemplateBase(argTemplate));
  }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  Goals _allGoals;
};

}  // namespace ZOR
