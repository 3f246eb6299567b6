#pragma once

#include <optional>
#include <string>

#include "account/CloudLoadResult.h"
#include "account/CloudSaveType.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORPlayerPrefs;

// Saves the game in a cloud, so that a player can use several devices. A merge compares three copies: the game on this
// device, the game in the cloud, and the common copy, which is the last one that both had. Without the common copy all
// wins would count twice, so the device always stores it.
//
// Derived classes read from a cloud and write to it.
class ZORCloudSaveClientBase : public engine::Component, public virtual ZAVISaveable {
 public:
  // Receives whether the device now has everything that is in the cloud, the result of reading, and an error text.
  using OnLoaded = engine::Callback<bool, CloudLoadResult, std::string>;

  // True when this device can't reach the cloud.
  virtual bool CheckIfShouldBeDestroyed() const { return false; }

  virtual void DoFirstUpdate() {}
  void LoadLatestCloud(OnLoaded onLoaded = nullptr);
  virtual void LoadLatestAndSaveToCloud(CloudSaveType rules);
  // Sends the game to the cloud before another player's game replaces it on this device. Calls back after a few seconds
  // at most, with whether the cloud has the whole game.
  void SendBeforeLeaving(engine::Callback<bool> onEnded);

  // Call this after the saved game was loaded.
  void LoadFilesFromDisk();
  // Deletes all cloud copies of this player on the device, so that the next player's game isn't merged with them.
  // Derived classes also cancel a running request.
  virtual void DeleteAllCachedAndSubmittedDataOnDisk();
  // Changes the last copy that this device and the cloud had in common. Values that the callback removes from the copy
  // count as new at the next merge.
  virtual void ApplyGivenResetOnCachedFiles(const engine::Callback<ZORPlayerPrefs&>& onReset);

  // From this call on, the cloud must be read before anything is written.
  void ClearAnyThisSessionCloudLoadWasSuccessful() { anyCloudReadWasSuccessfulThisSession = false; }
  virtual bool usesFrameDelayOnAppResume() const { return false; }
  bool isPerformingMerge() const { return _isPerformingMerge; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  struct CloudCopy {
    CloudLoadResult result = CloudLoadResult::UnknownError;
    std::string data;  // the saved game as a compressed or enciphered text
    std::string errorInfo;
  };
  using OnRead = engine::Callback<const CloudCopy&>;
  // receives whether the cloud has stored the game, and an error text
  using OnWritten = engine::Callback<bool, std::string>;

  struct MergeDecision {
    // the last copy that device and cloud had in common; nothing is merged without it
    std::optional<std::string> previousCopy;
    bool isNewToDevice = false;
    bool hasDelayedSuccessfulSave = false;  // the last write has arrived although it was never answered
  };

  // the first part of a file's name; a digest follows
  virtual std::string GetLastConfirmedRemoteOnCloudFilename() const = 0;
  // the first part of a file's name; the submission's id follows
  virtual std::string GetSubmittedDataSentToCloudFilename() const = 0;
  virtual std::string GetSubmissionId() const = 0;  // new for each write, and part of the saved game
  virtual std::string GetCloudLastDataMergedHashKey() const = 0;

  virtual void ReadDataFromCloudServer(OnRead onRead) = 0;
  virtual void WriteDataToCloudServer(const std::string& data, OnWritten onWritten) = 0;
  virtual MergeDecision DetermineWhetherNeedsToMergeData(ZAVIStorageReader& copy, const std::string& hash) = 0;
  // Why nothing can be read or written at the moment; empty when it can.
  virtual std::string GetReasonToWait() const { return {}; }
  virtual bool requiresSuccessfulReadDuringSessionBeforeWriting() const { return true; }
  // If false, the cloud gets the same enciphered text as the device. That is so only for Apple's cloud.
  virtual bool usesCompressedData() const { return true; }           // always in this game
  virtual bool restrictCloudSaveDuringAds() const { return false; }  // never in this game
  virtual bool CanWrite() const { return true; }
  virtual bool ShouldSaveCloudDataWithRules() const { return true; }
  // Runs before the game is saved and sent.
  virtual void PrepareSubmittedData() {}
  // The text to send, built from the game that was just saved.
  virtual std::string BuildCopy() const;
  // Returns the reason when nothing is written, and an empty text when a write has begun.
  std::string SaveCurrentDataToCloud(CloudSaveType rules);
  virtual void SetLastConfirmedCloudData(const std::string& data, const std::string& hash);
  virtual bool HasSubmittedData() const { return !submittedDataSentToCloud.empty(); }
  virtual void ForgetSubmittedData() { submittedDataSentToCloud.clear(); }

  static constexpr double NEVER = 1e9;
  // A moment in the future was saved while the device's clock was ahead, and counts as long past.
  static double HoursSince(engine::DateTime moment);

  std::string lastConfirmedRemoteOnCloud;
  std::string submittedDataSentToCloud;  // kept until the cloud is known to have it
  std::string lastCloudDataMergedHash;
  engine::DateTime lastTimeDataReadSuccessfully;
  engine::DateTime lastTimeDataLoadedThatIsNewToDevice;
  engine::DateTime lastTimeDataSavedToCloudFromThisDevice;

 private:
  void LoadLastSaveFileFromCloud(OnLoaded onComplete);
  void AwaitSending(engine::Callback<bool> onEnded, int32_t copy, int32_t attempts);
  bool HandleCloudCopy(const CloudCopy& copy);
  bool HandleNewCloudData(const std::string& data);
  bool Merge(ZORPlayerPrefs& news, const std::string& previousCopy);
  bool IsSaveCloudDataRestricted(CloudSaveType rules) const;
  // Returns false when the data is damaged or contains no game.
  bool Unpack(const std::string& data, ZORPlayerPrefs& game) const;
  void SendSubmittedData(OnWritten onWritten);
  void HandleDidAttemptToWrite(bool isWritten, const std::string& errorInfo);

  std::string CopyPath(const std::string& hash) const;
  // Digest of the last copy that device and cloud had in common, as stored on this device.
  const std::string& CopyHash() const { return changedCopyHash.empty() ? lastCloudDataMergedHash : changedCopyHash; }
  std::string SubmittedPath() const;
  bool WriteFile(const std::string& path, const std::string& data) const;
  static void RemoveFilesBut(const std::string& path, const std::string& name);
  void RemoveFilesOfOthers() const;
  // Writes the game to the disk, with the digest of the last copy that device and cloud had in common. Returns whether
  // both were written.
  bool SaveGame() const;
  // Saves the game first, and removes older copies only if that succeeds.
  void SaveAllFilesAndDataToDisk();

  // set when ApplyGivenResetOnCachedFiles has changed the last copy that device and cloud had in common
  std::string changedCopyHash;
  bool isThereAnIncompleteCloudCallback = false;  // true while the cloud is being read or written
  bool anyCloudReadWasSuccessfulThisSession = false;
  bool _isPerformingMerge = false;
  int32_t numCopiesMade = 0;  // copies made for the cloud since the game was started
  int32_t numCopiesArrived = 0;
  engine::DateTime startRequestTime;
};

}  // namespace ZOR
