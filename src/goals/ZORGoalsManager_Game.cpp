#include <algorithm>
#include <numeric>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "engine/core/LimitedSum.h"
#include "engine/core/Numbers.h"
#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORSocialAchievementManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "goals/statistics/ZORGoalStatBase.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORConversionValueAnalytics.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORGoalProgressToastConfig.h"
#include "ui/manager/toasts/ZORGoalToastElements.h"
#include "ui/manager/toasts/ZORToastManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

namespace {

using GoalState = ZORGoal::GoalState;
using ToastType = ZORToastManagerToastType;

constexpr float TOAST_SECONDS = 4.0f;
constexpr float NEW_GOALS_TOAST_DELAY = 0.1f;
constexpr float NEW_GOALS_TOAST_DELAY_FOR_NEW_PLAYERS = 1.5f;

// The achievements of the phone's games service. They are told of moves and deals after the goals of the day.
engine::Ref<ZORSocialAchievementManager> Achievements() {
  return ZORSocialAchievementManager::achievementInstance();
}

bool IsInProgress(const ZORGoal* goal) {
  return goal && goal->currentGoalState() == GoalState::InProgress;
}

bool IsAnyAwarded(const ZORGoalsManager::Goals& goals) {
  return std::ranges::any_of(goals,
                             [](const auto& goal) { return goal && goal->currentGoalState() == GoalState::Awarded; });
}

ZORDealDescription RequiredDeal(const ZORGoal& goal) {
  return ZORDealDescription::GetCombinedDealDescription(goal.GetRequiredDealDescriptions());
}

const char* TrueOrFalse(bool is) {
  return is ? "True" : "False";
}

}  // namespace

// --- What happens in the game ---

bool ZORGoalsManager::ShouldGoalsProcessCurrentGameState() {
  const auto logic = ZORGameLogic::instance();
  return logic->IsGameInProgress() && !logic->IsGameBeingReplayed();
}

void ZORGoalsManager::EvaluateGoals() {
  if (ShouldGoalsProcessCurrentGameState()) {
    ForEach(currentGoals, [](ZORGoal& goal) { goal.ProcessCurrentGameState(*ZORGameLogic::instance(), true); });
  }
  if (const auto achievements = Achievements()) achievements->EvaluateAchievements();
}

void ZORGoalsManager::ProcessMove(bool hasBeenPerformed) {
  if (!ShouldGoalsProcessCurrentGameState()) return;
  for (const Goal& goal : currentGoals) {
    if (goal && goal->onlyEvaluatePostMovePerformed() == hasBeenPerformed) {
      goal->ProcessCurrentGameState(*ZORGameLogic::instance(), false);
    }
  }
}

void ZORGoalsManager::MoveRecorded() {
  ProcessMove(false);
  if (const auto achievements = Achievements()) achievements->MoveRecorded();
}

void ZORGoalsManager::MovePerformed() {
  ProcessMove(true);
  if (const auto achievements = Achievements()) achievements->MovePerformed();
}

// The celebration of the last win is over by now, so all awards count as seen.
void ZORGoalsManager::GameDealt() {
  isCurrDealFromGoals = std::exchange(wasDealStartedFromGoals, false);
  SettleAwards();
  ForEach(currentGoals, [](ZORGoal& goal) { goal.ProcessGameDealt(); });
  if (const auto achievements = Achievements()) achievements->GameDealt();
}

void ZORGoalsManager::GameWon() {
  ForEach(currentGoals, [](ZORGoal& goal) {
    if (!goal.IsAwarded()) engine::CountUp(goal.numGamesCompletedWhileInProgress);
    goal.ProcessGameWon(*ZORGameLogic::instance());
  });
  AwardCompletedGoals();
  isCurrDealFromGoals = false;
  if (const auto achievements = Achievements()) achievements->GameWon();
}

void ZORGoalsManager::GameLost(bool argIsReplayingSameDeal) {
  ForEach(currentGoals, [argIsReplayingSameDeal](ZORGoal& goal) {
    goal.ProcessGameLost(*ZORGameLogic::instance(), argIsReplayingSameDeal);
  });
  isCurrDealFromGoals = false;
  if (const auto achievements = Achievements()) achievements->GameLost(false);
}

void ZORGoalsManager::KeepProgressOfDeal() {
  ForEach(currentGoals, [](ZORGoal& goal) {
    for (const auto& stat : goal.stats) stat->SuspendGoalProgressIfNeeded();
  });
}

