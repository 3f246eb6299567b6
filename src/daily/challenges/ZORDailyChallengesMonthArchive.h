#pragma once

#include <cstdint>
#include <vector>

#include "daily/ZORDailyChallengeStatus.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// What the player has done with the challenge of one day.
struct ZORDailyChallengesDayArchive final : public virtual ZAVISaveable {
  static constexpr int32_t NONE = -1;

  ZORDailyChallengeStatus status = ZORDailyChallengeStatus::NeverAttempted;
  // The best values of all wins, which may come from different wins.
  int32_t score = NONE;
  int32_t time = NONE;
  int32_t moves = NONE;
  std::vector<int32_t> attemptedGameTypes;  // how often the player has started each type of deal

  // Keeps the best values of two devices.
  void Merge(const ZORDailyChallengesDayArchive& other);
  void RecordWin(ZORDailyChallengeStatus newStatus, int32_t newScore, int32_t newTime, int32_t newMoves);
  void RecordAttempt(int32_t dealTypeIndex);
  int32_t GetNumAttempts(int32_t dealTypeIndex) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
};

// What the player has done with the challenges of one month.
class ZORDailyChallengesMonthArchive final : public virtual ZAVISaveable {
 public:
  using Day = ZORDailyChallengesDayArchive;

  explicit ZORDailyChallengesMonthArchive(int32_t numDays) : days(static_cast<size_t>(numDays)) {}

  int32_t numDays() const { return static_cast<int32_t>(days.size()); }
  // The first day is 1. A day that the player hasn't seen has the status NeverAttempted.
  Day& GetArchiveForDay(int32_t dayOfMonth);
  const Day& GetArchiveForDay(int32_t dayOfMonth) const;
  int32_t GetNumCrownsEarned(bool jeweledOnly) const;
  bool HasAnyRecord() const;
  void Merge(const ZORDailyChallengesMonthArchive& otherMonth);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::vector<Day> days;
};

}  // namespace ZOR
