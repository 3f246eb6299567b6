#include "goals/progression/ZORProgressionManager.h"

#include <algorithm>
#include <numeric>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/IntExtensions.h"
#include "foundation/ZORLogger.h"
#include "goals/progression/ZORDailyLoginBonusData.h"
#include "goals/progression/ZORProgressionEvent.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

constexpr const char* USES_GENDER_NEUTRAL_TITLES_KEY = "ShouldUseGenderNeutralTitles";
constexpr const char* NEW_TITLES_KEY = "PROGRESSION_NEW_TITLES";
constexpr const char* FIRST_WIN_KEY = "LastFirstWinOfTheDayTime";
constexpr const char* WINS_TODAY_KEY = "numWinsForCurrentDay";
constexpr const char* LAST_LOGIN_KEY = "Progression_LastLoginDate";
constexpr const char* DAYS_LOGGED_IN_KEY = "Progression_ConsecutiveDays";
constexpr const char* EVENT_PREFIX = "ProgressionEvent";

const LocString& WordingOf(const ZORTitleData& title, ZORGender gender) {
  return gender == ZORGender::Male ? title.maleTitleID : title.femaleTitleID;
}

std::string WithLevel(const std::string& title, uint32_t level, bool inEnglish) {
  if (level < 2) return title;
  const LocString format = LocKey::ZOR::PROGRESSION_TITLE_LEVEL_FORMAT;
  return engine::Format(inEnglish ? format.GetEnglish() : format.Get(), title, IntExtensions::ToRomanNumeral(level));
}

}  // namespace

ZORProgressionManager::ZORProgressionManager() : _progressionEvent(engine::Make<ZORProgressionEvent>()) {}

void ZORProgressionManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("levelData", levelData);
  fields("titles", titles);
  fields("canUseGenderNeutralTitles", canUseGenderNeutralTitles);
  fields("genderNeutralTitles", genderNeutralTitles);
  fields("dailyLoginBonuses", dailyLoginBonuses);
}

bool ZORProgressionManager::IsInitialized() {
  const auto self = instance();
  return self && self->levelData && self->GetTitles() && self->_progressionProfile;
}

bool ZORProgressionManager::IsProgressionEnabled() {
  return IsInitialized() && instance()->IsProgressionAvailable();
}

engine::Ref<ZORProgressionEvent> ZORProgressionManager::progressionEvent() const {
  return _progressionEvent;
}

void ZORProgressionManager::DoFirstUpdate() {
  _progressionEvent->DoFirstUpdate();
  if (!AreGenderNeutralTitlesSupported()) return;
  if (ZORGameManagerBase::instance()->isFreshInstall()) isUsingGenderNeutralTitles = true;
  const auto ui = ZAVUIManager::instance();
  if (isUsingGenderNeutralTitles && ui->progressionBarController) {
    ui->progressionBarController->SetGenderSelectionAvailable(false);
  }
}

// --- Level and experience ---

uint32_t ZORProgressionManager::GetPlayerLevel() const {
  return _progressionProfile ? _progressionProfile->GetPlayerProgressionLevel() : 0;
}

uint32_t ZORProgressionManager::GetExpForCurrentPlayerLevel() const {
  return _progressionProfile->GetExpForCurrentPlayerProgressionLevel();
}

uint32_t ZORProgressionManager::GetExpThresholdForLevel(uint32_t argLevel) const {
  return levelData->GetExperiencePointsNeededForLevel(argLevel);
}

uint32_t ZORProgressionManager::GetRemainingExpThresholdForNextPlayerLevel() const {
  return GetExpThresholdForNextPlayerLevel() - GetExpForCurrentPlayerLevel();
}

uint32_t ZORProgressionManager::GetTotalExperiencePointsNeededForLevel(uint32_t argLevel) const {
  return levelData->GetTotalExperiencePointsNeededForLevel(argLevel);
}

uint32_t ZORProgressionManager::GetTotalPlayerExp() const {
  return GetTotalExperiencePointsNeededForLevel(GetPlayerLevel()) + GetExpForCurrentPlayerLevel();
}

bool ZORProgressionManager::IsSignificantLevel(uint32_t argLevel) const {
  return argLevel % levelData->GetSignificantLevelUpInterval() == 0;
}

bool ZORProgressionManager::IsReachable(uint32_t argLevel, uint32_t argExp) const {
  return argLevel < ZORProgressionLevelData::UNREACHABLE_LEVEL &&
         argExp < GetTotalExperiencePointsNeededForLevel(ZORProgressionLevelData::UNREACHABLE_LEVEL);
}

