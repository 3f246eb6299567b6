#pragma once

#include <cstdint>
#include <deque>
#include <set>
#include <span>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Counts the wins towards the target theme. Wins without a target are kept for the next one. Earned themes wait here
// until the player has been told about them.
class ZORDeckThemeProgress final : public virtual ZAVISaveable {
 public:
  static constexpr int32_t NO_THEME = -1;

  int32_t targetDeckThemeID() const { return _targetDeckThemeID; }
  int32_t currentProgress() const { return _currentProgress; }
  int32_t requiredProgress() const { return _requiredProgress; }
  int32_t pendingProgress() const { return _pendingProgress; }

  bool HasActiveTarget() const { return _targetDeckThemeID != NO_THEME; }
  bool ProgressIsValid() const { return HasActiveTarget() && _requiredProgress > 0; }
  bool ProgressIsComplete() const { return ProgressIsValid() && _currentProgress >= _requiredProgress; }
  // Whether there is progress that the player hasn't seen yet.
  bool AnyPendingProgressToShow() const;
  // "Last viewed" is the progress that the player has seen last. Without a target theme, the percentage is 1 and no
  // wins remain.
  float GetCurrentProgressPercentage() const { return ShareOf(_currentProgress); }
  float GetLastViewedProgressPercentage() const { return ShareOf(_lastViewedProgress); }
  int32_t GetCurrentRemainingProgress() const { return RemainingAfter(_currentProgress); }
  int32_t GetLastViewedRemainingProgress() const { return RemainingAfter(_lastViewedProgress); }

  void IncrementProgress();
  // Wins for the old target count for the new one.
  void SetTargetDeckThemeID(int32_t themeID, int32_t requiredProgress);
  void BankProgressAndClearTarget();
  void SyncPendingProgressWithCurrent();
  // Gives the player the target theme. Wins that weren't needed are kept for the next one.
  void UnlockCurrentTarget();
  // Unlocks themes without telling the player. Returns how many of them are new.
  int32_t RestoreUnlockedThemes(std::span<const int32_t> themeIDs);

  // Merge what the player has done on another device: the player keeps the themes of both devices and the greater
  // progress.
  int32_t MergeUnlockedThemes(const std::set<int32_t>& themeIDs);  // returns the number of new themes
  void MergeCurrentProgress(int32_t cloudProgress);
  void AdoptCloudTarget(int32_t themeID, int32_t requiredProgress, int32_t currentProgress);

  bool IsThemeUnlocked(int32_t themeID) const { return unlockedThemeIDs.contains(themeID); }
  int32_t GetUnlockedThemeCount() const { return static_cast<int32_t>(unlockedThemeIDs.size()); }
  bool HasPendingUnlocks() const { return !pendingUnlockedThemeIDs.empty(); }
  int32_t PeekPendingUnlock() const;
  int32_t DequeuePendingUnlock();

  int32_t lastDisplayedTargetDeckThemeID = NO_THEME;  // the target theme on the last results
  bool HasLastDisplayedTargetDeckThemeID() const { return lastDisplayedTargetDeckThemeID != NO_THEME; }
  int32_t numDeckEarned = 0;
  int32_t numDeckAppliedAtTimeOfEarning = 0;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  float ShareOf(int32_t progress) const;
  int32_t RemainingAfter(int32_t progress) const;

  int32_t _targetDeckThemeID = NO_THEME;
  int32_t _currentProgress = 0;
  int32_t _lastViewedProgress = 0;
  int32_t _requiredProgress = 0;
  int32_t _pendingProgress = 0;
  std::set<int32_t> unlockedThemeIDs;
  std::deque<int32_t> pendingUnlockedThemeIDs;
};

}  // namespace ZOR
