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

// What has opened the streak's screen.
enum class DailyStreakHubEntryPoint : int32_t { Opening = 0, PlayMenu = 1 };

// The picture of a reminder: a badge with the length of the streak.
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

// The daily streak is the number of won days without a gap. If the player has a freeze, it fills the gap of a missed
// day, but doesn't add to the streak. This manager saves the days and hands out freezes; ZORStreakDays calculates the
// streak. Days follow the device's calendar.
class ZORDailyStreakManager : public ZORSingletonManagerBehaviour<ZORDailyStreakManager>,
                              public virtual ZAVINotificationProvider,
                              public virtual ZAVICloudSaveable,
                              public virtual ZAVICloudSaveableAccountResettable {
 public:
  enum class RewardType : int32_t { None = 0, Freeze = 1 };

  static constexpr int32_t ACTIVITY_DATES_SIZE_LIMIT = 7305;  // twenty years
  static constexpr int32_t ACTIVITY_DATES_DAYS_TO_REMOVE_ON_LIMIT = 730;
  static constexpr ZORRestoreSalt STREAK_RESTORE_MD5_SALT{"DailyStreak", 11};

  // False before the first update.
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }
  virtual bool IsFeatureEnabled() const { return firebaseDailyStreakEnabled; }

  // --- Wins ---

  // True for matches against recorded players, which don't count for the streak.
  virtual bool ShouldAvoidLoggingStreakForCurrentDeal() const;
  // Only the first win of a day brings rewards.
  void LogDailyWinStreak(engine::DateTime argDate, bool argAwardRewards, bool argRefreshNotifications);

  // --- Days ---

  const ZORStreakDays& days() const { return _days; }
  bool IsActivityLogged(engine::DateTime argDate) const { return _days.IsWon(argDate); }
  bool IsDateFrozen(engine::DateTime argDate) const { return _days.IsFrozen(argDate); }
  int32_t GetCurrentStreak(engine::DateTime argDateToCheck = ZORDateTime::Now()) const {
    return _days.CountStreak(argDateToCheck);
  }
  int32_t highestWinStreak() const { return _highestWinStreak; }
  // The weekday of the last win, from 0 for Sunday to 6 for Saturday. -1 if there was no win yet.
  int32_t GetLastStreakDayIndex() const;
  bool IsPerfectWeek() const { return _days.IsPerfectWeek(ZORDateTime::Now()); }

  // --- Freezes ---

  const ZORStreakFreezeInventory& streakFreezeInventory() const { return _streakFreezeInventory; }
  struct Reward {
    RewardType type = RewardType::None;
    int32_t amount = 0;
  };
  Reward GetRewardForStreak(int32_t argStreak) const;
  // Whether the day on which the player reaches this streak will bring a freeze. The calendar shows a gift on such a
  // day.
  virtual bool ShouldShowGiftBoxForStreak(int32_t argStreak) const;
  // True if today's win has brought a freeze that the player hasn't seen yet.
  bool pendingFreezeAward() const { return _pendingFreezeAward; }
  void pendingFreezeAward(bool isPending) { _pendingFreezeAward = isPending; }
  // Uses one freeze for each day missed since the last win. False if no freeze was used.
  bool TryUseAvailableStreakFreezes();
  // When the game last checked whether a missed day needs a freeze. The game checks soon after midnight on each new
  // day.
  engine::DateTime lastCheckForFreezeUse() const { return _lastCheckForFreezeUse; }

  // --- What players have seen ---

  bool shouldShowDailyStreakNewFeaturePopup = true;
  bool seenFreezePrompt = false;
  bool showUiTrackerBadge = false;
  bool hasViewedStreakHub = false;  // since the game was started
  engine::DateTime lastDayAttemptedShowStreakHubStartup;

  void HideUITrackerBadge();
  bool HasSeenDailyStreakAnimationsToday() const;
  // Expects the day of the win, since the celebration may begin after midnight.
  void SetLastSeenWinAnimationsDay(engine::DateTime day) { lastSeenWinAnimationsDate = day; }
  // True if a freeze has saved the streak and the player hasn't been told yet.
  bool ShouldShowStreakHubStartup() const;

  // A game can override these functions to give other rewards or to open another screen. This game doesn't.
  virtual bool shouldShowDailyStreakEndResultText() const { return false; }
  virtual std::string dailyStreakEndResultText() const { return {}; }
  virtual bool CanReceiveStreakFreezeRewards() const { return true; }
  virtual bool ShouldOverrideOnUITrackerButton() const { return false; }
  virtual bool CallOverrideUITrackerButtonAction() { return false; }

  // --- Reminders: ZORDailyStreakManager_Notifications.cpp ---

  static constexpr int32_t DEFAULT_NOTIFICATION_HOUR = 19;

  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;
  // Returns the path of a picture with this number on a badge. If the path is empty, the reminder shows the game's
  // icon.
  std::string PrepareNotificationBadgeImageWithNumber(int32_t argNumber,
                                                      DailyStreakNotificationTextureType argTextureType);

  // --- Asking whether reminders may come: ZORDailyStreakManager_Prompt.cpp ---

  // After some wins, asks the player whether reminders of the streak may come. False if no question was shown.
  bool AttemptToShowDailyStreakNotification();

  // Called for links from customer support. Such a link can only make the streak longer.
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
  engine::DateTime lastWinDate;  // the time at which the last win was recorded
  engine::DateTime lastSeenWinAnimationsDate;
  int32_t _highestWinStreak = 0;
  ZORStreakFreezeInventory _streakFreezeInventory;
  bool _pendingFreezeAward = false;
  engine::DateTime _lastCheckForFreezeUse;
  float checkForUsingFreezeTimer = 0.0f;

  int32_t nextGenericDailyStreakNotificationIndex = 0;
  engine::DateTime lastGenericNextDayScheduled;
  // The type and number of the badge pictures that were saved last.
  std::string lastSavedGoldTextureInfo;
  std::string lastSavedSilverTextureInfo;
  std::vector<int32_t> seenStreakPopUps;
  int32_t lastPopupStreakShown = -1;
  bool seenGenericDailyStreakNotification = false;
};

}  // namespace ZOR
