#include "goals/ZORGoalsManager.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "engine/core/LimitedSum.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDataMergeReader.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORStatistics.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORStarterGoalsController.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

namespace {

constexpr float LONG_AGO = std::numeric_limits<float>::max();
// The countdown to the next goals is a float. Over many hours its error would grow, so the clock corrects it this
// often.
constexpr float SECONDS_BETWEEN_TIME_SYNCS = 1.0f;
constexpr size_t MAX_NUM_RECORDED_GOALS_SKIPPED = 3;
constexpr size_t MAX_NUM_GOAL_SLOTS = 4;

constexpr const char* REFRESH_DATE_KEY = "ZORGoalsManager.RefreshDate";
constexpr const char* NOTIFICATION_PROMPT_KEY_PREFIX = "ZORDailyGoalsNotificationPrompt";
constexpr const char* STARTER_GOALS_PREFIX = "ZORGoalsManager.StarterGoals.";
constexpr const char* CURRENT_GOAL_FORMAT = "ZORGoalsManager.CurrentGoals.Slot{0}.";
constexpr const char* OLD_GOAL_FORMAT = "ZORGoalsManager.OldGoals.Slot{0}.";
constexpr const char* SKIPPED_GOAL_FORMAT = "ZORGoalsManager.SkippedGoals.Skip{0}";
constexpr const char* TYPE_ID_KEY = "TypeID";
constexpr const char* GOAL_ANIMATIONS_KEY = "ZORGoalsManager.GoalAnimationsEnabled";
constexpr const char* TUTORIAL_KEY = "HasEverShownGoalsTutorial";
constexpr const char* ACHIEVEMENTS_TUTORIAL_KEY = "HasEverShownGoalsAchievementsTutorial";

int32_t GetNumberOfGamesWon() {
  const auto statistics = ZORGameLogic::instance()->statisticsBase();
  return statistics ? statistics->GetNumGamesEverWon() : 0;
}

uint32_t GetPlayerExperience() {
  const auto progression = Available<ZORProgressionManager>();
  return progression ? progression->GetTotalPlayerExp() : 0;
}

// Makes the next goal of a slot easier when several goals of this slot were replaced today.
ZORGoalGoalDifficulty Ease(ZORGoalGoalDifficulty difficulty, int32_t numSkipped) {
  using enum ZORGoalGoalDifficulty;
  if (difficulty == Hard && numSkipped >= 1) return numSkipped >= 4 ? Easy : Medium;
  return difficulty == Medium && numSkipped >= 3 ? Easy : difficulty;
}

}  // namespace

ENGINE_COMPONENT(ZORGoalsManager)

ZORGoalsManager::ZORGoalsManager()
    : _notificationPrompt(engine::Make<ZORDailyGoalsNotificationPrompt>()),
      skippedGoals(MAX_NUM_RECORDED_GOALS_SKIPPED),
      numGoalsSkipped(MAX_NUM_GOAL_SLOTS),
      numGoalsWon(MAX_NUM_GOAL_SLOTS),
      secondsSinceLastTimeSync(LONG_AGO),
      approxSecondsToRefreshTime(LONG_AGO) {}

ZORGoalsManager::~ZORGoalsManager() = default;

void ZORGoalsManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields.Needs("goalLibrary", goalLibrary);
  fields("premiumGoalEnabled", premiumGoalEnabled);
  fields("isNewGoalsButtonFeatureEnabled", isNewGoalsButtonFeatureEnabled);
  fields("bonusExperience", _bonusExperience);
}

void ZORGoalsManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  currentGoals.resize(static_cast<size_t>(numGoalSlots()));
  oldGoals.resize(static_cast<size_t>(numGoalSlots()));
  starterGoals = std::make_unique<ZORStarterGoalsController>(goalLibrary->starterGoals);
  RegisterForReminderLinks();
}

