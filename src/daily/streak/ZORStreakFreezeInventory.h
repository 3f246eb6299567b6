#pragma once

#include <cstdint>
#include <string>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The player's freezes, each good for one missed day, and the streaks that bring a new freeze. ZORDailyStreakManager
// adds and uses freezes.
class ZORStreakFreezeInventory final : public virtual ZAVISaveable {
 public:
  static constexpr const char* FREEZES_AVAILABLE_KEY = "FreezesAvailable";

  // The player gets a freeze at the streak argUnlockStreak. More freezes come at the streak argOffset and every
  // argFrequency days after that.
  void Configure(int32_t argFrequency, int32_t argOffset, int32_t argUnlockStreak, int32_t argCapacity);

  // Never more than GetMaximumFreezes, even if the save has more.
  int32_t freezesAvailable() const;
  void freezesAvailable(int32_t count) { _freezesAvailable = count; }
  int32_t GetMaximumFreezes() const { return 2 * maxNormalFreezes; }

  bool ShouldAwardStreakFreeze(int32_t argStreak) const;
  // The length of the streak that brings the next freeze. -1 if no more freezes come.
  int32_t GetNextAwardStreak(int32_t argCurrentStreak) const;
  bool CanAwardFreeze() const { return freezesAvailable() < GetMaximumFreezes(); }
  // Adds no more freezes than there is room for. False if there is no room.
  bool AwardFreezes(int32_t argAmount);

  bool UseFreeze();

  std::string GetFreezesAvailableDescription() const;  // such as "2/6"
  // The description as it was before a freeze was used for yesterday.
  std::string GetFreezesAvailableExcludeYesterdayDescription() const;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  int32_t _freezesAvailable = 0;  // as saved; may be more than the maximum
  int32_t streakFrequency = 0;
  int32_t streakOffset = 0;
  int32_t streakRequiredToUnlock = 0;
  int32_t maxNormalFreezes = 0;
};

}  // namespace ZOR
