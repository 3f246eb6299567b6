#pragma once

#include <cstdint>
#include <deque>
#include <set>
#include <span>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// How far the player is on the way to the next deck theme, in wins. Wins without a theme to work for are banked, and
// count for the next one. Earned themes wait here until the player has been told of them.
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
  // The player has not seen all of it yet.
  bool AnyPendingProgressToShow() const;
  // Without a theme to work for, the share is 1 and no wins remain. "Last viewed" is what the player saw last.
  float GetCurrentProgressPercentage() const { return ShareOf(_currentProgress); }
  float GetLastViewedProgressPercentage() const { return ShareOf(_lastViewedProgress); }
  int32_t GetCurrentRemainingProgress() const { return RemainingAfter(_currentProgress); }
  int32_t GetLastViewedRemainingProgress() const { return RemainingAfter(_lastViewedProgress); }

  void IncrementProgress();
  // What the player had done for another theme counts for this one.
  void SetTargetDeckThemeID(int32_t themeID, int32_t requiredProgress);
  void BankProgressAndClearTarget();
  void SyncPendingProgressWithCurrent();
  // The theme is the player's. Wins beyond it are banked.
  void UnlockCurrentTarget();
  // How many of them are new. Nobody is told of them.
  int32_t RestoreUnlockedThemes(std::span<const int32_t> themeIDs);

  // These merge what another device has: the themes of both, and the greater progress. Banked wins aren't merged.
  int32_t MergeUnlockedThemes(const std::set<int32_t>& themeIDs);  // how many of them are new
  void MergeCurrentProgress(int32_t cloudProgress);
  void AdoptCloudTarget(int32_t themeID, int32_t requiredProgress, int32_t currentProgress);

  bool IsThemeUnlocked(int32_t themeID) const { return unlockedThemeIDs.contains(themeID); }
  int32_t GetUnlockedThemeCount() const { return static_cast<int32_t>(unlockedThemeIDs.size()); }
  bool HasPendingUnlocks() const { return !pendingUnlockedThemeIDs.empty(); }
  int32_t PeekPendingUnlock() const;
  int32_t DequeuePendingUnlock();

  int32_t lastDisplayedTargetDeckThemeID = NO_THEME;  // on the results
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
