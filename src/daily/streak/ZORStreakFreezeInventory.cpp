#include "daily/streak/ZORStreakFreezeInventory.h"

#include <algorithm>

#include "engine/core/Format.h"

namespace ZOR {

void ZORStreakFreezeInventory::Configure(int32_t argFrequency, int32_t argOffset, int32_t argUnlockStreak,
                                         int32_t argCapacity) {
  streakFrequency = argFrequency;
  streakOffset = argOffset;
  streakRequiredToUnlock = argUnlockStreak;
  maxNormalFreezes = std::max(0, argCapacity);
}

int32_t ZORStreakFreezeInventory::freezesAvailable() const {
  return std::clamp(_freezesAvailable, 0, GetMaximumFreezes());
}

bool ZORStreakFreezeInventory::ShouldAwardStreakFreeze(int32_t argStreak) const {
  if (!CanAwardFreeze()) return false;
  if (argStreak == streakRequiredToUnlock) return true;
  return streakFrequency > 0 && streakOffset >= 0 && argStreak >= streakOffset &&
         (argStreak - streakOffset) % streakFrequency == 0;
}

int32_t ZORStreakFreezeInventory::GetNextAwardStreak(int32_t argCurrentStreak) const {
  if (argCurrentStreak < streakRequiredToUnlock) return streakRequiredToUnlock;
  if (streakFrequency <= 0 || streakOffset < 0) return -1;
  if (argCurrentStreak < streakOffset) return streakOffset;
  return argCurrentStreak + streakFrequency - (argCurrentStreak - streakOffset) % streakFrequency;
}

bool ZORStreakFreezeInventory::AwardFreezes(int32_t argAmount) {
  const int32_t amount = std::min(argAmount, GetMaximumFreezes() - freezesAvailable());
  if (amount <= 0) return false;
  _freezesAvailable = freezesAvailable() + amount;
  return true;
}

bool ZORStreakFreezeInventory::UseFreeze() {
  if (freezesAvailable() == 0) return false;
  _freezesAvailable = freezesAvailable() - 1;
  return true;
}

std::string ZORStreakFreezeInventory::GetFreezesAvailableDescription() const {
  return engine::Format("{0}/{1}", freezesAvailable(), GetMaximumFreezes());
}

std::string ZORStreakFreezeInventory::GetFreezesAvailableExcludeYesterdayDescription() const {
  return engine::Format("{0}/{1}", freezesAvailable() + 1, GetMaximumFreezes());
}

void ZORStreakFreezeInventory::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetInt(FREEZES_AVAILABLE_KEY, _freezesAvailable);
}

void ZORStreakFreezeInventory::LoadMyData(ZAVIStorageReader& argReader) {
  _freezesAvailable = argReader.GetInt(FREEZES_AVAILABLE_KEY, 0);
}

}  // namespace ZOR
