#pragma once

#include <cstdint>
#include <string>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The freezes that the player holds, each good for one missed day, and the streaks that earn one. ZORDailyStreakManager
// decides when they are earned and spent.
class ZORStreakFreezeInventory final : public virtual ZAVISaveable {
 public:
  static constexpr const char* FREEZES_AVAILABLE_KEY = "FreezesAvailable";

  // One freeze at the streak argUnlockStreak, and one every argFrequency days from the streak argOffset on.
  void Configure(int32_t argFrequency, int32_t argOffset, int32_t argUnlockStreak, int32_t argCapacity);

  // Never more than the maximum, whatever was saved.
  int32_t freezesAvailable() const;
  void freezesAvailable(int32_t count) { _freezesAvailable = count; }
  int32_t GetMaximumFreezes() const { return 2 * maxNormalFreezes; }

  bool ShouldAwardStreakFreeze(int32_t argStreak) const;
  // Later than the current streak; -1 when none will earn one.
  int32_t GetNextAwardStreak(int32_t argCurrentStreak) const;
  bool CanAwardFreeze() const { return freezesAvailable() < GetMaximumFreezes(); }
  // As many as there is room for. False when there is none.
  bool AwardFreezes(int32_t argAmount);

  bool UseFreeze();

  std::string GetFreezesAvailableDescription() const;  // "2/6"
  // The same as before yesterday has taken a freeze.
  std::string GetFreezesAvailableExcludeYesterdayDescription() const;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  int32_t _freezesAvailable = 0;  // as saved: the maximum is only known once the game has started
  int32_t streakFrequency = 0;
  int32_t streakOffset = 0;
  int32_t streakRequiredToUnlock = 0;
  int32_t maxNormalFreezes = 0;
};

}  // namespace ZOR
