#pragma once

#include <cstdint>

#include "events/core/ZOREventInstance.h"

namespace ZOR {

// An event for which wins bring a supply, such as jigsaw pieces or watering cans. The supply waits at the events'
// button until the player uses it.
class ZORSupplyEventInstance : public ZOREventInstance {
 public:
  using ZOREventInstance::ZOREventInstance;

  bool engagedWithEventStartedPrompt = false;

  virtual int32_t GetUnusedSupply() const = 0;
  // A negative offset leaves out the pieces or cans that are still flying to the button.
  void SetBadgeNumberOffset(int32_t offset) { badgeNumberOffset = offset; }

  int32_t GetEventHubBadgeNumber() const override { return IsEventCompleted() ? 0 : GetPlayfieldButtonBadgeNumber(); }
  int32_t GetPlayfieldButtonBadgeNumber() const override { return GetUnusedSupply() + badgeNumberOffset; }
  bool ShouldShowPlayfieldButtonDuringFTUE() const override { return ShouldShowPlayfieldButtonDuringSuppression(); }
  void ResetEventProgress() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  int32_t badgeNumberOffset = 0;
};

}  // namespace ZOR
