#include "daily/ZORDailyChallengesArchives.h"

#include <algorithm>
#include <string>

#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesCrownRestore.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/OpenDays.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Status = ZORDailyChallengeStatus;
using TrophyType = ZORDailyChallengeTrophyType;

constexpr std::string_view OLDEST_MONTH_ARCHIVE_CODE_KEY = "OldestMonthArchiveCode";
constexpr std::string_view NEWEST_MONTH_ARCHIVE_CODE_KEY = "NewestMonthArchiveCode";

DateTime FirstDay(DateTime date) {
  return ZORUtil::GetFirstDayOfMonth(date);
}

// The first day of the oldest month that players can see and play on this date.
DateTime OldestMonthFrom(DateTime date) {
  return FirstDay(FirstDay(date).AddMonths(1 - ZORDailyChallengesManager::numViewableMonths()));
}

ZORDayRange PlayableDays(DateTime today) {
  return {ZORDailyChallengesArchives::GetOldestPlayableDate(today),
          today.date().AddDays(ZORDailyChallengesManager::numFutureDays)};
}

}  // namespace

// --- Days ---

const ZORDailyChallengesArchives::Month* ZORDailyChallengesArchives::GetArchiveForMonth(DateTime argDate) const {
  const auto found = archivedMonths.find(FirstDay(argDate));
  return found == archivedMonths.end() ? nullptr : &found->second;
}

const ZORDailyChallengesArchives::Day* ZORDailyChallengesArchives::GetArchiveForDay(DateTime argDate) const {
  const Month* month = GetArchiveForMonth(argDate);
  const Day* day = month ? &month->GetArchiveForDay(argDate.day()) : nullptr;
  return day && day->status != Status::NeverAttempted ? day : nullptr;
}

ZORDailyChallengesArchives::Day& ZORDailyChallengesArchives::DayOf(DateTime date) {
  return archivedMonths.try_emplace(FirstDay(date), GetMaxNumCrownsForMonth(date))
      .first->second.GetArchiveForDay(date.day());
}

Status ZORDailyChallengesArchives::GetStatusForDay(DateTime argDate) const {
  const Day* day = GetArchiveForDay(argDate);
  return day ? day->status : Status::NeverAttempted;
}

int32_t ZORDailyChallengesArchives::GetNumTimesDealAttempted(DateTime argDate,
                                                             bool argUseDealTypeFromCurrentDeal) const {
  const Day* day = GetArchiveForDay(argDate);
  const auto challenges = ZORDailyChallengesManager::instance();
  return day ? day->GetNumAttempts(
                   challenges ? challenges->GetDailyChallengeDealTypeIndex(argUseDealTypeFromCurrentDeal) : 0)
             : 0;
}

void ZORDailyChallengesArchives::MarkChallengeViewed(DateTime argDate) {
  Status& status = DayOf(argDate).status;
  if (status == Status::NeverAttempted) status = Status::Viewed;
}

void ZORDailyChallengesArchives::MarkChallengeAttempted(DateTime argDate) {
  const auto challenges = ZORDailyChallengesManager::instance();
  DayOf(argDate).RecordAttempt(challenges ? challenges->GetDailyChallengeDealTypeIndex(true) : 0);
}

void ZORDailyChallengesArchives::SetDataForDay(DateTime argDay, Status argStatus, int32_t argScore, int32_t argTime,
                                               int32_t argMoves) {
  DayOf(argDay).RecordWin(argStatus, argScore, argTime, argMoves);
}

// --- Crowns and trophies ---

int32_t ZORDailyChallengesArchives::GetNumEarnedCrownsForMonth(DateTime argMonth, bool argJeweledOnly) const {
  const Month* month = GetArchiveForMonth(argMonth);
  return month ? month->GetNumCrownsEarned(argJeweledOnly) : 0;
}

int32_t ZORDailyChallengesArchives::GetMaxNumCrownsForMonth(DateTime argMonth) {
  return DateTime::DaysInMonth(argMonth.year(), argMonth.month());
}