// Awards that the last session didn't show count as seen.
void ZORGoalsManager::DoFirstUpdate() {
  RefreshGoalsIfNeeded();
  FillEmptySlots();
  EvaluateGoals();
  SettleAwards();
  RegisterForReminders();
}

void ZORGoalsManager::DoUpdate(ZORTimeVals timeVals) {
  secondsSinceLastTimeSync += timeVals.deltaRealTime();
  approxSecondsToRefreshTime -= timeVals.deltaRealTime();
  if (approxSecondsToRefreshTime > 0.0f && secondsSinceLastTimeSync <= SECONDS_BETWEEN_TIME_SYNCS) return;
  RefreshGoalsIfNeeded();
  secondsSinceLastTimeSync = 0.0f;
  approxSecondsToRefreshTime = static_cast<float>((_nextGoalRefreshTime - ZORDateTime::Now()).totalSeconds());
}

// --- Today's and yesterday's ---

ZORGoalsManager::Goal ZORGoalsManager::GoalAt(const Goals& goals, int32_t index) {
  return index >= 0 && index < static_cast<int32_t>(goals.size()) ? goals[static_cast<size_t>(index)] : nullptr;
}

void ZORGoalsManager::ForEach(const Goals& goals, const std::function<void(ZORGoal&)>& work) {
  for (const Goal& goal : goals) {
    if (goal) work(*goal);
  }
}

bool ZORGoalsManager::hasOldGoals() const {
  return std::ranges::any_of(oldGoals, [](const Goal& goal) { return goal != nullptr; });
}

void ZORGoalsManager::ClearOldGoals() {
  std::ranges::fill(oldGoals, nullptr);
}

engine::DateTime ZORGoalsManager::GetNextRefreshDate() {
  return ZORDateTime::Today().AddDays(1);
}

// New goals are due at midnight. They also come when the stored date lies after the next midnight, which happens when
// the clock was set back or the player has travelled.
void ZORGoalsManager::RefreshGoalsIfNeeded(bool argForceRefreshGoals) {
  const bool isDue = ZORDateTime::Now() >= _nextGoalRefreshTime || _nextGoalRefreshTime > GetNextRefreshDate();
  const auto logic = ZORGameLogic::instance();
  const bool isWinPending = logic->IsWinPending();  // new goals wait, so that the win counts for the old ones
  if (argForceRefreshGoals || (isDue && !isWinPending)) RefreshGoals();
}

void ZORGoalsManager::RefreshGoalsIfNeededAndSuppressGoalsToast(bool argForceRefreshGoals) {
  suppressGoalToastDuringNextRefreshOnly = true;
  RefreshGoalsIfNeeded(argForceRefreshGoals);
  suppressGoalToastDuringNextRefreshOnly = false;
}

void ZORGoalsManager::RefreshGoals() {
  const auto ui = ZAVUIManagerBase::instance();
  ui->DismissToastsOfType(ZORToastManagerToastType::NewGoals);
  ui->DismissToastsOfType(ZORToastManagerToastType::GoalProgress);
  oldGoals = currentGoals;
  const auto numAwarded = std::ranges::count_if(oldGoals, [](const Goal& goal) { return goal && goal->IsAwarded(); });
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                engine::Format(ZORAnalyticsKeys::GOALS_RESET_WITH_X_COMPLETED, numAwarded));
  ResetGoalSkipTracking();
  RollNextGoals();
  EvaluateGoals();
  _nextGoalRefreshTime = GetNextRefreshDate();
  AttemptShowNewGoalsToast();
  onNewGoalsReady.Trigger();
}

// Fills one slot after another. Each new goal differs from the goals that are in the other slots at that moment,
// whether they are new or yesterday's.
void ZORGoalsManager::RollNextGoals() {
  for (int32_t slot = 0; slot < numGoalSlots(); ++slot) AssignGoal(slot);
}

