#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "care/notifications/ZORNotification.h"
#include "daily/streak/ZORStreakDays.h"
#include "daily/streak/ZORStreakFreezeInventory.h"
#include "daily/streak/ZORStreakPopUpConfigData.h"
#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORDailyStreakNotificationData;
class ZORDailyStreakPromptController;
struct ZORDailyStreakNotificationObject;

// How the streak's own screen came to be opened.
enum class DailyStreakHubEntryPoint : int32_t { Opening = 0, PlayMenu = 1 };

// The picture of a reminder: a badge with the streak on it.
enum class DailyStreakNotificationTextureType : int32_t {
  None = 0,
  GoldBadgeWithNumber = 1,
  SilverBadgeWithNumber = 2
};
constexpr auto NamesOf(DailyStreakNotificationTextureType) {
  using E = DailyStreakNotificationTextureType;
  return engine::Names<E>({{"None", E::None},
                           {"GoldBadgeWithNumber", E::GoldBadgeWithNumber},
                           {"SilverBadgeWithNumber", E::SilverBadgeWithNumber}});
}

// Counts the days on which the player has won without a gap. A day that was missed is bridged by a freeze, as long as
// the player holds one; it doesn't count. All days are those of the device's calendar: what follows from them is worked
// out by ZORStreakDays, and this class keeps them, earns and spends freezes, and knows what the player has seen.
class ZORDailyStreakManager : public ZORSingletonManagerBehaviour<ZORDailyStreakManager>,
                              public virtual ZAVINotificationProvider,
                              public virtual ZAVICloudSaveable,
                              public virtual ZAVICloudSaveableAccountResettable {
 public:
  enum class RewardType : int32_t { None = 0, Freeze = 1 };

  static constexpr int32_t ACTIVITY_DATES_SIZE_LIMIT = 7305;  // twenty years
  static constexpr int32_t ACTIVITY_DATES_DAYS_TO_REMOVE_ON_LIMIT = 730;
  static constexpr ZORRestoreSalt STREAK_RESTORE_MD5_SALT{"DailyStreak", 11};

  // Not before the first update.
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }
  virtual bool IsFeatureEnabled() const { return firebaseDailyStreakEnabled; }

  // --- Wins ---

  // Matches against a recorded player don't count.
  virtual bool ShouldAvoidLoggingStreakForCurrentDeal() const;
  // Only the first win of a day earns anything.
  void LogDailyWinStreak(engine::DateTime argDate, bool argAwardRewards, bool argRefreshNotifications);

  // --- Days ---

  const ZORStreakDays& days() const { return _days; }
  bool IsActivityLogged(engine::DateTime argDate) const { return _days.IsWon(argDate); }
  bool IsDateFrozen(engine::DateTime argDate) const { return _days.IsFrozen(argDate); }
  int32_t GetCurrentStreak(engine::DateTime argDateToCheck = ZORDateTime::Now()) const {
    return _days.CountStreak(argDateToCheck);
  }
  int32_t highestWinStreak() const { return _highestWinStreak; }
  // Of the last win, from Sunday 0 to Saturday 6; -1 before the first one.
  int32_t GetLastStreakDayIndex() const;
  bool IsPerfectWeek() const { return _days.IsPerfectWeek(ZORDateTime::Now()); }

  // --- Freezes ---

  const ZORStreakFreezeInventory& streakFreezeInventory() const { return _streakFreezeInventory; }
  struct Reward {
    RewardType type = RewardType::None;
    int32_t amount = 0;
  };
  Reward GetRewardForStreak(int32_t argStreak) const;
  // The calendar shows a gift on the days whose streak will earn one.
  virtual bool ShouldShowGiftBoxForStreak(int32_t argStreak) const;
  // Today's win has earned one that wasn't shown yet.
  bool pendingFreezeAward() const { return _pendingFreezeAward; }
  void pendingFreezeAward(bool isPending) { _pendingFreezeAward = isPending; }
  // Spends one for each day missed since the last win. Answers whether any was spent.
  bool TryUseAvailableStreakFreezes();
  // On each new day, soon after midnight.
  engine::DateTime lastCheckForFreezeUse() const { return _lastCheckForFreezeUse; }

  // --- What players have seen ---

  bool shouldShowDailyStreakNewFeaturePopup = true;
  bool seenFreezePrompt = false;
  bool showUiTrackerBadge = false;
  bool hasViewedStreakHub = false;  // since the game was started
  engine::DateTime lastDayAttemptedShowStreakHubStartup;

  void HideUITrackerBadge();
  bool HasSeenDailyStreakAnimationsToday() const;
  // Takes the day of the win, since its celebration may begin after midnight.
  void SetLastSeenWinAnimationsDay(engine::DateTime day) { lastSeenWinAnimationsDate = day; }
  // A freeze has saved the streak, and the player doesn't know yet.
  bool ShouldShowStreakHubStartup() const;

  // For games whose streak earns something else or leads elsewhere.
  virtual bool shouldShowDailyStreakEndResultText() const { return false; }
  virtual std::string dailyStreakEndResultText() const { return {}; }
  virtual bool CanReceiveStreakFreezeRewards() const { return true; }
  virtual bool ShouldOverrideOnUITrackerButton() const { return false; }
  virtual bool CallOverrideUITrackerButtonAction() { return false; }

  // --- Reminders: ZORDailyStreakManager_Notifications.cpp ---

  static constexpr int32_t DEFAULT_NOTIFICATION_HOUR = 19;

  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;
  // A file with the number on the badge; empty when it can't be made, and the reminder then has the game's icon.
  std::string PrepareNotificationBadgeImageWithNumber(int32_t argNumber,
                                                      DailyStreakNotificationTextureType argTextureType);

  // --- May they come? ZORDailyStreakManager_Prompt.cpp ---

  // Asks after a win, at certain streaks and once in any case. Answers whether it did.
  bool AttemptToShowDailyStreakNotification();

  // From a link of customer support. It only ever raises the streak, which then ends yesterday.
  void AttemptRestoreStreakFromUrl(const std::string& argRestoreStreak, const std::string& argRestoreHash);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void ResetPlayerAccountData() override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual bool isInAppDefaultValueDailyStreakEnabled() const { return defaultDailyStreakEnabled; }
  virtual void ActivateRemoteConfigValues();

 private:
  void UseFreezesOnNewDay();
  void AwardRewardsForStreak(int32_t argStreak);
  void SetStreakManually(int32_t argNewStreak, int32_t argOldStreak);
  void RaiseHighestStreak();

  bool ShouldShowDailyStreakNotifications() const;
  ZORNotification CreateNotification(const ZORDailyStreakNotificationObject& message, int32_t notificationDay,
                                     engine::DateTime fireTime);

  bool PassesStreakNotificationRules(int32_t argStreak) const;
  bool PassesGenericStreakNotificationRules() const;
  void ShowNotificationPopup(int32_t streak, const std::string& text, bool isGeneric);
  void OnNotificationPopupEnabledPressed(int32_t argStreak, bool argIsGeneric,
                                         engine::Ref<ZORDailyStreakPromptController> argPrompt);
  void OnNotificationPopupClosedPressed(int32_t argStreak, bool argIsGeneric,
                                        engine::Ref<ZORDailyStreakPromptController> argPrompt);

  // Set in the scene.
  bool defaultDailyStreakEnabled = false;
  int32_t defaultStreakRewardFrequency = 0;
  int32_t defaultStreakFreezeOffset = 0;
  int32_t defaultStreakFreezeUnlock = 0;
  int32_t defaultStreakFreezeCapacity = 0;
  engine::Ref<ZORDailyStreakNotificationData> notificationData;
  std::vector<ZORStreakPopUpConfigData> dailyStreakPopupConfig;

  bool firebaseDailyStreakEnabled = false;
  ZORStreakDays _days;
  engine::DateTime lastWinDate;  // when it was logged, whatever its day
  engine::DateTime lastSeenWinAnimationsDate;
  int32_t _highestWinStreak = 0;
  ZORStreakFreezeInventory _streakFreezeInventory;
  bool _pendingFreezeAward = false;
  engine::DateTime _lastCheckForFreezeUse;
  float checkForUsingFreezeTimer = 0.0f;

  int32_t nextGenericDailyStreakNotificationIndex = 0;
  engine::DateTime lastGenericNextDayScheduled;
  // The numbers on the badges that were drawn last.
  std::string lastSavedGoldTextureInfo;
  std::string lastSavedSilverTextureInfo;
  std::vector<int32_t> seenStreakPopUps;
  int32_t lastPopupStreakShown = -1;
  bool seenGenericDailyStreakNotification = false;
};

}  // namespace ZOR