int32_t ZORDailyChallengesArchives::GetNumCrownsNeededForTrophy(TrophyType argTrophyType, DateTime argMonth) {
  switch (argTrophyType) {
    case TrophyType::Bronze:
      return NUM_CROWNS_FOR_BRONZE_TROPHY;
    case TrophyType::Silver:
      return NUM_CROWNS_FOR_SILVER_TROPHY;
    case TrophyType::Gold:
      return GetMaxNumCrownsForMonth(argMonth);
    default:
      return -1;
  }
}

TrophyType ZORDailyChallengesArchives::GetCurrentTrophyForMonth(DateTime argMonth, int32_t argProgressModifier) const {
  const int32_t numCrowns = GetNumEarnedCrownsForMonth(argMonth, false) + argProgressModifier;
  for (const TrophyType trophy : {TrophyType::Gold, TrophyType::Silver, TrophyType::Bronze}) {
    if (numCrowns >= GetNumCrownsNeededForTrophy(trophy, argMonth)) return trophy;
  }
  return TrophyType::None;
}

TrophyType ZORDailyChallengesArchives::GetNextTrophyForMonth(DateTime argMonth) const {
  const TrophyType current = GetCurrentTrophyForMonth(argMonth);
  return current == TrophyType::Gold ? TrophyType::None : static_cast<TrophyType>(static_cast<int32_t>(current) + 1);
}

int32_t ZORDailyChallengesArchives::GetTotalNumberOfTrophiesEarned() const {
  return static_cast<int32_t>(std::count_if(archivedMonths.begin(), archivedMonths.end(), [this](const auto& month) {
    return GetCurrentTrophyForMonth(month.first) != TrophyType::None;
  }));
}

int32_t ZORDailyChallengesArchives::CountCrowns(bool jeweledOnly) const {
  int32_t count = 0;
  for (const auto& [firstDay, month] : archivedMonths) count += month.GetNumCrownsEarned(jeweledOnly);
  return count;
}

std::optional<DateTime> ZORDailyChallengesArchives::oldestMonthOnRecord() const {
  return archivedMonths.empty() ? std::nullopt : std::optional(archivedMonths.begin()->first);
}

std::optional<DateTime> ZORDailyChallengesArchives::newestMonthOnRecord() const {
  return archivedMonths.empty() ? std::nullopt : std::optional(archivedMonths.rbegin()->first);
}

bool ZORDailyChallengesArchives::hasAttemptedAnyChallenges() const {
  for (const auto& [firstDay, month] : archivedMonths) {
    for (int32_t day = 1; day <= month.numDays(); ++day) {
      if (IsAttempted(month.GetArchiveForDay(day).status)) return true;
    }
  }
  return false;
}

// --- Days that players can play ---

DateTime ZORDailyChallengesArchives::GetOldestPlayableDate(DateTime argDateFrom) {
  return OldestMonthFrom(argDateFrom);
}

bool ZORDailyChallengesArchives::CheckIfDateIsPlayable(DateTime argDate) {
  const ZORDayRange days = PlayableDays(ZORServerTimeManager::instance()->currentTime());
  return days.first <= argDate.date() && argDate.date() <= days.last;
}

std::vector<DateTime> ZORDailyChallengesArchives::GetNextAvailableDailyChallengeDates(
    DateTime argDateFrom, DateTime argCurrentDate, int32_t argNumDates,
    const std::vector<DateTime>& argIgnoreDates) const {
  return FindOpenDays(PlayableDays(argCurrentDate), argDateFrom, argCurrentDate, argNumDates,
                      [this, &argIgnoreDates](DateTime day) {
                        return !HasChallengeBeenCompleted(day) &&
                               std::find(argIgnoreDates.begin(), argIgnoreDates.end(), day) == argIgnoreDates.end();
                      });
}

DateTime ZORDailyChallengesArchives::GetNextAvailableDailyChallengeDate(DateTime argDateFrom,
                                                                        DateTime argCurrentDate) const {
  const std::vector<DateTime> days = GetNextAvailableDailyChallengeDates(argDateFrom, argCurrentDate, 1);
  return days.empty() ? argDateFrom : days.front();
}