void ZORGoalsManager::OnGoalStateChanged(ZORGoalBase& goal) {
  const auto& changed = static_cast<ZORGoal&>(goal);
  if (changed.currentGoalState() == GoalState::Achieved) ShowGoalsProgressToast(changed);
}

// --- A deal for a goal ---

bool ZORGoalsManager::IsCurrentGameValidForGoalAtIndex(int32_t argIndex) const {
  const Goal goal = GetActiveGoalAtIndex(argIndex);
  const auto deal = ZORGameLogic::instance()->currDealBase();
  return IsInProgress(goal.get()) && deal && ZORGameLogic::instance()->IsGameInProgress() &&
         ZORGameLogic::instance()->DealMatchesDescription(*deal, RequiredDeal(*goal));
}

bool ZORGoalsManager::IsSpecificDealRequiredForGoalAtIndex(int32_t argIndex) const {
  const Goal goal = GetActiveGoalAtIndex(argIndex);
  if (!IsInProgress(goal.get())) return false;
  const ZORDealDescription deal = RequiredDeal(*goal);
  return deal.dealType != ZORDealBaseType::Random && !deal.dealInfo.empty();
}

bool ZORGoalsManager::IsDealOfGoalInPlay(int32_t argIndex) const {
  const Goal goal = GetActiveGoalAtIndex(argIndex);
  return IsInProgress(goal.get()) && ZORGameLogic::instance()->IsInPlay(RequiredDeal(*goal));
}

// If the goal asks for an event's level behind a barrier, only the event's map opens. The deal in play isn't given up,
// so no prompt is needed.
bool ZORGoalsManager::ShouldShowForfeitPromptForGoal(int32_t argIndex) const {
  const auto logic = ZORGameLogic::instance();
  const Goal goal = GetActiveGoalAtIndex(argIndex);
  const auto event = goal ? logic->GetEventWithDealsOfType(RequiredDeal(*goal).dealType) : nullptr;
  return logic->IsGameInProgress() && !(event && event->IsNextLevelBlocked());
}

void ZORGoalsManager::DealGameForGoalAtIndex(int32_t argIndex) {
  const Goal goal = GetActiveGoalAtIndex(argIndex);
  if (!goal) return;
  const auto logic = ZORGameLogic::instance();
  logic->SetLastKnownEntryPoint(ZORGameLogic::DealEntryPoint::Goal);
  const auto screen = ZAVUIManager::instance()->GetTopmostDealPreferenceUI();
  if (screen && goal->GetRequiredDealDescriptions().empty()) return screen->DealDefaultGameForScreen();
  wasDealStartedFromGoals = true;
  if (IsDealOfGoalInPlay(argIndex)) return logic->DealReplay();
  logic->DealGameForDealDescription(RequiredDeal(*goal));
}

// --- Awards ---

// The premium goal, the fourth of the day, is paid after the others. Once all other goals are paid, the player also
// gets _bonusExperience.
void ZORGoalsManager::AwardCompletedGoals() {
  const bool wereAllAwarded = AreAllNormalGoalsAwarded();
  const auto pay = [this](bool isPremium) {
    ForEach(currentGoals, [this, isPremium](ZORGoal& goal) {
      if (goal.isPremiumGoal == isPremium && goal.currentGoalState() == GoalState::Achieved) Award(goal);
    });
  };
  pay(false);
  pay(true);
  if (wereAllAwarded || !AreAllNormalGoalsAwarded()) return;
  AddExperience(_bonusExperience);
  engine::CountUp(numTimesBonusEarned);
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::GOALS_BONUS_COMPLETED,
      {{ZORAnalyticsKeys::GOALS_NUM_TIMES_BONUS_AWARDED, std::to_string(numTimesBonusEarned)}});
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::BonusCompleted, numTimesBonusEarned);
}

void ZORGoalsManager::Award(ZORGoal& goal) {
  goal.currentGoalState(GoalState::Awarded);
  AddExperience(goal.GetTotalXP());
  engine::CountUp(numGoalsWon[goal.isPremiumGoal ? PREMIUM_GOAL_INDEX : static_cast<size_t>(goal.difficulty())]);
  LogGoalAnalyticEvent(
      ZORAnalyticsKeys::GOALS_COMPLETED, goal,
      {{ZORAnalyticsKeys::PARAMETER_FTUE_GOAL, TrueOrFalse(goal.isStarterGoal)},
       {ZORAnalyticsKeys::PARAMETER_GOALS_TOTAL_GAMES, std::to_string(goal.numGamesCompletedWhileInProgress)}});
  ZORConversionValueAnalytics::LogEvent(
      ZORConversionEventType::GoalCompleted,
      std::accumulate(numGoalsWon.begin(), numGoalsWon.end(), 0, engine::LimitedSum<int32_t>));
}

