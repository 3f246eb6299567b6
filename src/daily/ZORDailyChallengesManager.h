#pragma once

#include <cstdint>
#include <memory>

#include "daily/ZORDailyChallengeResults.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"

namespace ZOR {

// Times in which daily challenges are worth more.
class ZORDailyChallengeCampaign : public engine::Object {
 public:
  virtual bool ShouldShowCampaignMessage() const = 0;
  virtual void ShowCampaignMessage() = 0;
};

// Reminds the player of today's deal.
class ZORDailyChallengeInGameReminder : public engine::Object {
 public:
  virtual bool AttemptToShow() = 0;
};

// Offers to remind the player of the challenges.
class ZORDailyChallengeNotificationPrompt : public engine::Object {
 public:
  virtual bool AttemptToShow() = 0;
};

// A deal for each day.
class ZORDailyChallengesManager
    : public ZORSingletonManagerBehaviour<ZORDailyChallengesManager, ZORWinningDealsManagerBase>,
      public virtual ZAVICloudSaveable,
      public virtual ZAVICloudSaveableAccountResettable {
 public:
  virtual engine::Ref<ZORDailyChallengeCampaign> dailyChallengeCampaign() const = 0;
  virtual engine::Ref<ZORDailyChallengeInGameReminder> inGameReminder() const = 0;
  virtual engine::Ref<ZORDailyChallengeNotificationPrompt> notificationPrompt() const = 0;
  virtual engine::Ref<ZORDailyChallengesArchives> archives() const = 0;
  virtual bool notificationsEnabled() const = 0;
  virtual engine::DateTime lastDailyChallengeDealtAtTime() const = 0;
  virtual void currentDailyChallengeIsReplay(bool isReplay) = 0;
  // The deal in play is the one of that day, or of any.
  virtual bool IsChallengeInProgress(engine::DateTime argDate = {}) const = 0;
  virtual void SetDataForDay(engine::DateTime argDay, ZORDailyChallengeStatus argStatus, int32_t argScore,
                             int32_t argTime, int32_t argMoves) = 0;
  virtual void RefreshNotifications() = 0;
  // Every day up to today is done, and the player may go on with the next ones.
  virtual bool ShouldShowFutureDCEndGamePopup(const ZORDealBase& argCurrDeal) const = 0;
  // From the device or the server. None when nobody can be asked.
  virtual void GetChallengeForDay(engine::DateTime argDate,
                                  engine::Callback<std::shared_ptr<ZORDealBase>> argCallback) = 0;
  // That day takes a video.
  virtual bool ShouldShowRVForDate(engine::DateTime argDate) const = 0;

  // Each shows a prompt if it is due, and answers whether it did.
  virtual bool AttemptToShowStuckPromptOnDeal() = 0;
  virtual bool AttemptToShowDCCloudSavePopup(const ZORDailyChallengeResults& argResults) = 0;
  virtual bool AttemptToShowLateCrownPrompt(engine::DateTime argDate) = 0;
  virtual bool AttemptToShowNonPerfectCrownPrompt(engine::DateTime argDate) = 0;
  virtual void OnAppResume() = 0;
  virtual bool ShouldBadgeFeature() const = 0;
  virtual void MarkFeatureBadged() = 0;
};

}  // namespace ZOR
