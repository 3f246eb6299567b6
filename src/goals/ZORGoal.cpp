#include "goals/ZORGoal.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORAvailable.h"
#include "goals/ZORGoalsManager.h"

namespace ZOR {

namespace {

constexpr const char* GOAL_STATUS = "Status";
constexpr const char* GOAL_EASED = "GoalEased";
constexpr const char* NUM_GAMES_COMPLETED_WHILE_IN_PROGRESS_KEY = "NumGamesWhileInProg";
constexpr const char* IS_PREMIUM_GOAL = "IsPremiumGoal";
constexpr const char* IS_STARTER_GOAL = "IsStarterGoal";

}  // namespace

void ZORGoal::Fields(engine::FieldVisitor& fields) {
  ZORGoalBase::Fields(fields);
  fields("difficulty", _difficulty);
  fields("gamesUntilAvailable", _gamesUntilAvailable);
  fields("minExpRequired", _minExpRequired);
  fields("maxExpRequired", _maxExpRequired);
  fields("weight", _weight);
  fields("xpAwarded", _xpAwarded);
  fields("premiumXpBonus", _premiumXpBonus);
  fields("showProgressBar", _showProgressBar);
  fields("canBePremiumGoal", _canBePremiumGoal);
  fields("requiresCompleteAGameInDescription", requiresCompleteAGameInDescription);
}

void ZORGoal::currentGoalState(GoalState state) {
  if (state == _curGoalState) return;
  _curGoalState = state;
  onGoalStateChanged.Trigger(*this);
}

bool ZORGoal::AreAnyStatsFailed() const {
  return std::ranges::any_of(stats, [](const auto& stat) { return stat->IsFailed(); });
}

std::vector<ZORDealDescription> ZORGoal::GetRequiredDealDescriptions() const {
  std::vector<ZORDealDescription> descriptions;
  for (const auto& stat : stats) {
    if (ZORDealDescription description; stat->GetRequiredDealDescription(description)) {
      descriptions.push_back(description);
    }
  }
  return descriptions;
}

bool ZORGoal::MarkGoalAsPremium() {
  if (_canBePremiumGoal) isPremiumGoal = true;
  return _canBePremiumGoal;
}

std::string ZORGoal::ToString() const {
  return engine::Format("ZORGoal Name: {0} RuntimeInstance: {1} Status: {2}", name(), RuntimeInstance(), _curGoalState);
}

// --- Progress ---

int32_t ZORGoal::GetProgressCurValue(bool argAlwaysReturnCurValue) const {
  const ZORGoalStatBase* stat = ProgressStat();
  if (stat && (!IsDone() || argAlwaysReturnCurValue)) return stat->GetGoalStatCurrentProgress();
  if (IsDone()) return GetProgressMaxValue();
  return std::ranges::all_of(stats, [](const auto& each) { return each->IsAchieved(); }) ? 1 : 0;
}

int32_t ZORGoal::GetProgressMaxValue() const {
  const ZORGoalStatBase* stat = ProgressStat();
  return stat ? stat->GetGoalStatMaxProgress() : 1;
}

bool ZORGoal::HasActiveProgress() const {
  return _curGoalState == GoalState::Achieved || GetProgressCurValue(false) > 0;
}

std::string ZORGoal::GetGoalDisplayDescription(bool argGetDescriptionForAnalytics) const {
  std::string description = ZORGoalBase::GetGoalDisplayDescription(argGetDescriptionForAnalytics);
  const auto goals = Available<ZORGoalsManager>();
  if (!requiresCompleteAGameInDescription || !goals) return description;
  // Shows the description alone when the format of the translated text is broken.
  std::string whole = engine::Format(goals->GetCompleteAGameDescriptionFormat(), description);
  return whole.find(description) == std::string::npos ? description : whole;
}

// --- Saving ---

void ZORGoal::SaveMyData(ZAVIStorageWriter& writer) {
  if (!CanKeepData("SaveMyData")) return;
  writer.SetInt(GOAL_STATUS, static_cast<int32_t>(_curGoalState));
  writer.SetBool(GOAL_EASED, isEased);
  writer.SetInt(NUM_GAMES_COMPLETED_WHILE_IN_PROGRESS_KEY, numGamesCompletedWhileInProgress);
  writer.SetBool(IS_PREMIUM_GOAL, isPremiumGoal);
  writer.SetBool(IS_STARTER_GOAL, isStarterGoal);
  ZORGoalBase::SaveMyData(writer);
}

// Sets the state without calling onGoalStateChanged, since loading is no change.
void ZORGoal::LoadMyData(ZAVIStorageReader& reader) {
  if (!CanKeepData("LoadMyData")) return;
  const int32_t state = reader.GetInt(GOAL_STATUS, static_cast<int32_t>(GoalState::InProgress));
  _curGoalState = engine::NameOf(GoalState{state}).empty() ? GoalState::InProgress : GoalState{state};
  isEased = reader.GetBool(GOAL_EASED, false);
  numGamesCompletedWhileInProgress = reader.GetInt(NUM_GAMES_COMPLETED_WHILE_IN_PROGRESS_KEY, 0);
  isPremiumGoal = reader.GetBool(IS_PREMIUM_GOAL, false);
  isStarterGoal = reader.GetBool(IS_STARTER_GOAL, false);
  ZORGoalBase::LoadMyData(reader);
}

}  // namespace ZOR
