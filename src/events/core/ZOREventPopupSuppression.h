#pragma once

#include <cstdint>
#include <string>

#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Whether players want to see prompts of one kind of event. No more prompts come after the player has ignored three
// events in a row or ticked "don't show again", until the player plays such an event again.
class ZOREventPopupSuppression final : public virtual ZAVISaveable {
 public:
  static constexpr int32_t timesToIgnoreForEventSuppression = 3;

  void SetKeyPrefix(std::string prefix) { keyPrefix = std::move(prefix); }

  bool IsEventSuppressed() const {
    return eventIgnoredCounter >= timesToIgnoreForEventSuppression || doNotShowEventPromptsChecked;
  }
  bool DoNotShowEventPromptsChecked() const { return doNotShowEventPromptsChecked; }
  void IncrementEventIgnoredCounter() { eventIgnoredCounter++; }
  void ResetEventIgnoredCounter() { eventIgnoredCounter = 0; }
  void SetDoNotShowEventPromptsChecked(bool isChecked) { doNotShowEventPromptsChecked = isChecked; }
  void Reset() {
    eventIgnoredCounter = 0;
    doNotShowEventPromptsChecked = false;
  }

  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData);
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::string keyPrefix;
  int32_t eventIgnoredCounter = 0;
  bool doNotShowEventPromptsChecked = false;
};

}  // namespace ZOR