std::optional<DateTime> ZORDailyChallengesArchives::GetNextAvailableDailyChallengeDateInMonth(DateTime argMonth) const {
  const DateTime first = FirstDay(argMonth);
  for (int32_t day = GetMaxNumCrownsForMonth(first); day >= 1; --day) {
    const DateTime date = first.AddDays(day - 1);
    if (!HasChallengeBeenCompleted(date)) return date;
  }
  return std::nullopt;
}

DateTime ZORDailyChallengesArchives::GetMostRecentIncompleteDate(DateTime argCurrentTime) const {
  DateTime date = argCurrentTime;
  while (HasChallengeBeenCompleted(date)) date = date.AddDays(-1);
  return date;
}

DateTime ZORDailyChallengesArchives::GetOldestViewableMonth(DateTime argCurrentTime) const {
  return std::min(oldestMonthOnRecord().value_or(FirstDay(argCurrentTime)), OldestMonthFrom(argCurrentTime));
}

DateTime ZORDailyChallengesArchives::GetNewestViewableMonth(DateTime argCurrentTime) {
  const DateTime last = argCurrentTime.AddDays(ZORDailyChallengesManager::numFutureDays);
  return FirstDay(last) > FirstDay(argCurrentTime) ? last : argCurrentTime;
}

// --- Saving ---

int32_t ZORDailyChallengesArchives::GetMonthCode(std::optional<DateTime> argMonth) {
  return argMonth ? argMonth->year() * 12 + argMonth->month() - 1 : INVALID_MONTH_CODE;
}

std::optional<DateTime> ZORDailyChallengesArchives::GetDateFromMonthCode(int32_t argMonthCode) {
  const int32_t year = argMonthCode / 12, month = argMonthCode % 12 + 1;
  if (!DateTime::IsValidDate(year, month, 1)) return std::nullopt;
  return DateTime(year, month, 1);
}

void ZORDailyChallengesArchives::MergeNewDataFromCloud(const ZORDailyChallengesArchives& cloudArchives) {
  for (const auto& [firstDay, month] : cloudArchives.archivedMonths) {
    archivedMonths.try_emplace(firstDay, month.numDays()).first->second.Merge(month);
  }
}

void ZORDailyChallengesArchives::SaveMyData(ZAVIStorageWriter& writer) {
  for (auto& [firstDay, month] : archivedMonths) {
    writer.SaveMyDataWithPrefix(month, std::to_string(GetMonthCode(firstDay)));
  }
  writer.SetInt(OLDEST_MONTH_ARCHIVE_CODE_KEY, GetMonthCode(oldestMonthOnRecord()));
  writer.SetInt(NEWEST_MONTH_ARCHIVE_CODE_KEY, GetMonthCode(newestMonthOnRecord()));
}

void ZORDailyChallengesArchives::LoadMyData(ZAVIStorageReader& reader) {
  ClearAllData();
  const int32_t oldest = reader.GetInt(OLDEST_MONTH_ARCHIVE_CODE_KEY, INVALID_MONTH_CODE);
  if (oldest == INVALID_MONTH_CODE) return;
  const DateTime first = GetDateFromMonthCode(oldest).value_or(ZORDailyChallengesCrownRestore::minDate());
  const DateTime last = GetDateFromMonthCode(reader.GetInt(NEWEST_MONTH_ARCHIVE_CODE_KEY, INVALID_MONTH_CODE))
                            .value_or(FirstDay(ZORDateTime::Today()).AddMonths(1));
  for (int32_t code = GetMonthCode(first); code <= GetMonthCode(last); ++code) {
    const DateTime firstDay = *GetDateFromMonthCode(code);
    Month month(GetMaxNumCrownsForMonth(firstDay));
    reader.LoadMyDataWithPrefix(month, std::to_string(code));
    if (month.HasAnyRecord()) archivedMonths.emplace(firstDay, std::move(month));
  }
}

}  // namespace ZOR
