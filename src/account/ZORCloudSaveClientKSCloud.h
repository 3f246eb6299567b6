#pragma once

#include <memory>
#include <string>
#include <vector>

#include "account/ZORCloudSaveClientBase.h"
#include "account/ZORCloudServerHostedDeviceHistory.h"

namespace engine {
class Json;
}

namespace ZOR {

class ZAVRESTRequest;
class ZAVRESTResponse;

// Saves to the maker's own server, which counts the versions of a player's copy and takes only a next one that is based
// on the latest. It also invites players to sign in, twice at most.
class ZORCloudSaveClientKSCloud final : public ZORCloudSaveClientBase {
 public:
  static constexpr int32_t GAMES_WON_FOR_AFTER_GAME_POPUP = 10;

  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static engine::Ref<ZORCloudSaveClientKSCloud> instance();

  // Only players who have never signed in are invited.
  static bool MayInvitePlayer();
  bool AttemptToShowCloudSaveNewFeaturePopup();
  bool AttemptToShowCloudSaveAfterGamePopup();
  // Covers the screen for some seconds while the game of a new account arrives, once and no more. Then calls back.
  void DisplayLoadingPopupWithAction(engine::Callback<> onWillTakeUserToNewExperienceAction);

  void DoFirstUpdate() override;
  void DeleteAllCachedAndSubmittedDataOnDisk() override;
  bool usesFrameDelayOnAppResume() const override { return true; }
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  std::string GetLastConfirmedRemoteOnCloudFilename() const override { return "lastCloudSavedData"; }
  std::string GetSubmittedDataSentToCloudFilename() const override { return "KSCloud_SubmittedData"; }
  std::string GetSubmissionId() const override { return std::to_string(deviceHistory.GetSubmittedChunkVersion()); }
  std::string GetCloudLastDataMergedHashKey() const override { return "KSCloudSaveLastSavedDataHash"; }

  void ReadDataFromCloudServer(OnRead onRead) override;
  void WriteDataToCloudServer(const std::string& data, OnWritten onWritten) override;
  MergeDecision DetermineWhetherNeedsToMergeData(ZAVIStorageReader&, const std::string& hash) override;
  std::string GetReasonToWait() const override;
  bool CanWrite() const override;
  bool ShouldSaveCloudDataWithRules() const override;
  void PrepareSubmittedData() override;
  void SetLastConfirmedCloudData(const std::string& data, const std::string& hash) override;
  bool HasSubmittedData() const override;
  void ForgetSubmittedData() override;

 private:
  // A game that another device saved, or why there is none.
  CloudCopy ReadAnswer(const ZAVRESTResponse& response);
  std::string ReadWriteAnswer(const ZAVRESTResponse& response);
  // Also ends the session when the server says so.
  static bool IsRefused(const ZAVRESTResponse& response, const engine::Json& answer);
  void ForgetMigratedHashes();

  std::shared_ptr<ZAVRESTRequest> request;  // the last one
  int32_t latestChunkVersion = 0;           // of the copy that this device and the cloud have in common
  int32_t parsedChunkVersion = 0;           // of the answer that is being handled
  ZORCloudServerHostedDeviceHistory deviceHistory{"KSCloud_"};
  // Hashes of the copies that an older version of the game has sent from this device.
  std::vector<std::string> migratedLastSentDataHashes;

  bool shouldShowNewFeaturePopup = true;
  bool shouldShowAfterGamePopup = true;
  int32_t numGamesWonForAfterGamePopup = -1;
  bool hasEverDisplayedNewUserLoadingScreen = false;
};

}  // namespace ZOR