void ZORGoalsManager::AddExperience(int32_t experience) {
  totalXPEarnedFromGoals = engine::LimitedSum(totalXPEarnedFromGoals, experience);
  const auto progression = Available<ZORProgressionManager>();
  if (!progression) return;
  _goalsProgressionDeltas.push_back(progression->AddExpToPlayer(static_cast<uint32_t>(experience), true, true));
}

bool ZORGoalsManager::IsAnyCurrentGoalAwarded() const {
  return IsAnyAwarded(currentGoals);
}

bool ZORGoalsManager::IsAnyOldGoalAwarded() const {
  return IsAnyAwarded(oldGoals);
}

bool ZORGoalsManager::AreAllNormalGoalsAwarded() const {
  return std::ranges::count_if(currentGoals, [](const Goal& goal) {
           return goal && !goal->isPremiumGoal && goal->IsAwarded();
         }) == NON_PREMIUM_GOAL_SLOTS;
}

void ZORGoalsManager::DropProgressionDelta() {
  if (_goalsProgressionDeltas.empty()) return;
  _goalsProgressionDeltas.pop_front();
  if (const auto progression = Available<ZORProgressionManager>()) progression->DequeueProgressionDeltaQueue();
}

void ZORGoalsManager::SettleAwards() {
  while (!_goalsProgressionDeltas.empty()) DropProgressionDelta();
  for (const Goals* goals : {&oldGoals, &currentGoals}) {
    ForEach(*goals, [](ZORGoal& goal) {
      if (goal.IsAwarded()) goal.currentGoalState(GoalState::AwardedAndSeen);
    });
  }
}

// --- Texts and notices ---

std::string ZORGoalsManager::GetCompleteAGameDescriptionFormat() const {
  return ZORLocalization::Get(LocKey::ZOR::GOAL_COMPLETE_GAME_REQUIREMENT);
}

void ZORGoalsManager::OnGoalsTutorialWasShown() {
  _hasEverShownGoalsTutorial = true;
  ZAVUIManager::instance()->UpdateGoalsButtonBadgeIfNeeded();
}

void ZORGoalsManager::SetGoalAnimationsEnabled(bool argEnabled) {
  _goalAnimationsEnabled = argEnabled;
  if (!argEnabled && newGoalsToastTimer) std::exchange(newGoalsToastTimer, nullptr)->Stop();
  const auto ui = ZAVUIManager::instance();
  if (!argEnabled) {
    ui->DismissToastsOfType(ToastType::NewGoals);
    ui->DismissToastsOfType(ToastType::GoalProgress);
  }
  ui->UpdateGoalsButtonBadgeIfNeeded();
}

bool ZORGoalsManager::isNewGoalsToastQueued() const {
  return newGoalsToastTimer || ZAVUIManager::instance()->IsToastOfTypeQueuedOrShowing(ToastType::NewGoals);
}

void ZORGoalsManager::AttemptShowNewGoalsToast() {
  if (!_goalAnimationsEnabled || suppressGoalToastDuringNextRefreshOnly) return;
  const auto app = ZORGameManagerBase::instance();
  const float delay = app->isFreshInstall() ? NEW_GOALS_TOAST_DELAY_FOR_NEW_PLAYERS : NEW_GOALS_TOAST_DELAY;
  newGoalsToastTimer = ZORTimerManager::instance()->StartCountdownTimer(delay, {this, [this] { ShowNewGoalsToast(); }});
}

