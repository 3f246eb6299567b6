#pragma once

#include "goals/ZORGoalBase.h"
#include "goals/ZORSocialAchievementDefinition.h"

namespace ZOR {

// A goal without a time limit. Its progress counts for an achievement of the phone's games service.
// This game doesn't use the class.
class ZORSocialAchievement : public ZORGoalBase {
 public:
  bool isAchieved() const { return _isAchieved; }
  const ZORSocialAchievementDefinition& achievementDefinition() const { return _achievementDefinition; }

  // Returns false when the goal has no statistic that measures the progress.
  bool Initialize(const std::string& argAchievementID);
  // Adds the progress by which another device is ahead.
  void CatchUpToExternalProgress(int32_t argDifference);
  bool CheckAchievedStatus();
  void ResetAchievementProgress();

  int32_t GetProgressCurValue(bool argAlwaysReturnCurValue) const override;
  int32_t GetProgressMaxValue() const override;
  bool HasActiveProgress() const override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  bool ShouldEvaluateGoalForState() override { return !_isAchieved && !CheckAchievedStatus(); }
  void SetGoalStateAchieved() override { _isAchieved = true; }

 private:
  bool _isAchieved = false;
  ZORSocialAchievementDefinition _achievementDefinition;
};

}  // namespace ZOR
