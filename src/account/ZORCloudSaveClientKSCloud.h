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

// Saves the game on the maker's server. The server numbers the versions of a player's game, and accepts only a game
// that is based on the latest version. This class also invites players to sign in, twice at most.
class ZORCloudSaveClientKSCloud final : public ZORCloudSaveClientBase {
 public:
  static constexpr int32_t GAMES_WON_FOR_AFTER_GAME_POPUP = 10;

  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static engine::Ref<ZORCloudSaveClientKSCloud> instance();

  // False for players who have signed in before.
  static bool MayInvitePlayer();
  bool AttemptToShowCloudSaveNewFeaturePopup();
  bool AttemptToShowCloudSaveAfterGamePopup();
  // Covers the screen for some seconds while a new account's game is loaded, then calls back. Only the first call does
  // anything.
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
  // Returns the game in the server's answer, or the reason why there is none.
  CloudCopy ReadAnswer(const ZAVRESTResponse& response);
  std::string ReadWriteAnswer(const ZAVRESTResponse& response);
  // Whether the server has refused a request. Ends the session if the server says that it is invalid.
  static bool IsRefused(const ZAVRESTResponse& response, const engine::Json& answer);
  void ForgetMigratedHashes();

  std::shared_ptr<ZAVRESTRequest> request;  // the latest request
  int32_t latestChunkVersion = 0;           // the last version that this device and the server both had
  int32_t parsedChunkVersion = 0;           // the version in the server's latest answer
  ZORCloudServerHostedDeviceHistory deviceHistory{"KSCloud_"};
  // Digests of the saved games that an older version of the app has sent to the cloud from this device.
  std::vector<std::string> migratedLastSentDataHashes;

  bool shouldShowNewFeaturePopup = true;
  bool shouldShowAfterGamePopup = true;
  int32_t numGamesWonForAfterGamePopup = -1;
  bool hasEverDisplayedNewUserLoadingScreen = false;
};

}  // namespace ZOR