// A slot is empty when its saved goal doesn't exist any more, or when no goal suited the player.
void ZORGoalsManager::FillEmptySlots() {
  for (int32_t slot = 0; slot < numGoalSlots(); ++slot) {
    if (!GetActiveGoalAtIndex(slot)) AssignGoal(slot);
  }
}

void ZORGoalsManager::AssignGoal(int32_t slot) {
  const Goal goal = RollGoalForIndex(slot);
  PutIntoPlay(slot, goal);
  if (goal) LogGoalAnalyticEvent(ZORAnalyticsKeys::GOALS_ASSIGNED, *goal);
}

void ZORGoalsManager::PutIntoPlay(int32_t slot, Goal goal) {
  currentGoals[static_cast<size_t>(slot)] = goal;
  if (!goal) return;
  goal->currentGoalState(ZORGoal::GoalState::InProgress);
  goal->onGoalStateChanged.Subscribe({this, &ZORGoalsManager::OnGoalStateChanged});
}

ZORGoalsManager::Goal ZORGoalsManager::RollGoalForIndex(int32_t slot) {
  Goal goal = starterGoals->GetNextGoal(slot);
  if (goal) {
    goal->isStarterGoal = true;
  } else {
    goal = RollFromLibrary(slot);
  }
  if (goal && slot == PREMIUM_GOAL_INDEX) goal->MarkGoalAsPremium();
  return goal;
}

// If no goal fits, chooses an excluded goal or a goal of another difficulty.
ZORGoalsManager::Goal ZORGoalsManager::RollFromLibrary(int32_t slot) {
  ZORGoalLibrary::Situation situation{GetNumberOfGamesWon(), GetPlayerExperience(), GetExcludedGoalsList()};
  if (slot == PREMIUM_GOAL_INDEX) {
    if (Goal goal = goalLibrary->RollPremiumGoal(situation)) return goal;
    situation.excludedGoalIDs.clear();
    return goalLibrary->RollPremiumGoal(situation);
  }
  const Difficulty difficulty = EaseDifficultyIfAppropriate(slot);
  Goal goal = goalLibrary->RollGoal(difficulty, situation);
  if (!goal) {
    situation.excludedGoalIDs.clear();
    goal = goalLibrary->RollGoal(difficulty, situation);
  }
  for (int32_t other = 0; !goal && other < NON_PREMIUM_GOAL_SLOTS; ++other) {
    goal = goalLibrary->RollGoal(Difficulty{other}, situation);
  }
  if (goal) goal->isEased = goal->difficulty() < Difficulty{slot};
  return goal;
}

ZORGoalsManager::Difficulty ZORGoalsManager::EaseDifficultyIfAppropriate(int32_t slot) const {
  const Difficulty asked{slot}, eased = Ease(asked, numGoalsSkipped[static_cast<size_t>(slot)]);
  if (eased != asked) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::GOAL_EASED,
                                  {{ZORAnalyticsKeys::GOAL_EASED_TYPE, std::string(engine::NameOf(eased))}});
  }
  return eased;
}

std::vector<int32_t> ZORGoalsManager::GetExcludedGoalsList() const {
  std::vector<int32_t> ids;
  std::ranges::copy_if(skippedGoals, std::back_inserter(ids), [](int32_t id) { return id > 0; });
  ForEach(currentGoals, [&ids](ZORGoal& goal) { ids.push_back(goal.goalID()); });
  return ids;
}

void ZORGoalsManager::ResetToStarterGoals() {
  starterGoals->ResetNextGoalIndexes();
  RefreshGoalsIfNeeded(true);
}

void ZORGoalsManager::ResetToFTUE() {
  VisitSavedValues([](const char*, auto& value, auto first) { value = first; });
  ResetGoalSkipTracking();
  secondsSinceLastTimeSync = approxSecondsToRefreshTime = LONG_AGO;
  ResetToStarterGoals();
  ClearOldGoals();
}

// --- Replacing one ---

