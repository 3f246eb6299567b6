#pragma once

#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Counts the days on which the player has won without a gap.
class ZORDailyStreakManager : public ZORSingletonManagerBehaviour<ZORDailyStreakManager>,
                              public virtual ZAVICloudSaveable,
                              public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual bool ShouldAvoidLoggingStreakForCurrentDeal() const = 0;
  virtual void LogDailyWinStreak(engine::DateTime argDate, bool argAwardRewards, bool argRefreshNotifications) = 0;
  virtual bool IsActivityLogged(engine::DateTime argDate) const = 0;
  virtual bool HasSeenDailyStreakAnimationsToday() const = 0;
  virtual int32_t GetCurrentStreak() const = 0;
  virtual int32_t highestWinStreak() const = 0;
  virtual bool IsPerfectWeek() const = 0;
  // A freeze saves the streak on a day without a win.
  virtual bool pendingFreezeAward() const = 0;
  virtual int32_t numFreezesAvailable() const = 0;
  virtual bool AttemptToShowDailyStreakNotification() = 0;
  // From a link of customer support. The owner checks the hash.
  virtual void AttemptRestoreStreakFromUrl(const std::string& argRestoreStreak, const std::string& argRestoreHash) = 0;
};

}  // namespace ZOR
