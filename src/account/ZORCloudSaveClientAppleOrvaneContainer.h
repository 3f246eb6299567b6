#pragma once

#include "account/ZORCloudDeviceHistory.h"
#include "account/ZORCloudSaveClientAppleCloudKit.h"

namespace ZOR {

// Stores the saved game in Apple's cloud, for Orvane, the maker's edition of the game without ads.
// This game doesn't use the class.
class ZORCloudSaveClientAppleOrvaneContainer final : public ZORCloudSaveClientAppleCloudKit {
 public:
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  std::string GetLastConfirmedRemoteOnCloudFilename() const override { return "cachedCloudData"; }
  std::string GetSubmittedDataSentToCloudFilename() const override { return "AppleCloud_SubmittedCloudData"; }
  std::string GetSubmissionId() const override;
  std::string GetCloudLastDataMergedHashKey() const override { return "lastCloudDataMergedHash"; }
  bool usesCompressedData() const override { return false; }

  bool HasSubmittedData() const override;
  void PrepareSubmittedData() override;
  MergeDecision DetermineWhetherNeedsToMergeData(ZAVIStorageReader& copy, const std::string& hash) override;

 private:
  ZORCloudDeviceHistory deviceHistory{"AppleCloud_"};
};

}  // namespace ZOR