int32_t ZORGoalsManager::GetTotalSkipped() const {
  return std::accumulate(numGoalsSkipped.begin(), numGoalsSkipped.end(), 0, engine::LimitedSum<int32_t>);
}

void ZORGoalsManager::ResetGoalSkipTracking() {
  std::ranges::fill(numGoalsSkipped, 0);
  std::ranges::fill(skippedGoals, 0);
}

void ZORGoalsManager::SkipGoalAtIndex(int32_t argIndex) {
  const Goal replaced = GetActiveGoalAtIndex(argIndex);
  if (!replaced) return;
  _hasEverSkippedGoal = true;
  engine::CountUp(numGoalsSkipped[static_cast<size_t>(argIndex)]);
  // The replaced goal is still in its slot, so it can't be chosen again.
  const Goal goal = RollGoalForIndex(argIndex);
  if (!goal) return;
  skippedGoals[static_cast<size_t>(GetTotalSkipped() - 1) % skippedGoals.size()] = replaced->goalID();
  PutIntoPlay(argIndex, goal);
  if (ShouldGoalsProcessCurrentGameState()) {
    goal->ProcessCurrentGameState(*ZORGameLogic::instance(), true);
  }
  const std::string id = std::to_string(replaced->goalID());
  LogGoalAnalyticEvent(ZORAnalyticsKeys::GOALS_REPLACED, *goal,
                       {{"skipped_goal_id", id},
                        {"parameter_goal_replaced", id},
                        {ZORAnalyticsKeys::PARAMETER_FTUE_GOAL, replaced->isStarterGoal ? "True" : "False"}});
}

// --- Saving ---

template <class Visit>
void ZORGoalsManager::VisitSavedValues(Visit visit) {
  visit("ZORGoalsManager.GoalNotificationsEnabled", _goalNotificationsEnabled, false);
  visit(GOAL_ANIMATIONS_KEY, _goalAnimationsEnabled, true);
  visit("ZORGoalsManager.HasEverSkippedGoal", _hasEverSkippedGoal, false);
  visit("numEasyGoalsSkipped", numGoalsSkipped[0], 0);
  visit("numMediumGoalsSkipped", numGoalsSkipped[1], 0);
  visit("numHardGoalsSkipped", numGoalsSkipped[2], 0);
  visit("numPremiumGoalsSkipped", numGoalsSkipped[3], 0);
  visit("numEasyGoalsWon", numGoalsWon[0], 0);
  visit("numMediumGoalsWon", numGoalsWon[1], 0);
  visit("numHardGoalsWon", numGoalsWon[2], 0);
  visit("numPremiumGoalsWon", numGoalsWon[3], 0);
  visit("numTimesBonusEarned", numTimesBonusEarned, 0);
  visit("totalXPEarnedFromGoals", totalXPEarnedFromGoals, 0);
  visit(TUTORIAL_KEY, _hasEverShownGoalsTutorial, false);
  visit(ACHIEVEMENTS_TUTORIAL_KEY, hasEverShownGoalsAchievementsTutorial, false);
  visit("ZORGoalsManager.IsCurrDealFromGoals", isCurrDealFromGoals, false);
}

void ZORGoalsManager::SaveMyData(ZAVIStorageWriter& writer) {
  VisitSavedValues([&writer](const char* key, auto value, auto) {
    if constexpr (std::is_same_v<decltype(value), bool>) {
      writer.SetBool(key, value);
    } else {
      writer.SetInt(key, value);
    }
  });
  writer.SetLong(REFRESH_DATE_KEY, _nextGoalRefreshTime.ticks());
  writer.SaveMyDataWithPrefix(*starterGoals, STARTER_GOALS_PREFIX);
  writer.SaveMyDataWithPrefix(*_notificationPrompt, NOTIFICATION_PROMPT_KEY_PREFIX);
  SaveGoals(writer, currentGoals, CURRENT_GOAL_FORMAT);
  writer.SetBool("ZORGoalsManager.HasOldGoals", hasOldGoals());
  SaveGoals(writer, oldGoals, OLD_GOAL_FORMAT);
  for (size_t i = 0; i < skippedGoals.size() && GetTotalSkipped() > 0; ++i) {
    writer.SetInt(engine::Format(SKIPPED_GOAL_FORMAT, i), skippedGoals[i]);
  }
}

