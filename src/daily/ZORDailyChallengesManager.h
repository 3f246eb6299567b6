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

// A deal for each day, the same for everyone. It comes from the server or, where none answers, with the game, so that
// nobody misses a day. "Now" is the server's time, as far as it is known.
class ZORDailyChallengesManager
    : public ZORSingletonManagerBehaviour<ZORDailyChallengesManager, ZORWinningDealsManagerBase>,
      public virtual ZAVINotificationProvider,
      public virtual ZAVILinkHandler,
      public virtual ZAVICloudSaveable,
      public virtual ZAVICloudSaveableAccountResettable {
 public:
  using ChallengeReceived = engine::Callback<std::shared_ptr<ZORDealBase>>;

  static constexpr int32_t numFutureDays = 7;  // can be played ahead

  engine::Ref<ZORDailyChallengesArchives> archives() const { return _archives; }
  engine::Ref<ZORDailyChallengeCampaign> dailyChallengeCampaign() const { return _dailyChallengeCampaign; }

  // --- Deals ---

  // It may answer at once. With a server, the player waits for it five seconds at most.
  void GetChallengeForDay(engine::DateTime argDate, ChallengeReceived argCallback);
  std::shared_ptr<ZORDealBase> GetDailyChallengeFromCache(engine::DateTime argDate, int32_t argDealTypeIndex) const;
  // In the player's mode.
  bool IsInCache(engine::DateTime argDate) const {
    return GetDailyChallengeFromCache(argDate, GetDailyChallengeDealTypeIndex(false)) != nullptr;
  }
  void FillCache() override;
  virtual int32_t GetNumDailyChallengeDealTypes() const { return 1; }
  // The type of the deal in play, if there is one and it is asked for. Otherwise the type that the player has set.
  virtual int32_t GetDailyChallengeDealTypeIndex(bool useDealTypeFromCurrentDeal) const;

  // Set when a challenge is dealt: whether the challenge of that day was in play already.
  bool currentDailyChallengeIsReplay() const { return _currentDailyChallengeIsReplay; }
  void currentDailyChallengeIsReplay(bool isReplay) { _currentDailyChallengeIsReplay = isReplay; }
  engine::DateTime lastDailyChallengeDealtAtTime() const { return _lastDailyChallengeDealtAtTime; }
  // Whether the deal in play is the challenge of this day, or of any day when none is given.
  bool IsChallengeInProgress(engine::DateTime argDate = {}) const;
  bool DateIsValidReplay(engine::DateTime argDate) const { return IsDealInPlayOf(argDate); }
  // Whether the challenge of this day is in play in the mode that the player has set. Dealing it again is no loss.
  bool IsDealInPlayOf(engine::DateTime day) const;

  // Enters a win.
  virtual void SetDataForDay(engine::DateTime argDay, ZORDailyChallengeStatus argStatus, int32_t argScore,
                             int32_t argTime, int32_t argMoves);
  // Crowns for wins without any help of the game.
  virtual bool doesGameSupportPerfectGames() const { return false; }

  // --- Days and months ---

  static int32_t numViewableMonths();
  // One of the days ahead that can be played.
  static bool IsDateWithinFutureDateRange(engine::DateTime dateToCheck, engine::DateTime currentTime);
  static bool CanViewMonth(engine::DateTime date, engine::DateTime currentTime);
  static bool CanPlayChallenge(engine::DateTime date, engine::DateTime currentTime);
  static bool CanViewLeaderboardForChallenge(engine::DateTime date, engine::DateTime currentTime) {
    return CanPlayChallenge(date, currentTime);
  }
  bool HasUnplayedDailyChallengesAvailable() const;
  // Whether that day is still ahead and not won. After another challenge, it is dealt only as the reward of a video.
  bool ShouldShowRVForDate(engine::DateTime challengeDay) const;
  // Nothing is left to play but the days ahead.
  bool ShouldShowFutureDCEndGamePopup(const ZORDealBase& currDeal) const;
  // How analytics call a day: "Previous", "Current" or "Future".
  std::string GetDCType(engine::DateTime selectedDate) const;

  // --- The play menu's badge, for players who have forgotten the challenges ---

  virtual bool ShouldBadgeFeature() const;
  void MarkFeatureBadged() { featureIsBadged = true; }

  // --- The calendar ---

  bool hasViewedDailyChallengeMenu = false;
  void OnUIShown();
  // A link to a day opens the calendar, or turns to it there.
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;
  // The day that a link has asked for, once and only if it can be played.
  std::optional<engine::DateTime> TakeDayFromLink();
  engine::DateTime uiLastShown() const { return _uiLastShown; }
  void ResetCalendarViewedTimer();
  void OnTrophyRoomViewed();
  bool hasViewedFirstTrophy() const { return _hasViewedFirstTrophy; }
  engine::Ref<ZORDailyChallengeThemeList> themes() const { return _themes; }
  // Whether each month's trophy has pictures of its own.
  bool useSeasonalTrophyIcons() const { return _useSeasonalTrophyIcons; }

  // --- Prompts: ZORDailyChallengesManager_Prompts.cpp. Each shows one if it is due, and answers whether it did. ---

  engine::Ref<ZORDailyChallengeNotificationPrompt> notificationPrompt() const { return _notificationPrompt; }
  engine::Ref<ZORDailyChallengeInGameReminder> inGameReminder() const { return _inGameReminder; }
  bool AttemptToShowStuckPromptOnDeal();
  // Offers to save in the cloud, once for the first crown with jewels and once for the first trophy.
  bool AttemptToShowDCCloudSavePopup(const ZORDailyChallengeResults& argResults);
  bool AttemptToShowLateCrownPrompt(engine::DateTime argDate);
  bool AttemptToShowNonPerfectCrownPrompt(engine::DateTime argDate);
  // One is enough for a deal.
  bool hasShownStuckPromptThisDeal = false;

  // Locked challenges are there, but nobody is invited to them.
  virtual bool AreDailyChallengesUnlocked() const { return true; }
  virtual LocString GetDailyChallengeIntroPromptBodyText() const;
  virtual LocString GetDailyChallengeNotificationPromptBodyText() const;
  virtual LocString GetDailyChallengeNonJeweledCrownBodyText() const;
  virtual LocString GetDailyChallengeExpirationPromptTitle() const;
  // In its places {0} and {1} come the names of the last month and of the next one.
  virtual LocString GetDailyChallengeExpirationPromptBodyText() const;

  // --- Reminders ---

  bool notificationsEnabled() const { return _notificationsEnabled; }
  // The phone asks the player first. Answers whether they are on now.
  void EnableNotifications(engine::Callback<bool> onRequestProcessed);
  // Also without the permission, which the player is about to give.
  void EnableNotificationsAnyway();
  void DisableNotifications();
  void RefreshNotifications();
  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;
  // The phone reminds the player after 1, 2, 3, 7 and 30 days without a visit.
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
  // The one that the game ships with. Some games have none.
  virtual std::shared_ptr<ZORDealBase> CreateDealOnBoard(engine::DateTime, int32_t /*dealTypeIndex*/) const {
    return nullptr;
  }
  // Called when a hint has found no move.
  virtual void CheckForStuckPrompt(bool argAutoHint);
  // The reminder that comes so many days after the last visit.
  virtual ZORNotification ScheduleNotification(engine::DateTime argTime, int32_t argRequestCode,
                                               int32_t argNotificationDay) const;

 private:
  static constexpr int32_t DEFAULT_NOTIFICATION_HOUR = 20;

  // The deal in play, if it is one.
  static std::shared_ptr<ZORDealBase> CurrentChallenge();
  // The player can take the permission back, in the phone's settings.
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

  std::optional<engine::DateTime> selectedCalendarDate;  // the day that a link asked for
  engine::DateTime _uiLastShown;
  bool _currentDailyChallengeIsReplay = false;
  int32_t numConsecutiveFailedHints = 0;
  bool _hasViewedFirstTrophy = false;
  bool needsToSeeNonJeweledPrompt = false;
  bool needsToShowNonPerfectPrompt = false;
  bool hasSeenCloudSavePromptForJeweledCrown = false;
  bool hasSeenCloudSavePromptForTrophy = false;
  // It also says whether a win is on time.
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
