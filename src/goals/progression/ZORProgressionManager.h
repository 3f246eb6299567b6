#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "goals/progression/ZAVIProgressionProfile.h"
#include "goals/progression/ZORProgressionDelta.h"
#include "goals/progression/ZORProgressionLevelData.h"
#include "goals/progression/ZORProgressionTitleData.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORDailyLoginBonusData;
class ZORDealBase;
class ZORGameWonExpResult;
class ZORProgressionEvent;
struct ZORDailyChallengeResults;

// The player's experience, level and title. All experience comes in through AddExpToPlayer, whatever it was earned for.
// What is to be seen on the screen waits in a queue: the bar shows the state before its first entry, and whoever has
// shown an entry takes it off. Only then does a new title replace the one before it.
//
// Levels and titles are data (assets/progression); where the player stands is kept by the profile.
class ZORProgressionManager : public ZORSingletonManagerBehaviour<ZORProgressionManager>,
                              public virtual ZAVICloudSaveableAccountResettable {
 public:
  static constexpr ZORRestoreSalt RESTORE_MD5_SALT{"Progression", 16};

  // Set in the scene.
  engine::Ref<ZORProgressionLevelData> levelData;
  engine::Ref<ZORProgressionTitleData> titles;
  bool canUseGenderNeutralTitles = false;
  engine::Ref<ZORProgressionTitleData> genderNeutralTitles;
  engine::Ref<ZORDailyLoginBonusData> dailyLoginBonuses;

  ZORProgressionManager();

  static bool IsProgressionEnabled();
  // Whether it has the table of levels and the player's profile.
  static bool IsInitialized();

  engine::Ref<ZAVIProgressionProfile> progressionProfile() const { return _progressionProfile; }
  void SetProgressionProfile(engine::Ref<ZAVIProgressionProfile> argProfile) { _progressionProfile = argProfile; }
  engine::Ref<ZORProgressionEvent> progressionEvent() const;

  // --- Level and experience ---

  uint32_t GetPlayerLevel() const;  // 0 without a profile
  uint32_t GetExpForCurrentPlayerLevel() const;
  // What a level takes from the one below.
  uint32_t GetExpThresholdForLevel(uint32_t argLevel) const;
  uint32_t GetExpThresholdForNextPlayerLevel() const { return GetExpThresholdForLevel(GetPlayerLevel() + 1); }
  uint32_t GetRemainingExpThresholdForNextPlayerLevel() const;
  uint32_t GetTotalExperiencePointsNeededForLevel(uint32_t argLevel) const;
  uint32_t GetTotalPlayerExp() const;
  bool GetIsOnSignificantLevel() const { return IsSignificantLevel(GetPlayerLevel()); }
  bool IsSignificantLevel(uint32_t argLevel) const;
  // Whether a player can have got there.
  bool IsReachable(uint32_t argLevel, uint32_t argExp) const;

  // Raises the level as often as it takes. What isn't queued for the screen changes the title at once.
  ZORProgressionDelta AddExpToPlayer(uint32_t argExpToAdd, bool argDoQueueDelta, bool argAllowUpdateNewTitleList);
  // Whether the last call of AddExpToPlayer has raised the level.
  bool newLevelGained() const { return _newLevelGained; }

  // --- What hasn't been shown yet ---

  std::optional<ZORProgressionDelta> PeekProgressionDeltaQueue() const;
  std::optional<ZORProgressionDelta> DequeueProgressionDeltaQueue();
  void ClearProgressionDeltaQueue() { progressionDeltaQueue.clear(); }
  // These describe the first entry of the queue or, when it is empty, where the player stands.
  uint32_t GetDeltaExpSinceLevel() const;
  bool GetDeltaWillLevel() const;
  uint32_t GetDeltaCurrentLevel() const;
  uint32_t GetDeltaNextLevel() const;

  // --- Titles ---

  const ZORProgressionTitleData* GetTitles() const;
  const std::vector<ZORTitleData>& GetAllTitles() const { return GetTitles()->GetAllTitles(); }
  const ZORTitleData* GetTitleForLevel(uint32_t argLevel, bool argIncludeLooping) const;
  std::vector<const ZORTitleData*> GetTitlesAvailableForLevel(uint32_t argLevel) const;
  const ZORTitleData* GetNewestTitleForLevel(uint32_t argLevel) const;
  const ZORTitleData* GetTitleWithTitleID(int32_t argTitleID) const;
  // How often the player has earned it.
  uint32_t GetTitleLevel(int32_t argTitleID) const;
  uint32_t GetTitleLevel() const { return GetTitleLevel(GetSelectedTitleID()); }

  int32_t GetSelectedTitleID() const;
  void SetSelectedTitleID(int32_t argTitleID);
  // The title that the player will wear when all entries of the queue were shown.
  int32_t GetSelectedTitleIDOnceAllIsShown() const;
  virtual ZORGender GetTitleGenderSelected() const;
  void SetTitleGenderSelected(ZORGender argGender);
  ZORGender fallbackGender() const { return _fallbackGender; }
  // The wording in which titles show, also before the player has chosen one.
  ZORGender GetTitleGenderShown() const;

  LocString GetPlayerTitle() const;
  // With a numeral from the second time on.
  std::string GetPlayerTitleWithLevel(bool argGetEnglish) const;
  std::string GetPlayerTitleForData(const ZORTitleData& argTitle) const;
  std::string GetPlayerTitleForData(const ZORTitleData& argTitle, ZORGender argGender) const;
  // The last title that these levels brought, in later rounds too.
  const ZORTitleData* GetRewardForPlayerLevel(uint32_t argNewLevel, uint32_t argPreviousLevel) const;
  // What the level-up dialog says of it; empty when there is none.
  virtual std::string GetRewardTextForPlayerLevel(uint32_t argNewLevel, uint32_t argPreviousLevel) const;

  bool AreGenderNeutralTitlesSupported() const;
  bool ShouldUseGenderNeutralTitles() const;
  bool AreAllTitlesGenderNeutral() const;
  static bool TitlesForLevelAreGenderNeutral(const ZORTitleData& argTitle);
  // Nothing for a level without a title.
  std::optional<bool> TitlesForLevelAreGenderNeutral(uint32_t argLevel) const;

  // Those that the player hasn't looked at.
  bool IsTitleNew(int32_t argTitleID) const { return newTitleIDs.contains(argTitleID); }
  void MarkTitleAsSeen(int32_t argTitleID) { newTitleIDs.erase(argTitleID); }
  void MarkAllTitlesAsSeen() { newTitleIDs.clear(); }
  int32_t GetNumNewTitles() const { return static_cast<int32_t>(newTitleIDs.size()); }

  // --- Wins (ZORProgressionManager_Wins.cpp) ---

  virtual std::shared_ptr<ZORGameWonExpResult> AddExpForGameWon(std::shared_ptr<ZORDealBase> argDealWon,
                                                                const ZORDailyChallengeResults& argDailyResults);
  // The experience that features add for a win. It comes together with the win's own, in one go.
  std::vector<engine::Function<uint32_t(const ZORDealBase&)>> winBonuses;
  virtual uint32_t GetExpEarnedOnGameWon(const ZORDealBase* argDeal) const;
  uint32_t GetExpEarnedOnCurrGameWon() const;
  // The next win begins a new day.
  bool QualifiesForFirstWinOfTheDay() const;
  int32_t numWinsForCurrentDay() const { return _numWinsForCurrentDay; }
  void numWinsForCurrentDay(int32_t wins) { _numWinsForCurrentDay = wins; }

  // --- Opening the game day after day ---

  bool DoesUserHaveLoginBonusAvailable() const { return DaysSinceLoginBonus() > 0; }
  std::optional<ZORProgressionDelta> AwardLoginBonusIfAvailable();
  int32_t GetNumConsecutiveDaysLoggedIn() const { return numConsecutiveDaysLoggedIn; }

  // --- For the app root and analytics ---

  // From a link of customer support.
  void AttemptRestoreFromUrl(const std::string& argRestoreLevel, const std::string& argRestoreHash);
  void ResetPlayerAccountData() override { ResetAllProgression(); }
  ZOREventParameters GetProgressionEventInformation() const;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual std::shared_ptr<ZORGameWonExpResult> CreateGameWonXPResultForGameWon(const ZORDealBase* argDealWon) const;
  virtual void AddBonusExpForGameWon(const ZORDealBase* argDealWon, const ZORDailyChallengeResults& argDailyResults,
                                     ZORGameWonExpResult& argResult);
  virtual void UpdateNumberOfWinsToday();
  virtual bool IsProgressionAvailable() const { return true; }
  virtual void ReportProgressionLeaderboardData() {}

 private:
  void ResetAllProgression();
  int32_t DaysSinceLoginBonus() const;
  // A player who wears the latest title follows the next one. One who chose an older title keeps it.
  int32_t FollowedTitleID(int32_t titleID, uint32_t oldLevel, uint32_t newLevel) const;
  uint32_t LevelBeforeNextDelta(size_t index) const;

  engine::Ref<ZAVIProgressionProfile> _progressionProfile;
  std::set<int32_t> newTitleIDs;
  std::deque<ZORProgressionDelta> progressionDeltaQueue;
  ZORGender _fallbackGender = ZORGender::Male;
  bool isUsingGenderNeutralTitles = false;
  engine::DateTime lastFirstWinOfTheDayTime;
  int32_t _numWinsForCurrentDay = 0;
  bool _newLevelGained = false;
  std::shared_ptr<ZORProgressionEvent> _progressionEvent;
  engine::DateTime lastDateLoginBonusAwarded;
  int32_t numConsecutiveDaysLoggedIn = 0;
};

}  // namespace ZOR