ZORProgressionDelta ZORProgressionManager::AddExpToPlayer(uint32_t argExpToAdd, bool argDoQueueDelta,
                                                          bool argAllowUpdateNewTitleList) {
  ZORProgressionDelta delta{
      .expAdded = argExpToAdd, .startingLevel = GetPlayerLevel(), .startingExp = GetExpForCurrentPlayerLevel()};
  _newLevelGained = false;
  uint32_t exp = delta.startingExp + argExpToAdd;
  uint32_t level = delta.startingLevel;
  for (; exp >= GetExpThresholdForLevel(level + 1); ++level) {
    exp -= GetExpThresholdForLevel(level + 1);
    _newLevelGained = true;
    const ZORTitleData* newest = GetNewestTitleForLevel(level + 1);
    // Until the player has chosen between female and male titles, no title is marked as new.
    if (newest && newest != GetNewestTitleForLevel(level) && argAllowUpdateNewTitleList &&
        (GetTitleGenderSelected() != ZORGender::Unknown || AreAllTitlesGenderNeutral())) {
      newTitleIDs.insert(newest->titleID);
    }
    if (!argDoQueueDelta) {
      _progressionProfile->SetSelectedProgressionTitleID(FollowedTitleID(GetSelectedTitleID(), level, level + 1));
    }
    _progressionProfile->SetPlayerProgressionLevel(level + 1);
  }
  _progressionProfile->SetExpForCurrentPlayerProgressionLevel(exp);
  delta.endingLevel = level;
  delta.endingExp = exp;
  if (argDoQueueDelta) progressionDeltaQueue.push_back(delta);
  ReportProgressionLeaderboardData();
  return delta;
}

// --- What hasn't been shown yet ---

std::optional<ZORProgressionDelta> ZORProgressionManager::PeekProgressionDeltaQueue() const {
  if (progressionDeltaQueue.empty()) return {};
  return progressionDeltaQueue.front();
}

std::optional<ZORProgressionDelta> ZORProgressionManager::DequeueProgressionDeltaQueue() {
  if (progressionDeltaQueue.empty()) return {};
  const ZORProgressionDelta shown = progressionDeltaQueue.front();
  _progressionProfile->SetSelectedProgressionTitleID(
      FollowedTitleID(GetSelectedTitleID(), shown.startingLevel, LevelBeforeNextDelta(0)));
  progressionDeltaQueue.pop_front();
  return shown;
}

// Returns the startingLevel of the delta after `index`, or the player's present level if there is none. This can be
// higher than the endingLevel of the delta at `index`, since some experience is added without a delta.
uint32_t ZORProgressionManager::LevelBeforeNextDelta(size_t index) const {
  return index + 1 < progressionDeltaQueue.size() ? progressionDeltaQueue[index + 1].startingLevel : GetPlayerLevel();
}

int32_t ZORProgressionManager::FollowedTitleID(int32_t titleID, uint32_t oldLevel, uint32_t newLevel) const {
  const ZORTitleData* old = GetNewestTitleForLevel(oldLevel);
  const ZORTitleData* newest = GetNewestTitleForLevel(newLevel);
  return old && newest && titleID == old->titleID ? newest->titleID : titleID;
}

int32_t ZORProgressionManager::GetSelectedTitleIDOnceAllIsShown() const {
  int32_t titleID = GetSelectedTitleID();
  for (size_t i = 0; i < progressionDeltaQueue.size(); ++i) {
    titleID = FollowedTitleID(titleID, progressionDeltaQueue[i].startingLevel, LevelBeforeNextDelta(i));
  }
  return titleID;
}

uint32_t ZORProgressionManager::GetDeltaExpSinceLevel() const {
  return progressionDeltaQueue.empty() ? GetExpForCurrentPlayerLevel() : progressionDeltaQueue.front().startingExp;
}

bool ZORProgressionManager::GetDeltaWillLevel() const {
  return !progressionDeltaQueue.empty() &&
         progressionDeltaQueue.front().startingLevel != progressionDeltaQueue.front().endingLevel;
}

uint32_t ZORProgressionManager::GetDeltaCurrentLevel() const {
  return progressionDeltaQueue.empty() ? GetPlayerLevel() : progressionDeltaQueue.front().startingLevel;
}

uint32_t ZORProgressionManager::GetDeltaNextLevel() const {
  return progressionDeltaQueue.empty() ? GetPlayerLevel() + 1 : progressionDeltaQueue.front().endingLevel;
}

// --- Titles ---

const ZORProgressionTitleData* ZORProgressionManager::GetTitles() const {
  return (ShouldUseGenderNeutralTitles() ? genderNeutralTitles : titles).get();
}

const ZORTitleData* ZORProgressionManager::GetTitleForLevel(uint32_t argLevel, bool argIncludeLooping) const {
  return GetTitles()->GetTitleForLevel(argLevel, argIncludeLooping);
}

