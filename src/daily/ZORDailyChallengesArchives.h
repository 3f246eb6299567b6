#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "daily/ZORDailyChallengeTrophyType.h"
#include "daily/challenges/ZORDailyChallengesMonthArchive.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"

namespace ZOR {

// What the player has done with the challenge of each day. Each won day is a crown, and the crowns of a month decide
// which trophy the month has. Days are dates of the calendar, the same in every time zone.
class ZORDailyChallengesArchives final : public engine::Object, public virtual ZAVISaveable {
 public:
  using Day = ZORDailyChallengesDayArchive;
  using Month = ZORDailyChallengesMonthArchive;
  using Status = ZORDailyChallengeStatus;
  using TrophyType = ZORDailyChallengeTrophyType;

  static constexpr int32_t NUM_CROWNS_FOR_BRONZE_TROPHY = 10;
  static constexpr int32_t NUM_CROWNS_FOR_SILVER_TROPHY = 20;
  static constexpr int32_t INVALID_MONTH_CODE = INT32_MIN;

  // --- Days ---

  // Null if the player hasn't seen the challenge of this day.
  const Day* GetArchiveForDay(engine::DateTime argDate) const;
  const Month* GetArchiveForMonth(engine::DateTime argDate) const;
  Status GetStatusForDay(engine::DateTime argDate) const;
  bool HasChallengeBeenCompleted(engine::DateTime argDate) const { return IsCompleted(GetStatusForDay(argDate)); }
  // Counts only the attempts with one type of deal: the type of the deal in play if the second argument is true,
  // otherwise the type that the player has set.
  int32_t GetNumTimesDealAttempted(engine::DateTime argDate, bool argUseDealTypeFromCurrentDeal) const;

  void MarkChallengeViewed(engine::DateTime argDate);
  void MarkChallengeAttempted(engine::DateTime argDate);
  // Records a won challenge.
  void SetDataForDay(engine::DateTime argDay, Status argStatus, int32_t argScore, int32_t argTime, int32_t argMoves);

  // --- Crowns and trophies ---

  int32_t GetNumEarnedCrownsForMonth(engine::DateTime argMonth, bool argJeweledOnly) const;
  static int32_t GetMaxNumCrownsForMonth(engine::DateTime argMonth);
  // A gold trophy needs a crown for each day of the month. -1 for TrophyType::None.
  static int32_t GetNumCrownsNeededForTrophy(TrophyType argTrophyType, engine::DateTime argMonth);
  // argProgressModifier is added to the number of crowns.
  TrophyType GetCurrentTrophyForMonth(engine::DateTime argMonth, int32_t argProgressModifier = 0) const;
  // TrophyType::None if the player already has gold.
  TrophyType GetNextTrophyForMonth(engine::DateTime argMonth) const;
  int32_t GetTotalNumberOfTrophiesEarned() const;
  int32_t GetTotalNumberOfCrownsEarned() const { return CountCrowns(false); }
  int32_t GetNumberOfJeweledCrowns() const { return CountCrowns(true); }
  int32_t totalChallengesCompleted() const { return CountCrowns(false); }
  int32_t totalChallengesCompletedOnTime() const { return CountCrowns(true); }
  int32_t totalChallengesCompletedLate() const { return CountCrowns(false) - CountCrowns(true); }

  std::optional<engine::DateTime> oldestMonthOnRecord() const;
  std::optional<engine::DateTime> newestMonthOnRecord() const;
  bool hasPlayedAnyChallenges() const { return !archivedMonths.empty(); }
  bool hasAttemptedAnyChallenges() const;
  bool hasCompletedAnyChallenges() const { return totalChallengesCompleted() > 0; }

  // --- Days that players can play ---

  static engine::DateTime GetOldestPlayableDate(engine::DateTime argDateFrom);
  // Uses the server's time.
  static bool CheckIfDateIsPlayable(engine::DateTime argDate);
  // Finds days that the player can play and hasn't won: first the days from argDateFrom on, then earlier days. If there
  // is no such day, the first function returns argDateFrom.
  engine::DateTime GetNextAvailableDailyChallengeDate(engine::DateTime argDateFrom,
                                                      engine::DateTime argCurrentDate) const;
  std::vector<engine::DateTime> GetNextAvailableDailyChallengeDates(
      engine::DateTime argDateFrom, engine::DateTime argCurrentDate, int32_t argNumDates,
      const std::vector<engine::DateTime>& argIgnoreDates = {}) const;
  // The latest day of this month whose challenge the player hasn't won.
  std::optional<engine::DateTime> GetNextAvailableDailyChallengeDateInMonth(engine::DateTime argMonth) const;
  engine::DateTime GetMostRecentIncompleteDate(engine::DateTime argCurrentTime) const;
  engine::DateTime GetOldestViewableMonth(engine::DateTime argCurrentTime) const;
  static engine::DateTime GetNewestViewableMonth(engine::DateTime argCurrentTime);

  // --- Saving ---

  // Turns a month into a single number for saving, and back. Returns nothing for a code without a valid month.
  static int32_t GetMonthCode(std::optional<engine::DateTime> argMonth);
  static std::optional<engine::DateTime> GetDateFromMonthCode(int32_t argMonthCode);

  void MergeNewDataFromCloud(const ZORDailyChallengesArchives& cloudArchives);
  void ClearAllData() { archivedMonths.clear(); }
  void SaveMyData(ZAVIStorageWriter& writer) override;
  // Replaces all earlier data.
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  Day& DayOf(engine::DateTime date);
  int32_t CountCrowns(bool jeweledOnly) const;

  std::map<engine::DateTime, Month> archivedMonths;  // by their first days
};

}  // namespace ZOR
