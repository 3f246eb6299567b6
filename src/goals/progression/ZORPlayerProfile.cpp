#include "goals/progression/ZORPlayerProfile.h"

#include <algorithm>

#include "account/ZORCloudSaveManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDataMergeReader.h"
#include "foundation/ZORLogger.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/network/ZORConversionValueAnalytics.h"

namespace ZOR {

namespace {

using Profile = ZORPlayerProfile;

struct Saved {
  uint32_t level;
  uint32_t exp;
  int32_t titleID;
  ZORGender gender;
};

Saved Read(ZAVIStorageReader& reader, int32_t defaultTitleID) {
  const int32_t gender = reader.GetInt(Profile::PROGRESSION_TITLE_GENDER_KEY, 0);
  return {.level = reader.GetUInt(Profile::PROGRESSION_LEVEL_KEY, 1),
          .exp = reader.GetUInt(Profile::PROGRESSION_EXP_KEY, 0),
          .titleID = reader.GetInt(Profile::PROGRESSION_TITLE_ID_KEY, defaultTitleID),
          .gender = static_cast<ZORGender>(gender)};
}

// Returns the experience that other devices have earned since the last merge. When the player's progress comes from
// another edition of the game, the higher value counts instead of the sum.
uint32_t ExpToAdd(uint32_t local, uint32_t inCloud, uint32_t previous) {
  const auto cloud = Available<ZORCloudSaveManager>();
  if (cloud && cloud->IsPerformingFreeTransferMerge()) {
    const uint32_t best = Profile::GetBestValue(previous, inCloud, true);
    return best > local ? best - local : 0;
  }
  return local >= previous && inCloud > previous ? inCloud - previous : 0;
}

}  // namespace

void ZORPlayerProfile::SetPlayerProgressionLevel(uint32_t argLevel) {
  progressionLevel = argLevel;
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::LevelUp, static_cast<int32_t>(argLevel));
}

void ZORPlayerProfile::ResetProgression() {
  progressionLevel = 1;
  progressionExp = 0;
  progressionTitleID = 0;
  progressionTitleGender = ZORGender::Unknown;
}

void ZORPlayerProfile::SaveMyData(ZAVIStorageWriter& argWriter) {
  // A new level can bring a new title, which the player gets once the level has been shown. The title is saved before
  // that, since it would be lost if the game ended now.
  const auto progression = ZORProgressionManager::instance();
  const bool isInUse = progression && progression->progressionProfile() == this;
  argWriter.SetUInt(PROGRESSION_LEVEL_KEY, progressionLevel);
  argWriter.SetUInt(PROGRESSION_EXP_KEY, progressionExp);
  argWriter.SetInt(PROGRESSION_TITLE_ID_KEY,
                   isInUse ? progression->GetSelectedTitleIDOnceAllIsShown() : progressionTitleID);
  argWriter.SetInt(PROGRESSION_TITLE_GENDER_KEY, static_cast<int32_t>(progressionTitleGender));
}

void ZORPlayerProfile::LoadMyData(ZAVIStorageReader& argReader) {
  const Saved saved = Read(argReader, 0);
  progressionLevel = saved.level;
  progressionExp = saved.exp;
  progressionTitleID = saved.titleID;
  progressionTitleGender = saved.gender;
}

void ZORPlayerProfile::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                             ZAVIStorageReader* prevDataFromCloud) {
  const auto progression = ZORProgressionManager::instance();
  if (!progression) return;
  const auto isNewest = [&progression](int32_t titleID, uint32_t level) {
    const ZORTitleData* newest = progression->GetNewestTitleForLevel(level);
    return newest && newest->titleID == titleID;
  };
  const Saved inCloud = Read(newDataFromCloud, 0);
  Saved previous{.level = 1, .exp = 0, .titleID = -1, .gender = ZORGender::Unknown};
  bool wasNewest = true;
  if (prevDataFromCloud) {
    previous = Read(*prevDataFromCloud, -1);
    wasNewest = !prevDataFromCloud->HasKey(PROGRESSION_TITLE_ID_KEY) || isNewest(previous.titleID, previous.level);
  }
  if (!progression->IsReachable(inCloud.level, inCloud.exp) ||
      !progression->IsReachable(previous.level, previous.exp)) {
    ZORLogger::LogErrorFormat("Nobody can have reached what the cloud says: level {0}, XP {1}.", inCloud.level,
                              inCloud.exp);
    return;
  }

  const auto totalOf = [&progression](const Saved& saved) {
    return progression->GetTotalExperiencePointsNeededForLevel(saved.level) + saved.exp;
  };
  progression->AddExpToPlayer(ExpToAdd(progression->GetTotalPlayerExp(), totalOf(inCloud), totalOf(previous)), false,
                              false);

  const auto select = []<class T>(const T& local, const T& inCloud, const T& previous) {
    return ZORDataMergeReader::GetSelectionMergeValue(local, inCloud, previous);
  };
  const bool isLocalNewest = isNewest(progressionTitleID, progressionLevel);
  const bool isCloudNewest = isNewest(inCloud.titleID, inCloud.level);
  if (select(isLocalNewest, isCloudNewest, wasNewest)) {
    if (const ZORTitleData* newest = progression->GetNewestTitleForLevel(progressionLevel)) {
      progressionTitleID = newest->titleID;
    }
  } else if (!isLocalNewest && !isCloudNewest) {
    progressionTitleID = select(progressionTitleID, inCloud.titleID, previous.titleID);
  } else if (isLocalNewest) {
    progressionTitleID = inCloud.titleID;
  }
  progressionTitleGender = select(progressionTitleGender, inCloud.gender, previous.gender);
}

uint32_t ZORPlayerProfile::GetBestValue(uint32_t argA, uint32_t argB, bool argHighestIsBest) {
  return argHighestIsBest ? std::max(argA, argB) : std::min(argA, argB);
}

}  // namespace ZOR
