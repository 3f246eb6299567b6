#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/ZAVILinkHandler.h"
#include "care/notifications/ZORNotification.h"
#include "daily/ZORDailyChallengeResults.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/challenges/ZORDailyChallengeCampaign.h"
#include "daily/challenges/ZORDailyChallengeInGameReminder.h"
#include "daily/challenges/ZORDailyChallengeNotificationPrompt.h"
#include "daily/challenges/ZORDailyChallengeStuckPrompt.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"

namespace ZOR {

class LocString;
class ZORDailyChallengeThemeList;
struct ZORPrompt;

// The daily challenges: one deal for each day, the same for all players. The deals come from a server, or ship with the
// game in case no server answers. The current day follows the server's time if that is known.
class ZORDailyChallengesManager
    : public ZORSingletonManagerBehaviour<ZORDailyChallengesManager, ZORWinningDealsManagerBase>,
      public virtual ZAVINotificationProvider,
      public virtual ZAVILinkHandler,
      public virtual ZAVICloudSaveable,
      public virtual ZAVICloudSaveableAccountResettable {
 public:
  using ChallengeReceived = engine::Callback<std::shared_ptr<ZORDealBase>>;

  static constexpr int32_t numFutureDays = 7;  // how many days ahead players can play

  engine::Ref<ZORDailyChallengesArchives> archives() const { return _archives; }
  engine::Ref<ZORDailyChallengeCampaign> dailyChallengeCampaign() const { return _dailyChallengeCampaign; }

  // --- Deals ---

  // The callback may run at once. A request to the server takes at most five seconds.
  void GetChallengeForDay(engine::DateTime argDate, ChallengeReceived argCallback);
  std::shared_ptr<ZORDealBase> GetDailyChallengeFromCache(engine::DateTime argDate, int32_t argDealTypeIndex) const;
  // Whether the day's deal is on the device, in the type that the player has set.
  bool CacheContainsDate(engine::DateTime argDate) const {
    return GetDailyChallengeFromCache(argDate, GetDailyChallengeDealTypeIndex(false)) != nullptr;
  }
  void FillCache() override;
  virtual int32_t GetNumDailyChallengeDealTypes() const { return 1; }
  // The type of the deal in play if the argument is true, otherwise the type that the player has set.
  virtual int32_t GetDailyChallengeDealTypeIndex(bool useDealTypeFromCurrentDeal) const;

  // Whether the player has dealt the challenge again while it was in play.
  bool currentDailyChallengeIsReplay() const { return _currentDailyChallengeIsReplay; }
  void currentDailyChallengeIsReplay(bool isReplay) { _currentDailyChallengeIsReplay = isReplay; }
  engine::DateTime lastDailyChallengeDealtAtTime() const { return _lastDailyChallengeDealtAtTime; }
  // Whether the challenge of this day is in play. Without a day, any challenge counts.
  bool IsChallengeInProgress(engine::DateTime argDate = {}) const;
  bool DateIsValidReplay(engine::DateTime argDate) const { return IsDealInPlayOf(argDate); }
  // Whether the challenge of this day is in play and fits the player's settings. Such a deal can be dealt again without
  // counting as lost.
  bool IsDealInPlayOf(engine::DateTime day) const;

  // Records a won challenge.
  virtual void SetDataForDay(engine::DateTime argDay, ZORDailyChallengeStatus argStatus, int32_t argScore,
                             int32_t argTime, int32_t argMoves);
  // Whether there are special crowns for wins without help from the game.
  virtual bool doesGameSupportPerfectGames() const { return false; }

  // --- Days and months ---

  static int32_t numViewableMonths();
  // Whether the date is one of the next numFutureDays days.
  static bool IsDateWithinFutureDateRange(engine::DateTime dateToCheck, engine::DateTime currentTime);
  static bool CanViewMonth(engine::DateTime date, engine::DateTime currentTime);
  static bool CanPlayChallenge(engine::DateTime date, engine::DateTime currentTime);
  static bool CanViewLeaderboardForChallenge(engine::DateTime date, engine::DateTime currentTime) {
    return CanPlayChallenge(date, currentTime);
  }
  bool HasUnplayedDailyChallengesAvailable() const;
  // Whether the day is in the future and not won yet. Players may have to watch a video before they can play such a
  // day.
  bool ShouldShowRVForDate(engine::DateTime challengeDay) const;
  // True if the player has won all challenges up to today, so that only future days are left.
  bool ShouldShowFutureDCEndGamePopup(const ZORDealBase& currDeal) const;
  // The day's name for analytics: "Previous", "Current" or "Future".
  std::string GetDCType(engine::DateTime selectedDate) const;

  // --- The play menu's badge, for players who have forgotten the challenges ---

  virtual bool ShouldBadgeFeature() const;
  void MarkFeatureBadged() { featureIsBadged = true; }

  // --- The calendar ---

  bool hasViewedDailyChallengeMenu = false;
  void OnUIShown();
  // A link to a day opens the calendar. If the calendar is open, it turns to that day.
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;
  // Returns the day to which a link has led, and forgets it. Returns nothing if players can't play that day.
  std::optional<engine::DateTime> TakeDayFromLink();
  engine::DateTime uiLastShown() const { return _uiLastShown; }
  void ResetCalendarViewedTimer();
  void OnTrophyRoomViewed();
  bool hasViewedFirstTrophy() const { return _hasViewedFirstTrophy; }
  engine::Ref<ZORDailyChallengeThemeList> themes() const { return _themes; }
  // Whether each month's trophy has pictures of its own.
  bool useSeasonalTrophyIcons() const { return _useSeasonalTrophyIcons; }

  // --- Prompts: ZORDailyChallengesManager_Prompts.cpp ---

  engine::Ref<ZORDailyChallengeNotificationPrompt> notificationPrompt() const { return _notificationPrompt; }
  engine::Ref<ZORDailyChallengeInGameReminder> inGameReminder() const { return _inGameReminder; }
  bool AttemptToShowStuckPromptOnDeal();
  // Recommends saving in the cloud: once for the first crown with jewels, and once for the first trophy.
  bool AttemptToShowDCCloudSavePopup(const ZORDailyChallengeResults& argResults);
  bool AttemptToShowLateCrownPrompt(engine::DateTime argDate);
  bool AttemptToShowNonPerfectCrownPrompt(engine::DateTime argDate);
  // The prompt for stuck players shows at most once for each deal.
  bool hasShownStuckPromptThisDeal = false;

  // Players can always play the challenges, but no prompt recommends them before this is true.
  virtual bool AreDailyChallengesUnlocked() const { return true; }  // always in this game
  virtual LocString GetDailyChallengeIntroPromptBodyText() const;
  virtual LocString GetDailyChallengeNotificationPromptBodyText() const;
  virtual LocString GetDailyChallengeNonJeweledCrownBodyText() const;
  virtual LocString GetDailyChallengeExpirationPromptTitle() const;
  // {0} is replaced by the name of the last month, {1} by that of the next month.
  virtual LocString GetDailyChallengeExpirationPromptBodyText() const;

  // --- Reminders ---

  bool notificationsEnabled() const { return _notificationsEnabled; }
  // Asks the player for permission first. The callback gets whether notifications are allowed.
  void EnableNotifications(engine::Callback<bool> onRequestProcessed);
  // Switches notifications on even if the phone's permission is still missing.
  void EnableNotificationsAnyway();
  void DisableNotifications();
  void RefreshNotifications();
  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;
  // Reminders come 1, 2, 3, 7 and 30 days after the player's last visit.
  bool IsNotificationScheduledForDate(engine::DateTime date) const;
  engine::DateTime GetNotificationTimeForDate(engine::DateTime date) const;
  void OnAppResume() { VerifyNotificationsEligibility(); }

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void ResetPlayerAccountData() override { ResetToFTUE(); }
  void ResetToFTUE();
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  int32_t RequestTimeout() const override { return 5; }
  // Returns the challenge that ships with the game, or null in games without such deals.
  virtual std::shared_ptr<ZORDealBase> CreateDealOnBoard(engine::DateTime, int32_t /*dealTypeIndex*/) const {
    return nullptr;
  }
  // Called when a hint has found no move.
  virtual void CheckForStuckPrompt(bool argAutoHint);
  // Makes the reminder that comes argNotificationDay days after the player's last visit.
  virtual ZORNotification ScheduleNotification(engine::DateTime argTime, int32_t argRequestCode,
                                               int32_t argNotificationDay) const;

 private:
  static constexpr int32_t DEFAULT_NOTIFICATION_HOUR = 20;

  // The deal in play if it is a daily challenge, otherwise null.
  static std::shared_ptr<ZORDealBase> CurrentChallenge();
  // Switches notifications off if the player has taken away the phone's permission.
  void VerifyNotificationsEligibility();
  void OnGameDealt(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay);
  void OnHintRequested() { OnHintOrAutoHintTriggered(false); }
  void OnAutoHintTriggered() { OnHintOrAutoHintTriggered(true); }
  void OnHintOrAutoHintTriggered(bool argAutoHint);
  bool ShowCrownPromptOnce(bool& isNeeded, const ZORPrompt& prompt);
  void KeepDeal(std::shared_ptr<ZORDealBase> deal);
  std::vector<engine::DateTime> GetDailyChallengeDatesInCache(int32_t dealTypeIndex) const;
  bool CheckIfCacheIsValid() const;

  const std::shared_ptr<ZORDailyChallengesArchives> _archives = engine::Make<ZORDailyChallengesArchives>();
  const std::shared_ptr<ZORDailyChallengeNotificationPrompt> _notificationPrompt =
      engine::Make<ZORDailyChallengeNotificationPrompt>();
  const std::shared_ptr<ZORDailyChallengeInGameReminder> _inGameReminder =
      engine::Make<ZORDailyChallengeInGameReminder>();
  ZORDailyChallengeStuckPrompt stuckPrompt;
  const std::shared_ptr<ZORDailyChallengeCampaign> _dailyChallengeCampaign = engine::Make<ZORDailyChallengeCampaign>();

  // Set in the scene.
  engine::Ref<ZORDailyChallengeThemeList> _themes;
  bool _useSeasonalTrophyIcons = false;

  std::optional<engine::DateTime> selectedCalendarDate;  // the day to which a link has led
  engine::DateTime _uiLastShown;
  bool _currentDailyChallengeIsReplay = false;
  int32_t numConsecutiveFailedHints = 0;
  bool _hasViewedFirstTrophy = false;
  bool needsToSeeNonJeweledPrompt = false;
  bool needsToShowNonPerfectPrompt = false;
  bool hasSeenCloudSavePromptForJeweledCrown = false;
  bool hasSeenCloudSavePromptForTrophy = false;
  // When the player last started a challenge. The win is on time if this date isn't after the day of the challenge.
  engine::DateTime _lastDailyChallengeDealtAtTime;
  engine::DateTime lastDailyChallengeCalendarViewTime;
  int32_t numTimesBadgeRemoved = 0;
  bool featureIsBadged = false;
  bool _notificationsEnabled = false;
  int32_t notificationHour = DEFAULT_NOTIFICATION_HOUR;
  int32_t notificationMinute = 0;
  engine::DateTime notificationsScheduledDate;
};

}  // namespace ZOR
