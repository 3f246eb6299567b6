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

// The player's experience, level and title. All experience is added by AddExpToPlayer. A change that the screen must
// still show waits in a queue. Until it was shown, the experience bar leaves the change out, and the player doesn't
// wear the new title.
//
// The levels and titles are defined in assets/progression. The profile stores what the player has reached.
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
  // Whether the table of levels and the player's profile are there.
  static bool IsInitialized();

  engine::Ref<ZAVIProgressionProfile> progressionProfile() const { return _progressionProfile; }
  void SetProgressionProfile(engine::Ref<ZAVIProgressionProfile> argProfile) { _progressionProfile = argProfile; }
  engine::Ref<ZORProgressionEvent> progressionEvent() const;

  // --- Level and experience ---

  uint32_t GetPlayerLevel() const;  // 0 without a profile
  uint32_t GetExpForCurrentPlayerLevel() const;
  // Returns the experience that a player needs to get from the level before to argLevel.
  uint32_t GetExpThresholdForLevel(uint32_t argLevel) const;
  uint32_t GetExpThresholdForNextPlayerLevel() const { return GetExpThresholdForLevel(GetPlayerLevel() + 1); }
  uint32_t GetRemainingExpThresholdForNextPlayerLevel() const;
  uint32_t GetTotalExperiencePointsNeededForLevel(uint32_t argLevel) const;
  uint32_t GetTotalPlayerExp() const;
  bool GetIsOnSignificantLevel() const { return IsSignificantLevel(GetPlayerLevel()); }
  bool IsSignificantLevel(uint32_t argLevel) const;
  // Whether a player can have earned this level and experience.
  bool IsReachable(uint32_t argLevel, uint32_t argExp) const;

  // Adds experience and raises the level as often as needed. With argDoQueueDelta, the change waits in the queue until
  // the screen has shown it, and so does a new title.
  ZORProgressionDelta AddExpToPlayer(uint32_t argExpToAdd, bool argDoQueueDelta, bool argAllowUpdateNewTitleList);
  // Whether the last call of AddExpToPlayer has raised the level.
  bool newLevelGained() const { return _newLevelGained; }

  // --- What hasn't been shown yet ---

  std::optional<ZORProgressionDelta> PeekProgressionDeltaQueue() const;
  std::optional<ZORProgressionDelta> DequeueProgressionDeltaQueue();
  void ClearProgressionDeltaQueue() { progressionDeltaQueue.clear(); }
  // These functions describe the first entry of the queue, or the player's present state when the queue is empty.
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
  // How often the player has earned the title.
  uint32_t GetTitleLevel(int32_t argTitleID) const;
  uint32_t GetTitleLevel() const { return GetTitleLevel(GetSelectedTitleID()); }

  int32_t GetSelectedTitleID() const;
  void SetSelectedTitleID(int32_t argTitleID);
  // The title that the player will wear when the screen has shown all changes that wait in the queue.
  int32_t GetSelectedTitleIDOnceAllIsShown() const;
  virtual ZORGender GetTitleGenderSelected() const;
  void SetTitleGenderSelected(ZORGender argGender);
  ZORGender fallbackGender() const { return _fallbackGender; }
  // Returns whether titles are shown in their female or male form. Before the player has chosen, this is a default.
  ZORGender GetTitleGenderShown() const;

  LocString GetPlayerTitle() const;
  // The title, with a Roman numeral when the player has earned it more than once.
  std::string GetPlayerTitleWithLevel(bool argGetEnglish) const;
  std::string GetPlayerTitleForData(const ZORTitleData& argTitle) const;
  std::string GetPlayerTitleForData(const ZORTitleData& argTitle, ZORGender argGender) const;
  // Returns the last title that the player has earned between the previous level and the new one, or null.
  const ZORTitleData* GetRewardForPlayerLevel(uint32_t argNewLevel, uint32_t argPreviousLevel) const;
  // The text about the new title in the level-up dialog. Empty when there is no new title.
  virtual std::string GetRewardTextForPlayerLevel(uint32_t argNewLevel, uint32_t argPreviousLevel) const;

  bool AreGenderNeutralTitlesSupported() const;
  bool ShouldUseGenderNeutralTitles() const;
  bool AreAllTitlesGenderNeutral() const;
  static bool TitlesForLevelAreGenderNeutral(const ZORTitleData& argTitle);
  // Returns nothing when the level brings no title.
  std::optional<bool> TitlesForLevelAreGenderNeutral(uint32_t argLevel) const;

  // A title is new until the player has looked at it.
  bool IsTitleNew(int32_t argTitleID) const { return newTitleIDs.contains(argTitleID); }
  void MarkTitleAsSeen(int32_t argTitleID) { newTitleIDs.erase(argTitleID); }
  void MarkAllTitlesAsSeen() { newTitleIDs.clear(); }
  int32_t GetNumNewTitles() const { return static_cast<int32_t>(newTitleIDs.size()); }

  // --- Wins (ZORProgressionManager_Wins.cpp) ---

  virtual std::shared_ptr<ZORGameWonExpResult> AddExpForGameWon(std::shared_ptr<ZORDealBase> argDealWon,
                                                                const ZORDailyChallengeResults& argDailyResults);
  // Functions by which features add experience to a win. AddExpForGameWon adds all of it at once.
  std::vector<engine::Function<uint32_t(const ZORDealBase&)>> winBonuses;
  virtual uint32_t GetExpEarnedOnGameWon(const ZORDealBase* argDeal) const;
  uint32_t GetExpEarnedOnCurrGameWon() const;
  // Whether the next win is the first one of its day.
  bool QualifiesForFirstWinOfTheDay() const;
  int32_t numWinsForCurrentDay() const { return _numWinsForCurrentDay; }
  void numWinsForCurrentDay(int32_t wins) { _numWinsForCurrentDay = wins; }

  // --- Opening the game day after day ---

  bool DoesUserHaveLoginBonusAvailable() const { return DaysSinceLoginBonus() > 0; }
  std::optional<ZORProgressionDelta> AwardLoginBonusIfAvailable();
  int32_t GetNumConsecutiveDaysLoggedIn() const { return numConsecutiveDaysLoggedIn; }

  // --- For the app root and analytics ---

  // Restores a level that customer support has sent in a link.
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
  virtual bool IsProgressionAvailable() const { return true; }  // always in this game
  virtual void ReportProgressionLeaderboardData() {}

 private:
  void ResetAllProgression();
  int32_t DaysSinceLoginBonus() const;
  // Returns the player's title at the new level. A player who wears the latest title gets the next one. A player who
  // has chosen an older title keeps it.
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
