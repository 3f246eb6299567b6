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

// The goals that new players get one after another, for each place of a day. The lists of the first three are equally
// long.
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

// All goals that a day can bring. They are drawn by weight among those that suit the player, and found again by the
// names of their files, under which they are saved: never rename one.
class ZORGoalLibrary final : public engine::Definition {
 public:
  using Goals = ZORStarterGoalLibrary::Goals;
  using GoalDifficulty = ZORGoalGoalDifficulty;
  using Filter = std::function<bool(ZORGoal&)>;

  engine::Ref<ZORStarterGoalLibrary> starterGoals;
  const Goals& allGoals() const { return _allGoals; }

  // The player, as far as it matters here, and what must not come now.
  struct Situation {
    int32_t numGames = 0;  // won
    uint32_t playerExp = 0;
    std::vector<int32_t> excludedGoalIDs;
  };
  // A copy to play with; null when no goal suits.
  std::shared_ptr<ZORGoal> RollGoal(GoalDifficulty argDifficulty, const Situation& argSituation) const;
  std::shared_ptr<ZORGoal> RollGoal(const Filter& argFilter) const;
  // For the fourth place of a day, which takes every difficulty.
  std::shared_ptr<ZORGoal> RollPremiumGoal(const Situation& argSituation) const;
  Goals GetGoalsForFilter(const Filter& argFilter) const;

  // A copy of the goal in that file; null when there is none any more.
  std::shared_ptr<ZORGoal> CreateGoalInstanceForName(std::string_view argName) const;

  // With statistics of its own, which have drawn what differs from copy to copy.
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
