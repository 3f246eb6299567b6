#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/ZAVILinkHandler.h"
#include "care/notifications/ZORNotification.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "goals/ZORDailyGoalsNotificationPrompt.h"
#include "goals/progression/ZORProgressionDelta.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGoal;
class ZORGoalBase;
class ZORGoalLibrary;
class ZORStarterGoalsController;
class ZORTimerBase;
enum class ZORGoalGoalDifficulty : int32_t;

// The goals of the day: an easy one, a medium one, a hard one, and a premium goal with a star. New goals come at
// midnight, and goals that were reached are paid after the next win. Yesterday's goals are kept until the player has
// seen how they ended. A slot is empty (null) when no goal suits the player.
//
// The class has three files. ZORGoalsManager.cpp chooses and saves the goals. ZORGoalsManager_Game.cpp follows the game
// and pays the goals. ZORGoalsManager_Reminders.cpp reminds players of new goals.
class ZORGoalsManager final : public ZORSingletonManagerBehaviour<ZORGoalsManager>,
                              public virtual ZAVICloudSaveable,
                              public virtual ZAVICloudSaveableAccountResettable,
                              public virtual ZAVINotificationProvider,
                              public virtual ZAVILinkHandler {
 public:
  using Goal = std::shared_ptr<ZORGoal>;
  using Goals = std::vector<Goal>;

  static constexpr int32_t NON_PREMIUM_GOAL_SLOTS = 3;
  static constexpr int32_t PREMIUM_GOAL_INDEX = 3;

  ZORGoalsManager();
  ~ZORGoalsManager() override;
  static bool IsGoalsEnabled() { return static_cast<bool>(instance()); }

  ZOREvent<> onNewGoalsReady;

  // --- Today's and yesterday's ---

  int32_t numGoalSlots() const { return premiumGoalEnabled ? PREMIUM_GOAL_INDEX + 1 : NON_PREMIUM_GOAL_SLOTS; }
  bool isPremiumGoalEnabled() const { return premiumGoalEnabled; }
  // Null for an empty slot and for a slot that doesn't exist.
  Goal GetActiveGoalAtIndex(int32_t argIndex) const { return GoalAt(currentGoals, argIndex); }
  Goal GetOldGoalAtIndex(int32_t argIndex) const { return GoalAt(oldGoals, argIndex); }
  bool hasOldGoals() const;
  void ClearOldGoals();

  engine::DateTime nextGoalRefreshTime() const { return _nextGoalRefreshTime; }
  // Cheap enough to be asked in every frame, since the clock is read only once a second.
  float GetSecondsToRefresh() const { return approxSecondsToRefreshTime; }
  void RefreshGoalsIfNeeded(bool argForceRefreshGoals = false);
  void RefreshGoalsIfNeededAndSuppressGoalsToast(bool argForceRefreshGoals = false);
  // The button that brings new goals shows for players who have reached all goals of the day.
  bool ShouldShowNewGoalsButton() const { return isNewGoalsButtonFeatureEnabled && AreAllNormalGoalsAwarded(); }
  void RefreshGoalsFromNewGoalsButton() { RefreshGoalsIfNeeded(true); }
  // Replaces a goal. After some replacements on the same day, the new goals are easier.
  void SkipGoalAtIndex(int32_t argIndex);
  bool hasEverSkippedGoal() const { return _hasEverSkippedGoal; }
  // Forgets which goals were replaced today. They may come again, and new goals are no longer made easier.
  void ResetGoalSkipTracking();

  // --- What happens in the game ---

  // True while the player plays a deal. A shown solution doesn't count for goals.
  static bool ShouldGoalsProcessCurrentGameState();
  void EvaluateGoals();
  // Sets the text of the toast for a reached goal, in place of the usual text.
  void goalsProgressToastText(std::string text) { _goalsProgressToastText = std::move(text); }
  void MoveRecorded();
  void MovePerformed();
  void GameDealt();
  void GameWon();
  void GameLost(bool argIsReplayingSameDeal);
  // Must be called when the deal in play ends without a win or a loss.
  void KeepProgressOfDeal();

  // --- A deal for a goal ---

  bool IsGoalsDealInProgress() const { return isCurrDealFromGoals; }
  // True if the goal can be reached in the deal in play.
  bool IsCurrentGameValidForGoalAtIndex(int32_t argIndex) const;
  bool IsSpecificDealRequiredForGoalAtIndex(int32_t argIndex) const;
  // True if the deal that the goal asks for is in play. Playing for the goal then deals the same cards again, which
  // isn't a loss.
  bool IsDealOfGoalInPlay(int32_t argIndex) const;
  // True if the deal in play would be replaced by another deal when the player plays for the goal.
  bool ShouldShowForfeitPromptForGoal(int32_t argIndex) const;
  void DealGameForGoalAtIndex(int32_t argIndex);

  // --- Awards ---

  int32_t bonusExperience() const { return _bonusExperience; }
  bool IsAnyCurrentGoalAwarded() const;
  bool IsAnyOldGoalAwarded() const;
  // True if the player hasn't seen the award for a goal yet.
  bool IsAnyGoalAwarded() const { return IsAnyCurrentGoalAwarded() || IsAnyOldGoalAwarded(); }
  bool AreAllNormalGoalsAwarded() const;
  // The experience that goals have earned with the last win: an entry for each goal, and one for the bonus.
  // ZORProgressionManager has the same entries in its queue. DropProgressionDelta removes an entry from both queues
  // after the entry was shown.
  const std::deque<ZORProgressionDelta>& goalsProgressionDeltas() const { return _goalsProgressionDeltas; }
  void DropProgressionDelta();
  // Marks all awards as seen by the player.
  void SettleAwards();
  // Never in this game: its goals don't celebrate a new level themselves.
  bool ShouldSkipFirstSequenceIfGoalsWillLevelUp(uint32_t) const { return false; }

  // --- Texts, notices, settings ---

  std::string GetCompleteAGameDescriptionFormat() const;
  // True while the toast waits or shows.
  bool isNewGoalsToastQueued() const;
  bool hasEverShownGoalsTutorial() const { return _hasEverShownGoalsTutorial; }
  void OnGoalsTutorialWasShown();
  void OnGoalsAchievementsTutorialWasShown() { hasEverShownGoalsAchievementsTutorial = true; }
  bool goalAnimationsEnabled() const { return _goalAnimationsEnabled; }
  void SetGoalAnimationsEnabled(bool argEnabled);
  bool goalNotificationsEnabled() const { return _goalNotificationsEnabled; }
  // Asks for the phone's permission if it is needed.
  void SetGoalNotificationsEnabled(bool argEnabled);
  void EnableDailyGoalNotifications(engine::Callback<bool> argOnAnswered);
  // The prompt that asks players whether they want reminders of new goals.
  engine::Ref<ZORDailyGoalsNotificationPrompt> notificationPrompt() const { return _notificationPrompt; }
  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // --- Analytics ---

  void LogGoalAnalyticEvent(const std::string& argEvent, const ZORGoal& argGoal,
                            ZOREventParameters argParameters = {}) const;
  void AddGoalsParameters(ZOREventParameters& argParameters) const;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;

  // --- For the app root ---

  void OnAppResume() {
    RefreshGoalsIfNeeded();
    VerifyNotificationsEligibility();
  }
  void ResetPlayerAccountData() override { _goalAnimationsEnabled = true; }
  // Begins again with the goals of a new player's first days.
  void ResetToStarterGoals();
  // Resets all values to those of a new player.
  void ResetToFTUE();
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  using Difficulty = ZORGoalGoalDifficulty;

  static Goal GoalAt(const Goals& goals, int32_t index);
  // Calls `work` for each goal and leaves out empty slots.
  static void ForEach(const Goals& goals, const std::function<void(ZORGoal&)>& work);

  static engine::DateTime GetNextRefreshDate();
  void RefreshGoals();
  void RollNextGoals();
  void FillEmptySlots();
  Goal RollGoalForIndex(int32_t slot);
  Goal RollFromLibrary(int32_t slot);
  Difficulty EaseDifficultyIfAppropriate(int32_t slot) const;
  std::vector<int32_t> GetExcludedGoalsList() const;
  int32_t GetTotalSkipped() const;
  void AssignGoal(int32_t slot);
  void PutIntoPlay(int32_t slot, Goal goal);
  void OnGoalStateChanged(ZORGoalBase& goal);

  void ProcessMove(bool hasBeenPerformed);
  void AwardCompletedGoals();
  void Award(ZORGoal& goal);
  void AddExperience(int32_t experience);

  void AttemptShowNewGoalsToast();
  void ShowNewGoalsToast();
  void ShowGoalsAfterTapOnToast();
  void ShowGoalsProgressToast(const ZORGoal& goal);

  void RegisterForReminders();
  void RegisterForReminderLinks();
  void DoSetGoalNotificationsEnabled(bool enabled);
  void VerifyNotificationsEligibility();

  template <class Visit>
  void VisitSavedValues(Visit visit);
  void SaveGoals(ZAVIStorageWriter& writer, const Goals& goals, const char* slotFormat) const;
  void LoadGoals(ZAVIStorageReader& reader, Goals& goals, const char* slotFormat) const;

  // Set in the scene.
  engine::Ref<ZORGoalLibrary> goalLibrary;
  bool premiumGoalEnabled = false;
  bool isNewGoalsButtonFeatureEnabled = false;
  int32_t _bonusExperience = 300;

  std::unique_ptr<ZORStarterGoalsController> starterGoals;
  const std::shared_ptr<ZORDailyGoalsNotificationPrompt> _notificationPrompt;
  Goals currentGoals;
  Goals oldGoals;
  engine::DateTime _nextGoalRefreshTime;
  // The ids of the goals that were last replaced today, or 0. A new id overwrites the oldest one.
  std::vector<int32_t> skippedGoals;

  // By slot: how many goals were replaced today, and how many were ever awarded.
  std::vector<int32_t> numGoalsSkipped;
  std::vector<int32_t> numGoalsWon;
  int32_t totalXPEarnedFromGoals = 0;
  int32_t numTimesBonusEarned = 0;
  std::deque<ZORProgressionDelta> _goalsProgressionDeltas;

  bool _goalAnimationsEnabled = true;
  std::string _goalsProgressToastText;
  bool _goalNotificationsEnabled = false;
  bool _hasEverSkippedGoal = false;
  bool _hasEverShownGoalsTutorial = false;
  bool hasEverShownGoalsAchievementsTutorial = false;

  bool isCurrDealFromGoals = false;
  bool wasDealStartedFromGoals = false;  // a deal for a goal is being dealt
  bool suppressGoalToastDuringNextRefreshOnly = false;
  engine::Ref<ZORTimerBase> newGoalsToastTimer;

  // Both are in real seconds. Their initial values make the first frame read the clock.
  float secondsSinceLastTimeSync;
  float approxSecondsToRefreshTime;
};

}  // namespace ZOR
