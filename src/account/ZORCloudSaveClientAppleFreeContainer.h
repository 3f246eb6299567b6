#pragma once

#include "account/ZORCloudSaveClientAppleCloudKit.h"

namespace ZOR {

// Lets players take their game from the free edition to the Orvane edition. This client writes only the values that the
// Orvane edition can use, and never reads.
// This game doesn't use the class.
class ZORCloudSaveClientAppleFreeContainer final : public ZORCloudSaveClientAppleCloudKit {
 public:
  void LoadLatestAndSaveToCloud(CloudSaveType rules) override;
  void ApplyGivenResetOnCachedFiles(const engine::Callback<ZORPlayerPrefs&>&) override {}
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  std::string GetLastConfirmedRemoteOnCloudFilename() const override { return "cachedFreeCloudData"; }
  std::string GetSubmittedDataSentToCloudFilename() const override { return "minimizedCloudData"; }
  std::string GetSubmissionId() const override { return "txt"; }
  std::string GetCloudLastDataMergedHashKey() const override { return "lastFreeCloudDataMergedHash"; }
  bool requiresSuccessfulReadDuringSessionBeforeWriting() const override { return false; }

  std::string BuildCopy() const override;
  MergeDecision DetermineWhetherNeedsToMergeData(ZAVIStorageReader& copy, const std::string& hash) override;

 private:
  bool needsToConfirmMergeDataFromFreeToOrvane = true;
};

}  // namespace ZOR