void ZORGoalsManager::ShowNewGoalsToast() {
  newGoalsToastTimer = nullptr;
  const auto ui = ZAVUIManager::instance();
  if (ui->IsShowingUI<ZORGoalsController>()) return ui->UpdateGoalsButtonBadgeIfNeeded();
  // In this game the toast flies to the goals button. In games whose toast doesn't fly, a tap on the toast opens the
  // goals.
  const auto notice = ui->toastManager ? ui->toastManager->GetToastPrefab(ToastType::NewGoals) : nullptr;
  const bool fliesToButton = static_cast<bool>(notice.As<ZORNewGoalToastController>());
  const auto toast = engine::Make<ZORToastConfig>(
      ZORLocalization::Get(LocKey::ZOR::NEW_GOALS_TOAST), ToastImages::None, TOAST_SECONDS,
      fliesToButton ? engine::Callback<>() : engine::Callback<>(this, &ZORGoalsManager::ShowGoalsAfterTapOnToast),
      engine::Callback<>(ui, &ZAVUIManager::UpdateGoalsButtonBadgeIfNeeded), !fliesToButton);
  toast->canBeDismissedEarly = false;
  ui->EnqueueToast(ToastType::NewGoals, toast);
}

void ZORGoalsManager::ShowGoalsAfterTapOnToast() {
  ZAVUIManager::instance()->ShowGoalsUI(nullptr, false);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "goalToastTap");
}

// Goals that only the end of a deal can decide get no toast, since the screens after a win show these goals.
void ZORGoalsManager::ShowGoalsProgressToast(const ZORGoal& goal) {
  if (!_goalAnimationsEnabled || suppressGoalToastDuringNextRefreshOnly || goal.onlyEvaluateOnGameOver() ||
      ZORGameLogic::instance()->IsPlayingMultiplayerMatch())
    return;
  const auto place = std::ranges::find(currentGoals, &goal, &Goal::get);
  if (place == currentGoals.end()) return;
  const std::string text = _goalsProgressToastText.empty() ? ZORLocalization::Get(LocKey::ZOR::GOALS_PROGRESS_TOAST)
                                                           : _goalsProgressToastText;
  const auto toast = engine::Make<ZORGoalProgressToastConfig>(
      text, static_cast<int32_t>(place - currentGoals.begin()) + 1, *place, TOAST_SECONDS, nullptr, nullptr,
      engine::Callback<>(this, [] { ZORCoreAudioHooks::instance()->goalProgressToast.Play(); }));
  toast->canBeDismissedEarly = false;
  ZAVUIManager::instance()->EnqueueToast(ToastType::GoalProgress, toast);
}

// --- Analytics ---

void ZORGoalsManager::LogGoalAnalyticEvent(const std::string& argEvent, const ZORGoal& argGoal,
                                           ZOREventParameters argParameters) const {
  argParameters["Goal ID"] = std::to_string(argGoal.goalID());
  argParameters["Difficulty"] = engine::NameOf(argGoal.difficulty());
  argParameters[ZORAnalyticsKeys::GOAL_EASED_TYPE] = argGoal.isEased ? "eased" : "uneased";
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, argEvent, argParameters);
}

void ZORGoalsManager::AddGoalsParameters(ZOREventParameters& argParameters) const {
  using Keys = ZORAnalyticsKeys;
  const int32_t numWon = std::accumulate(numGoalsWon.begin(), numGoalsWon.end(), 0, engine::LimitedSum<int32_t>);
  const std::pair<const char*, int32_t> numbers[] = {{Keys::GOALS_NUM_COMPLETED_EASY, numGoalsWon[0]},
                                                     {Keys::GOALS_NUM_COMPLETED_MEDIUM, numGoalsWon[1]},
                                                     {Keys::GOALS_NUM_COMPLETED_HARD, numGoalsWon[2]},
                                                     {"progression_goalscompletedpremium", numGoalsWon[3]},
                                                     {Keys::GOALS_NUM_SKIPPED, GetTotalSkipped()},
                                                     {Keys::GOALS_NUM_COMPLETED_TOTAL, numWon},
                                                     {Keys::GOALS_TOTAL_XP_EARNED_FROM_GOALS, totalXPEarnedFromGoals},
                                                     {Keys::GOALS_NUM_TIMES_BONUS_AWARDED, numTimesBonusEarned}};
  for (const auto& [key, number] : numbers) argParameters[key] = std::to_string(number);
  argParameters[Keys::GOALS_ANIMATION_ENABLED] = TrueOrFalse(_goalAnimationsEnabled);
  argParameters[Keys::GOALS_NOTIFICATIONS_ENABLED] = TrueOrFalse(_goalNotificationsEnabled);
}

void ZORGoalsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const int32_t amount = ZAVUIManager::instance()->GetAmountShouldShowOnGoalsBadge();
  argParameters["parameter_badge_num_showed_toolbar"] = amount >= 10 ? "9+" : std::to_string(amount);
}

}  // namespace ZOR