void ZORGoalsManager::SaveGoals(ZAVIStorageWriter& writer, const Goals& goals, const char* slotFormat) const {
  for (size_t slot = 0; slot < goals.size(); ++slot) {
    if (!goals[slot]) continue;
    const std::string prefix = engine::Format(slotFormat, slot);
    writer.SetString(prefix + TYPE_ID_KEY, goals[slot]->name());
    writer.SaveMyDataWithPrefix(*goals[slot], prefix);
  }
}

void ZORGoalsManager::LoadMyData(ZAVIStorageReader& reader) {
  VisitSavedValues([&reader](const char* key, auto& value, auto otherwise) {
    if constexpr (std::is_same_v<decltype(otherwise), bool>) {
      value = reader.GetBool(key, otherwise);
    } else {
      value = std::max(0, reader.GetInt(key, otherwise));
    }
  });
  reader.LoadMyDataWithPrefix(*starterGoals, STARTER_GOALS_PREFIX);
  reader.LoadMyDataWithPrefix(*_notificationPrompt, NOTIFICATION_PROMPT_KEY_PREFIX);
  for (size_t i = 0; i < skippedGoals.size(); ++i) {
    skippedGoals[i] = reader.GetInt(engine::Format(SKIPPED_GOAL_FORMAT, i), 0);
  }
  // New players have no saved date, so the first update brings their first goals.
  _nextGoalRefreshTime = engine::DateTime::FromTicks(reader.GetLong(REFRESH_DATE_KEY, 0));
  _nextGoalRefreshTime = _nextGoalRefreshTime.AddHours(-_nextGoalRefreshTime.hour());
  LoadGoals(reader, currentGoals, CURRENT_GOAL_FORMAT);
  LoadGoals(reader, oldGoals, OLD_GOAL_FORMAT);
  ForEach(currentGoals, [this](ZORGoal& goal) {
    goal.onGoalStateChanged.Subscribe({this, &ZORGoalsManager::OnGoalStateChanged});
  });
}

// A slot stays empty when its goal doesn't exist any more.
void ZORGoalsManager::LoadGoals(ZAVIStorageReader& reader, Goals& goals, const char* slotFormat) const {
  for (size_t slot = 0; slot < goals.size(); ++slot) {
    const std::string prefix = engine::Format(slotFormat, slot);
    const std::string name = reader.GetString(prefix + TYPE_ID_KEY, "");
    goals[slot] = name.empty() ? nullptr : goalLibrary->CreateGoalInstanceForName(name);
    if (goals[slot]) reader.LoadMyDataWithPrefix(*goals[slot], prefix);
  }
}

void ZORGoalsManager::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  writer.SetBool(TUTORIAL_KEY, _hasEverShownGoalsTutorial);
  writer.SetBool(ACHIEVEMENTS_TUTORIAL_KEY, hasEverShownGoalsAchievementsTutorial);
}

void ZORGoalsManager::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {
  _hasEverShownGoalsTutorial |= newDataFromCloud.GetBool(TUTORIAL_KEY, false);
  hasEverShownGoalsAchievementsTutorial |= newDataFromCloud.GetBool(ACHIEVEMENTS_TUTORIAL_KEY, false);
  _goalAnimationsEnabled = ZORDataMergeReader(&newDataFromCloud, prevDataFromCloud)
                               .GetMergedBool(_goalAnimationsEnabled, GOAL_ANIMATIONS_KEY, true);
}

}  // namespace ZOR
