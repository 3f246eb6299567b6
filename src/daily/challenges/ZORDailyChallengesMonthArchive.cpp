#include "daily/challenges/ZORDailyChallengesMonthArchive.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "daily/ZORDailyChallengesManager.h"

namespace ZOR {
namespace {

using Status = ZORDailyChallengeStatus;

constexpr std::string_view SCORE_KEY = "SCORE";
constexpr std::string_view TIME_KEY = "TIME";
constexpr std::string_view MOVES_KEY = "MOVES";
constexpr std::string_view STATUS_KEY = "STATUS";
constexpr std::string_view GAME_TYPE_KEY = "GAME_TYPE";
constexpr std::string_view NUM_DAYS_KEY = "NumDays";

// Returns the smaller number. A negative number means that there is no value.
int32_t Lower(int32_t a, int32_t b) {
  if (a < 0 || b < 0) return std::max(a, b);
  return std::min(a, b);
}

// A higher rank replaces a lower one. The numbers of the enumeration are in this order, except for Viewed.
int32_t RankOf(Status status) {
  if (status == Status::NeverAttempted) return -1;
  return status == Status::Viewed ? 0 : static_cast<int32_t>(status);
}

int32_t GetNumDealTypes() {
  const auto challenges = ZORDailyChallengesManager::instance();
  return challenges ? challenges->GetNumDailyChallengeDealTypes() : 1;
}

std::string TypeKey(int32_t dealTypeIndex) {
  return std::string(GAME_TYPE_KEY) + std::to_string(dealTypeIndex);
}

}  // namespace

// --- A day ---

void ZORDailyChallengesDayArchive::RecordWin(Status newStatus, int32_t newScore, int32_t newTime, int32_t newMoves) {
  if (RankOf(newStatus) > RankOf(status)) status = newStatus;
  score = std::max(score, newScore);
  time = Lower(time, newTime);
  moves = Lower(moves, newMoves);
}

void ZORDailyChallengesDayArchive::RecordAttempt(int32_t dealTypeIndex) {
  if (RankOf(Status::Attempted) > RankOf(status)) status = Status::Attempted;
  const auto index = static_cast<size_t>(dealTypeIndex);
  if (attemptedGameTypes.size() <= index) attemptedGameTypes.resize(index + 1);
  ++attemptedGameTypes[index];
}

int32_t ZORDailyChallengesDayArchive::GetNumAttempts(int32_t dealTypeIndex) const {
  const auto index = static_cast<size_t>(dealTypeIndex);
  return index < attemptedGameTypes.size() ? attemptedGameTypes[index] : 0;
}

void ZORDailyChallengesDayArchive::Merge(const ZORDailyChallengesDayArchive& other) {
  RecordWin(other.status, other.score, other.time, other.moves);
  attemptedGameTypes.resize(std::max(attemptedGameTypes.size(), other.attemptedGameTypes.size()));
  // The cloud's counts include those of this device. So the larger count is kept, not the sum.
  for (size_t i = 0; i < other.attemptedGameTypes.size(); ++i) {
    attemptedGameTypes[i] = std::max(attemptedGameTypes[i], other.attemptedGameTypes[i]);
  }
}

void ZORDailyChallengesDayArchive::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(SCORE_KEY, score);
  writer.SetInt(TIME_KEY, time);
  writer.SetInt(MOVES_KEY, moves);
  writer.SetInt(STATUS_KEY, static_cast<int32_t>(status));
  const int32_t numTypes = std::max(GetNumDealTypes(), static_cast<int32_t>(attemptedGameTypes.size()));
  for (int32_t i = 0; i < numTypes; ++i) writer.SetInt(TypeKey(i), GetNumAttempts(i));
}

void ZORDailyChallengesDayArchive::LoadMyData(ZAVIStorageReader& reader) {
  const int32_t number = reader.GetInt(STATUS_KEY, 0);
  const bool isKnown = number >= 0 && number <= static_cast<int32_t>(Status::CompletedOnTimePerfect);
  status = isKnown ? static_cast<Status>(number) : Status::NeverAttempted;
  if (status == Status::NeverAttempted) return;
  score = reader.GetInt(SCORE_KEY, 0);
  time = reader.GetInt(TIME_KEY, 0);
  moves = reader.GetInt(MOVES_KEY, 0);
  attemptedGameTypes.assign(static_cast<size_t>(GetNumDealTypes()), 0);
  for (size_t i = 0; i < attemptedGameTypes.size(); ++i) {
    // Old saves lack the count for some types of deal. A day that the player has played then counts as one attempt.
    const int32_t count = reader.GetInt(TypeKey(static_cast<int32_t>(i)), -1);
    attemptedGameTypes[i] = count >= 0 ? count : IsAttempted(status) ? 1 : 0;
  }
}

// --- A month ---

const ZORDailyChallengesDayArchive& ZORDailyChallengesMonthArchive::GetArchiveForDay(int32_t dayOfMonth) const {
  if (dayOfMonth < 1 || dayOfMonth > numDays()) {
    throw std::out_of_range("Tried to fetch data for an invalid day (" + std::to_string(dayOfMonth) +
                            ") in a month with " + std::to_string(numDays()) + " days.");
  }
  return days[static_cast<size_t>(dayOfMonth - 1)];
}

ZORDailyChallengesDayArchive& ZORDailyChallengesMonthArchive::GetArchiveForDay(int32_t dayOfMonth) {
  return const_cast<ZORDailyChallengesDayArchive&>(
      static_cast<const ZORDailyChallengesMonthArchive&>(*this).GetArchiveForDay(dayOfMonth));
}

int32_t ZORDailyChallengesMonthArchive::GetNumCrownsEarned(bool jeweledOnly) const {
  return static_cast<int32_t>(
      std::count_if(days.begin(), days.end(), [jeweledOnly](const ZORDailyChallengesDayArchive& day) {
        return jeweledOnly ? IsCompletedOnTime(day.status) : IsCompleted(day.status);
      }));
}

bool ZORDailyChallengesMonthArchive::HasAnyRecord() const {
  return std::any_of(days.begin(), days.end(),
                     [](const ZORDailyChallengesDayArchive& day) { return day.status != Status::NeverAttempted; });
}

void ZORDailyChallengesMonthArchive::Merge(const ZORDailyChallengesMonthArchive& otherMonth) {
  const size_t count = std::min(days.size(), otherMonth.days.size());
  for (size_t i = 0; i < count; ++i) days[i].Merge(otherMonth.days[i]);
}

void ZORDailyChallengesMonthArchive::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(NUM_DAYS_KEY, numDays());
  for (size_t i = 0; i < days.size(); ++i) {
    if (days[i].status != Status::NeverAttempted) writer.SaveMyDataWithPrefix(days[i], std::to_string(i));
  }
}

void ZORDailyChallengesMonthArchive::LoadMyData(ZAVIStorageReader& reader) {
  const int32_t count = std::min(reader.GetInt(NUM_DAYS_KEY, 0), numDays());
  for (int32_t i = 0; i < count; ++i) {
    reader.LoadMyDataWithPrefix(days[static_cast<size_t>(i)], std::to_string(i));
  }
}

}  // namespace ZOR
