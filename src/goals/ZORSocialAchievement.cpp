#include "goals/ZORSocialAchievement.h"

#include "engine/assets/DefinitionType.h"
#include "goals/statistics/ZORGoalStatBase.h"

namespace ZOR {

namespace {

constexpr const char* ACHIEVED_KEY = "IsAchieved";

}  // namespace

ENGINE_DEFINITION(ZORSocialAchievement)

bool ZORSocialAchievement::Initialize(const std::string& argAchievementID) {
  if (!ProgressStat()) return false;
  _achievementDefinition = {.achievementID = argAchievementID, .achievementTarget = GetProgressMaxValue()};
  return true;
}

int32_t ZORSocialAchievement::GetProgressCurValue(bool) const {
  const ZORGoalStatBase* stat = ProgressStat();
  if (_isAchieved || !stat) return GetProgressMaxValue();
  return stat->GetGoalStatCurrentProgress();
}

int32_t ZORSocialAchievement::GetProgressMaxValue() const {
  const ZORGoalStatBase* stat = ProgressStat();
  return stat ? stat->GetGoalStatMaxProgress() : 0;
}

bool ZORSocialAchievement::HasActiveProgress() const {
  return _isAchieved || GetProgressCurValue(false) > 0;
}

bool ZORSocialAchievement::CheckAchievedStatus() {
  if (GetProgressCurValue(false) >= GetProgressMaxValue()) _isAchieved = true;
  return _isAchieved;
}

void ZORSocialAchievement::ResetAchievementProgress() {
  _isAchieved = false;
  if (ZORGoalStatBase* stat = ProgressStat()) stat->SetProgressCurrentValue(0);
}

void ZORSocialAchievement::CatchUpToExternalProgress(int32_t argDifference) {
  if (ZORGoalStatBase* stat = ProgressStat()) stat->IncrementGoalProgressByValue(argDifference);
  CheckAchievedStatus();
}

void ZORSocialAchievement::SaveMyData(ZAVIStorageWriter& writer) {
  if (!CanKeepData("SaveMyData")) return;
  ZORGoalBase::SaveMyData(writer);
  writer.SetBool(ACHIEVED_KEY, _isAchieved);
}

void ZORSocialAchievement::LoadMyData(ZAVIStorageReader& reader) {
  if (!CanKeepData("LoadMyData")) return;
  ZORGoalBase::LoadMyData(reader);
  _isAchieved = reader.GetBool(ACHIEVED_KEY, false);
}

}  // namespace ZOR
