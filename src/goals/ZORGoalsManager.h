#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGoal;

// What the player is to reach today, and in the long run.
class ZORGoalsManager : public ZORSingletonManagerBehaviour<ZORGoalsManager>,
                        public virtual ZAVICloudSaveable,
                        public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsGoalsEnabled() { return false; }
  virtual void GameDealt() = 0;
  virtual void GameWon() = 0;
  virtual void GameLost(bool argIsReplayingSameDeal) = 0;
  virtual void MoveRecorded() = 0;
  virtual void MovePerformed() = 0;
  virtual void AddGoalsParameters(ZOREventParameters& argParameters) const = 0;
  virtual void OnAppResume() = 0;

  // Settings of the player.
  virtual bool goalAnimationsEnabled() const = 0;
  virtual void SetGoalAnimationsEnabled(bool argEnabled) = 0;
  virtual bool goalNotificationsEnabled() const = 0;
  virtual void SetGoalNotificationsEnabled(bool argEnabled) = 0;

  virtual bool AreDailyGoalsAvailable() const = 0;
  virtual std::shared_ptr<ZORGoal> GetActiveGoalAtIndex(int32_t argIndex) const = 0;
  virtual std::string GetCompleteAGameDescriptionFormat() const = 0;
  // Completed, and not shown yet.
  virtual bool IsAnyGoalAwarded() const = 0;
  virtual void MarkAllAwardedGoalsAsShown() = 0;
  // Takes what they earned off the queue of the player's experience, too.
  virtual void DropProgressionDeltas() = 0;
  // The goals themselves will show the new level.
  virtual bool ShouldSkipFirstSequenceIfGoalsWillLevelUp(uint32_t argStartingLevel) const = 0;
};

}  // namespace ZOR