std::vector<const ZORTitleData*> ZORProgressionManager::GetTitlesAvailableForLevel(uint32_t argLevel) const {
  return GetTitles()->GetTitlesAvailableForLevel(argLevel);
}

const ZORTitleData* ZORProgressionManager::GetNewestTitleForLevel(uint32_t argLevel) const {
  return GetTitles()->GetNewestTitleForLevel(argLevel);
}

const ZORTitleData* ZORProgressionManager::GetTitleWithTitleID(int32_t argTitleID) const {
  return GetTitles()->GetTitleForIDOrDefault(argTitleID);
}

uint32_t ZORProgressionManager::GetTitleLevel(int32_t argTitleID) const {
  return GetTitles()->GetLevelForTitle(argTitleID, GetPlayerLevel());
}

int32_t ZORProgressionManager::GetSelectedTitleID() const {
  return _progressionProfile->GetSelectedProgressionTitleID();
}

void ZORProgressionManager::SetSelectedTitleID(int32_t argTitleID) {
  _progressionProfile->SetSelectedProgressionTitleID(argTitleID);
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TITLE_SET,
      {{"progression_currenttitle", GetPlayerTitleWithLevel(true)},
       {"progression_titlegender",
        std::string(engine::NameOf(_progressionProfile->GetSelectedProgressionTitleGender()))}});
}

ZORGender ZORProgressionManager::GetTitleGenderSelected() const {
  return _progressionProfile->GetSelectedProgressionTitleGender();
}

void ZORProgressionManager::SetTitleGenderSelected(ZORGender argGender) {
  _progressionProfile->SetSelectedProgressionTitleGender(argGender);
}

ZORGender ZORProgressionManager::GetTitleGenderShown() const {
  const ZORGender chosen = GetTitleGenderSelected();
  return (chosen == ZORGender::Unknown ? _fallbackGender : chosen) == ZORGender::Male ? ZORGender::Male
                                                                                      : ZORGender::Female;
}

LocString ZORProgressionManager::GetPlayerTitle() const {
  const ZORTitleData* title = GetTitleWithTitleID(GetSelectedTitleID());
  return title ? WordingOf(*title, GetTitleGenderShown()) : LocString();
}

std::string ZORProgressionManager::GetPlayerTitleWithLevel(bool argGetEnglish) const {
  const LocString title = GetPlayerTitle();
  return WithLevel(argGetEnglish ? title.GetEnglish() : title.Get(), GetTitleLevel(), argGetEnglish);
}

std::string ZORProgressionManager::GetPlayerTitleForData(const ZORTitleData& argTitle) const {
  return GetPlayerTitleForData(argTitle, GetTitleGenderShown());
}

std::string ZORProgressionManager::GetPlayerTitleForData(const ZORTitleData& argTitle, ZORGender argGender) const {
  return WithLevel(WordingOf(argTitle, argGender).Get(), GetTitleLevel(argTitle.titleID), false);
}

const ZORTitleData* ZORProgressionManager::GetRewardForPlayerLevel(uint32_t argNewLevel,
                                                                   uint32_t argPreviousLevel) const {
  for (uint32_t level = argNewLevel; level > argPreviousLevel; --level) {
    if (const ZORTitleData* title = GetTitleForLevel(level, true)) return title;
  }
  return nullptr;
}

std::string ZORProgressionManager::GetRewardTextForPlayerLevel(uint32_t argNewLevel, uint32_t argPreviousLevel) const {
  const ZORTitleData* title = GetRewardForPlayerLevel(argNewLevel, argPreviousLevel);
  if (!title) return {};
  if (GetTitleGenderSelected() != ZORGender::Unknown || TitlesForLevelAreGenderNeutral(*title)) {
    return ZORLocalization::Get(LocKey::ZOR::YOUVE_EARNED_TITLE_X, GetPlayerTitleForData(*title));
  }
  return ZORLocalization::Get(LocKey::ZOR::YOUVE_EARNED_TITLES_X_Y, GetPlayerTitleForData(*title, ZORGender::Female),
                              GetPlayerTitleForData(*title, ZORGender::Male));
}

bool ZORProgressionManager::AreGenderNeutralTitlesSupported() const {
  return canUseGenderNeutralTitles && genderNeutralTitles;
}

bool ZORProgressionManager::ShouldUseGenderNeutralTitles() const {
  return AreGenderNeutralTitlesSupported() && isUsingGenderNeutralTitles;
}

bool ZORProgressionManager::AreAllTitlesGenderNeutral() const {
  return std::ranges::all_of(GetAllTitles(),
                             [](const ZORTitleData& title) { return TitlesForLevelAreGenderNeutral(title); });
}

bool ZORProgressionManager::TitlesForLevelAreGenderNeutral(const ZORTitleData& argTitle) {
  return !argTitle.maleTitleID.IsValid() || !argTitle.femaleTitleID.IsValid() ||
         argTitle.maleTitleID.Get() == argTitle.femaleTitleID.Get();
}

