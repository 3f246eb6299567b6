#include "appearance/deckthemes/ZORDeckThemeProgress.h"

#include <algorithm>
#include <string>
#include <utility>

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr const char* UNLOCKED_THEME_IDS_KEY = "UnlockedThemeIDs_";
constexpr const char* PENDING_UNLOCKED_THEME_IDS_KEY = "PendingUnlockedThemeIDs_";

template <class Ids>
void SaveIds(ZAVIStorageWriter& writer, const std::string& prefix, const Ids& ids) {
  writer.SetInt(prefix + "Count", static_cast<int32_t>(ids.size()));
  int32_t at = 0;
  for (int32_t id : ids) writer.SetInt(prefix + std::to_string(at++), id);
}

template <class Ids>
void LoadIds(ZAVIStorageReader& reader, const std::string& prefix, Ids& ids) {
  ids.clear();
  const int32_t count = reader.GetInt(prefix + "Count", 0);
  for (int32_t at = 0; at < count && reader.HasKey(prefix + std::to_string(at)); ++at) {
    ids.insert(ids.end(), reader.GetInt(prefix + std::to_string(at), 0));
  }
}

}  // namespace

bool ZORDeckThemeProgress::AnyPendingProgressToShow() const {
  return ProgressIsValid() && _lastViewedProgress < _requiredProgress && _lastViewedProgress < _currentProgress;
}

float ZORDeckThemeProgress::ShareOf(int32_t progress) const {
  if (!ProgressIsValid()) return 1.0f;
  return std::clamp(static_cast<float>(progress) / static_cast<float>(_requiredProgress), 0.0f, 1.0f);
}

int32_t ZORDeckThemeProgress::RemainingAfter(int32_t progress) const {
  return ProgressIsValid() ? std::max(_requiredProgress - progress, 0) : 0;
}

void ZORDeckThemeProgress::IncrementProgress() {
  ++(HasActiveTarget() ? _currentProgress : _pendingProgress);
}

void ZORDeckThemeProgress::SetTargetDeckThemeID(int32_t themeID, int32_t requiredProgress) {
  BankProgressAndClearTarget();
  _targetDeckThemeID = themeID;
  _requiredProgress = requiredProgress;
  _currentProgress = std::exchange(_pendingProgress, 0);
}

void ZORDeckThemeProgress::BankProgressAndClearTarget() {
  _pendingProgress += _currentProgress;
  _targetDeckThemeID = NO_THEME;
  _currentProgress = _lastViewedProgress = _requiredProgress = 0;
}

void ZORDeckThemeProgress::SyncPendingProgressWithCurrent() {
  if (HasActiveTarget()) _lastViewedProgress = _currentProgress;
}

void ZORDeckThemeProgress::UnlockCurrentTarget() {
  unlockedThemeIDs.insert(_targetDeckThemeID);
  pendingUnlockedThemeIDs.push_back(_targetDeckThemeID);
  _pendingProgress = std::max(_currentProgress - _requiredProgress, 0);
  _targetDeckThemeID = NO_THEME;
  _currentProgress = 0;
}

int32_t ZORDeckThemeProgress::RestoreUnlockedThemes(std::span<const int32_t> themeIDs) {
  int32_t added = 0;
  for (int32_t id : themeIDs) {
    if (unlockedThemeIDs.insert(id).second) ++added;
    if (id == _targetDeckThemeID) BankProgressAndClearTarget();
  }
  return added;
}

int32_t ZORDeckThemeProgress::MergeUnlockedThemes(const std::set<int32_t>& themeIDs) {
  const size_t before = unlockedThemeIDs.size();
  unlockedThemeIDs.insert(themeIDs.begin(), themeIDs.end());
  return static_cast<int32_t>(unlockedThemeIDs.size() - before);
}

void ZORDeckThemeProgress::MergeCurrentProgress(int32_t cloudProgress) {
  if (_currentProgress < cloudProgress) _currentProgress = _lastViewedProgress = cloudProgress;
}

void ZORDeckThemeProgress::AdoptCloudTarget(int32_t themeID, int32_t requiredProgress, int32_t currentProgress) {
  _targetDeckThemeID = themeID;
  _requiredProgress = requiredProgress;
  _currentProgress = _lastViewedProgress = currentProgress;
}

int32_t ZORDeckThemeProgress::PeekPendingUnlock() const {
  if (HasPendingUnlocks()) return pendingUnlockedThemeIDs.front();
  ZORLogger::LogError("PeekPendingUnlock called with no pending unlocks");
  return NO_THEME;
}

int32_t ZORDeckThemeProgress::DequeuePendingUnlock() {
  if (!HasPendingUnlocks()) return NO_THEME;
  const int32_t first = PeekPendingUnlock();
  pendingUnlockedThemeIDs.pop_front();
  return first;
}

void ZORDeckThemeProgress::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetInt("TargetDeckThemeID", _targetDeckThemeID);
  argWriter.SetInt("CurrentProgress", _currentProgress);
  argWriter.SetInt("LastViewedProgress", _lastViewedProgress);
  argWriter.SetInt("RequiredProgress", _requiredProgress);
  argWriter.SetInt("BankedProgress", _pendingProgress);
  argWriter.SetInt("LastDisplayedTargetDeckThemeID", lastDisplayedTargetDeckThemeID);
  SaveIds(argWriter, UNLOCKED_THEME_IDS_KEY, unlockedThemeIDs);
  SaveIds(argWriter, PENDING_UNLOCKED_THEME_IDS_KEY, pendingUnlockedThemeIDs);
  argWriter.SetInt("NumDeckEarned", numDeckEarned);
  argWriter.SetInt("NumDeckAppliedAtTimeOfEarning", numDeckAppliedAtTimeOfEarning);
}

void ZORDeckThemeProgress::LoadMyData(ZAVIStorageReader& argReader) {
  _targetDeckThemeID = argReader.GetInt("TargetDeckThemeID", NO_THEME);
  _currentProgress = argReader.GetInt("CurrentProgress", 0);
  _lastViewedProgress = argReader.GetInt("LastViewedProgress", 0);
  _requiredProgress = argReader.GetInt("RequiredProgress", 0);
  _pendingProgress = argReader.GetInt("BankedProgress", 0);
  lastDisplayedTargetDeckThemeID = argReader.GetInt("LastDisplayedTargetDeckThemeID", NO_THEME);
  LoadIds(argReader, UNLOCKED_THEME_IDS_KEY, unlockedThemeIDs);
  LoadIds(argReader, PENDING_UNLOCKED_THEME_IDS_KEY, pendingUnlockedThemeIDs);
  numDeckEarned = argReader.GetInt("NumDeckEarned", 0);
  numDeckAppliedAtTimeOfEarning = argReader.GetInt("NumDeckAppliedAtTimeOfEarning", 0);
}

}  // namespace ZOR
