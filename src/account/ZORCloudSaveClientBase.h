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

// Keeps one copy of the saved game in a cloud, for all devices of a player. A merge compares three: the game on this
// device, the copy that was read, and the last copy that both had in common. Without that last one, wins would count
// twice. So it is on the disk before the saved game names it by its digest, and stays there until another one is named.
//
// A derived class knows how a copy is read and written.
class ZORCloudSaveClientBase : public engine::Component, public virtual ZAVISaveable {
 public:
  // True if this device has all that is in the cloud now; how the read ended; what went wrong.
  using OnLoaded = engine::Callback<bool, CloudLoadResult, std::string>;

  // True on a system that can't reach this cloud.
  virtual bool CheckIfShouldBeDestroyed() const { return false; }

  virtual void DoFirstUpdate() {}
  void LoadLatestCloud(OnLoaded onLoaded = nullptr);
  virtual void LoadLatestAndSaveToCloud(CloudSaveType rules);
  // For a game that is about to leave this device. Answers whether the cloud has all of it, after some seconds at most.
  void SendBeforeLeaving(engine::Callback<bool> onEnded);

  // Call it after the saved game was loaded.
  void LoadFilesFromDisk();
  // Deletes all copies of this player's game, so that the next player's isn't merged with them. Derived classes also
  // cancel a request that is under way.
  virtual void DeleteAllCachedAndSubmittedDataOnDisk();
  // Changes the last copy that this device and the cloud had in common. What the callback takes out of it counts as new
  // at the next merge.
  virtual void ApplyGivenResetOnCachedFiles(const engine::Callback<ZORPlayerPrefs&>& onReset);

  // From now on nothing is written before something was read.
  void ClearAnyThisSessionCloudLoadWasSuccessful() { anyCloudReadWasSuccessfulThisSession = false; }
  virtual bool usesFrameDelayOnAppResume() const { return false; }
  bool isPerformingMerge() const { return _isPerformingMerge; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  struct CloudCopy {
    CloudLoadResult result = CloudLoadResult::UnknownError;
    std::string data;  // the packed game
    std::string errorInfo;
  };
  using OnRead = engine::Callback<const CloudCopy&>;
  using OnWritten = engine::Callback<bool, std::string>;  // success, else what went wrong

  struct MergeDecision {
    std::optional<std::string> previousCopy;  // to merge against; without one nothing is merged
    bool isNewToDevice = false;
    bool hasDelayedSuccessfulSave = false;  // the last write got no answer, but has arrived
  };

  virtual std::string GetLastConfirmedRemoteOnCloudFilename() const = 0;  // without the digest at its end
  virtual std::string GetSubmittedDataSentToCloudFilename() const = 0;    // without the id at its end
  virtual std::string GetSubmissionId() const = 0;  // the saved game names it; each write has another
  virtual std::string GetCloudLastDataMergedHashKey() const = 0;

  virtual void ReadDataFromCloudServer(OnRead onRead) = 0;
  virtual void WriteDataToCloudServer(const std::string& data, OnWritten onWritten) = 0;
  virtual MergeDecision DetermineWhetherNeedsToMergeData(ZAVIStorageReader& copy, const std::string& hash) = 0;
  // Why nothing may be read or written now; empty when it may.
  virtual std::string GetReasonToWait() const { return {}; }
  virtual bool requiresSuccessfulReadDuringSessionBeforeWriting() const { return true; }
  virtual bool usesCompressedData() const { return true; }  // or the blob that is on the device
  virtual bool restrictCloudSaveDuringAds() const { return false; }
  virtual bool CanWrite() const { return true; }
  virtual bool ShouldSaveCloudDataWithRules() const { return true; }
  // Runs before the game is saved and sent.
  virtual void PrepareSubmittedData() {}
  // The copy to send: the game as it was just saved.
  virtual std::string BuildCopy() const;
  // Answers why nothing is written. Empty when the write is on its way.
  std::string SaveCurrentDataToCloud(CloudSaveType rules);
  virtual void SetLastConfirmedCloudData(const std::string& data, const std::string& hash);
  virtual bool HasSubmittedData() const { return !submittedDataSentToCloud.empty(); }
  virtual void ForgetSubmittedData() { submittedDataSentToCloud.clear(); }

  static constexpr double NEVER = 1e9;
  // A moment in the future counts as long past: the clock was ahead when it was noted.
  static double HoursSince(engine::DateTime moment);

  std::string lastConfirmedRemoteOnCloud;
  std::string submittedDataSentToCloud;  // until it is known whether it arrived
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
  // False when it is damaged, or no game.
  bool Unpack(const std::string& data, ZORPlayerPrefs& game) const;
  void SendSubmittedData(OnWritten onWritten);
  void HandleDidAttemptToWrite(bool isWritten, const std::string& errorInfo);

  std::string CopyPath(const std::string& hash) const;
  // The digest of the last common copy as it is on the disk.
  const std::string& CopyHash() const { return changedCopyHash.empty() ? lastCloudDataMergedHash : changedCopyHash; }
  std::string SubmittedPath() const;
  bool WriteFile(const std::string& path, const std::string& data) const;
  static void RemoveFilesBut(const std::string& path, const std::string& name);
  void RemoveFilesOfOthers() const;
  // Answers whether the disk has the present game now, with the digest of the last common copy in it.
  bool SaveGame() const;
  // Removes older copies only after the game was saved.
  void SaveAllFilesAndDataToDisk();

  std::string changedCopyHash;                    // set when the last common copy was changed here
  bool isThereAnIncompleteCloudCallback = false;  // reads and writes take turns
  bool anyCloudReadWasSuccessfulThisSession = false;
  bool _isPerformingMerge = false;
  int32_t numCopiesMade = 0;  // since the start
  int32_t numCopiesArrived = 0;
  engine::DateTime startRequestTime;
};

}  // namespace ZOR