std::optional<bool> ZORProgressionManager::TitlesForLevelAreGenderNeutral(uint32_t argLevel) const {
  const ZORTitleData* title = GetTitleForLevel(argLevel, false);
  if (!title) return {};
  return TitlesForLevelAreGenderNeutral(*title);
}

// --- For the app root and analytics ---

void ZORProgressionManager::AttemptRestoreFromUrl(const std::string& argRestoreLevel,
                                                  const std::string& argRestoreHash) {
  if (!RESTORE_MD5_SALT.Accepts(argRestoreLevel, argRestoreHash,
                                "Progression restore hash code does not match. Restore level = {0}.")) {
    return;
  }
  uint32_t level = 0;
  if (!engine::ParseWhole(argRestoreLevel, level) || level < 1 || !IsReachable(level, 0)) {
    ZORLogger::LogErrorFormat("Progression restore level is out of range. Restore level = {0}.", argRestoreLevel);
    return;
  }
  if (GetPlayerLevel() >= level) return;
  AddExpToPlayer(GetTotalExperiencePointsNeededForLevel(level) - GetTotalPlayerExp(), false, true);
  MarkAllTitlesAsSeen();
}

void ZORProgressionManager::ResetAllProgression() {
  if (_progressionProfile) _progressionProfile->ResetProgression();
  _newLevelGained = false;
  lastFirstWinOfTheDayTime = {};
  _numWinsForCurrentDay = 0;
  ClearProgressionDeltaQueue();
  newTitleIDs.clear();
}

ZOREventParameters ZORProgressionManager::GetProgressionEventInformation() const {
  const uint32_t level = GetPlayerLevel();
  const auto earned = GetTitlesAvailableForLevel(level);
  const uint32_t numTitles =
      std::accumulate(earned.begin(), earned.end(), 0u,
                      [this](uint32_t sum, const ZORTitleData* title) { return sum + GetTitleLevel(title->titleID); });
  return {{"progression_currentlevel", std::to_string(level)},
          {"progression_currentxp", std::to_string(GetExpForCurrentPlayerLevel())},
          {"progression_gamesxp", std::to_string(GetExpEarnedOnCurrGameWon())},
          {"progression_titlesunlocked", std::to_string(numTitles)}};
}

void ZORProgressionManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  argParameters["stat_level"] = std::to_string(GetPlayerLevel());
  argParameters["stat_totalxp"] = std::to_string(GetTotalPlayerExp());
  argParameters["stat_xptolevel"] = std::to_string(GetRemainingExpThresholdForNextPlayerLevel());
}

// --- Saving ---

void ZORProgressionManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  std::string newTitles;
  for (const int32_t id : newTitleIDs) newTitles.append(std::to_string(id)).append(",");
  argWriter.SetBool(USES_GENDER_NEUTRAL_TITLES_KEY, isUsingGenderNeutralTitles);
  argWriter.SetString(NEW_TITLES_KEY, newTitles);
  argWriter.SetWallTime(FIRST_WIN_KEY, lastFirstWinOfTheDayTime);
  argWriter.SetInt(WINS_TODAY_KEY, _numWinsForCurrentDay);
  argWriter.SetWallTime(LAST_LOGIN_KEY, lastDateLoginBonusAwarded);
  argWriter.SetInt(DAYS_LOGGED_IN_KEY, numConsecutiveDaysLoggedIn);
  argWriter.SaveMyDataWithPrefix(*_progressionEvent, EVENT_PREFIX);
}

void ZORProgressionManager::LoadMyData(ZAVIStorageReader& argReader) {
  isUsingGenderNeutralTitles = argReader.GetBool(USES_GENDER_NEUTRAL_TITLES_KEY, false);
  const std::string newTitles = argReader.GetString(NEW_TITLES_KEY, "");
  if (!newTitles.empty()) newTitleIDs.clear();
  for (const std::string& part : engine::Split(newTitles, ",")) {
    int32_t id = 0;
    if (engine::ParseWhole(part, id)) newTitleIDs.insert(id);
  }
  lastFirstWinOfTheDayTime = argReader.GetDateTime(FIRST_WIN_KEY, {});
  _numWinsForCurrentDay = QualifiesForFirstWinOfTheDay() ? 0 : argReader.GetInt(WINS_TODAY_KEY, 0);
  lastDateLoginBonusAwarded = argReader.GetDateTime(LAST_LOGIN_KEY, {});
  numConsecutiveDaysLoggedIn = argReader.GetInt(DAYS_LOGGED_IN_KEY, 0);
  argReader.LoadMyDataWithPrefix(*_progressionEvent, EVENT_PREFIX);
}

}  // namespace ZOR
