#pragma once

#include "cards/ZORDealDescription.h"
#include "engine/core/EnumNames.h"
#include "foundation/ZORWeightedList.h"
#include "goals/ZORGoalBase.h"
#include "goals/statistics/ZORGoalStatBase.h"

namespace ZOR {

enum class ZORGoalGoalState : int32_t {
  New = 0,         // not in play yet
  InProgress = 1,  // the only state in which moves and wins count for the goal
  Achieved = 2,
  Awarded = 3,         // the goal's experience was paid
  AwardedAndSeen = 4,  // the player has seen the award
};
constexpr auto NamesOf(ZORGoalGoalState) {
  using E = ZORGoalGoalState;
  return engine::Names<E>({{"New", E::New},
                           {"InProgress", E::InProgress},
                           {"Achieved", E::Achieved},
                           {"Awarded", E::Awarded},
                           {"AwardedAndSeen", E::AwardedAndSeen}});
}

enum class ZORGoalGoalDifficulty : int32_t { Easy = 0, Medium = 1, Hard = 2 };
constexpr auto NamesOf(ZORGoalGoalDifficulty) {
  using E = ZORGoalGoalDifficulty;
  return engine::Names<E>({{"Easy", E::Easy}, {"Medium", E::Medium}, {"Hard", E::Hard}});
}

// A goal that pays experience when the player reaches it. The goal itself only sets the state Achieved. All other
// states are set by the manager that owns the goal.
class ZORGoal : public ZORGoalBase, public ZAVIWeightedItem {
 public:
  using GoalState = ZORGoalGoalState;
  using GoalDifficulty = ZORGoalGoalDifficulty;

  // Whether the goal is easier than usual for its slot, because the player has replaced several goals.
  bool isEased = false;
  int32_t numGamesCompletedWhileInProgress = 0;
  bool isStarterGoal = false;
  bool isPremiumGoal = false;  // the fourth goal of its day

  GoalState currentGoalState() const { return _curGoalState; }
  void currentGoalState(GoalState state);
  // True once the goal is reached, even if its experience wasn't paid yet.
  bool IsDone() const { return _curGoalState >= GoalState::Achieved; }
  bool IsAwarded() const { return _curGoalState >= GoalState::Awarded; }

  // --- Set in its file ---

  GoalDifficulty difficulty() const { return _difficulty; }
  int32_t gamesUntilAvailable() const { return _gamesUntilAvailable; }
  int32_t minExpRequired() const { return _minExpRequired; }
  int32_t maxExpRequired() const { return _maxExpRequired; }
  int32_t weight() const override { return _weight; }
  int32_t xpAwarded() const { return _xpAwarded; }
  int32_t premiumXpBonus() const { return _premiumXpBonus; }
  // The experience that the goal pays, with the extra of a premium goal.
  int32_t GetTotalXP() const { return _xpAwarded + (isPremiumGoal ? _premiumXpBonus : 0); }
  bool showProgressBar() const { return _showProgressBar; }
  bool canBePremiumGoal() const { return _canBePremiumGoal; }

  // Whether the goal can't be reached any more in this deal.
  bool AreAnyStatsFailed() const;
  // Describes the deals in which the goal can be reached. Empty when any deal will do.
  std::vector<ZORDealDescription> GetRequiredDealDescriptions() const;
  template <class Stat>
  std::shared_ptr<Stat> GetGoalStatOfType() const {
    for (const auto& stat : stats) {
      if (auto found = std::dynamic_pointer_cast<Stat>(stat)) return found;
    }
    return nullptr;
  }
  // Returns false and changes nothing when the goal can't be a premium goal.
  bool MarkGoalAsPremium();
  std::string ToString() const;

  int32_t GetProgressCurValue(bool argAlwaysReturnCurValue) const override;
  int32_t GetProgressMaxValue() const override;
  bool HasActiveProgress() const override;
  std::string GetGoalDisplayDescription(bool argGetDescriptionForAnalytics) const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  bool ShouldEvaluateGoalForState() override { return _curGoalState == GoalState::InProgress; }
  void SetGoalStateAchieved() override { currentGoalState(GoalState::Achieved); }

 private:
  GoalState _curGoalState = GoalState::New;
  GoalDifficulty _difficulty = GoalDifficulty::Easy;
  int32_t _gamesUntilAvailable = 0;
  int32_t _minExpRequired = 0;
  int32_t _maxExpRequired = 0;
  int32_t _weight = 100;
  int32_t _xpAwarded = 0;
  int32_t _premiumXpBonus = 0;
  bool _showProgressBar = false;
  bool _canBePremiumGoal = false;
  bool requiresCompleteAGameInDescription = false;
};

}  // namespace ZOR
