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

// Keeps one copy of the saved game in a cloud, for all devices of a player. What others have done since comes in by a
// merge of three: the game as it is, the copy that was read, and the last copy that this device and the cloud had in
// common. So that last copy decides whether wins count once: the saved game names it by its digest, and the copy is on
// the disk before that and until another one is named, whatever is killed in between.
//
// A derived class knows how a copy is read and written.
class ZORCloudSaveClientBase : public engine::Component, public virtual ZAVISaveable {
 public:
  // Whether there is nothing newer in the cloud now; how it ended; what went wrong.
  using OnLoaded = engine::Callback<bool, CloudLoadResult, std::string>;

  // On a system that can't reach its cloud.
  virtual bool CheckIfShouldBeDestroyed() const { return false; }

  virtual void DoFirstUpdate() {}
  void LoadLatestCloud(OnLoaded onLoaded = nullptr);
  virtual void LoadLatestAndSaveToCloud(CloudSaveType rules);
  // For a game that is about to leave this device. Answers whether the cloud has all of it, after some seconds at most.
  void SendBeforeLeaving(engine::Callback<bool> onEnded);

  // After the saved game was loaded.
  void LoadFilesFromDisk();
  // Of this player, whose game the next one must not be merged with. The saved game forgets them, too. Whoever derives
  // calls off a request that is under way.
  virtual void DeleteAllCachedAndSubmittedDataOnDisk();
  // Lets somebody change the last copy that this device and the cloud had in common, as if it had been so before. What
  // is taken out of it there counts as new at the next merge.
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
    bool hasDelayedSuccessfulSave = false;  // it shows that the write without an answer was accepted
  };

  virtual std::string GetLastConfirmedRemoteOnCloudFilename() const = 0;  // without the digest
  virtual std::string GetSubmittedDataSentToCloudFilename() const = 0;    // without the number
  virtual std::string GetSubmissionId() const = 0;  // that the saved game names; each write has another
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
  // Before the game is saved and sent.
  virtual void PrepareSubmittedData() {}
  // Of the game as it was just saved.
  virtual std::string BuildCopy() const;
  // What refused the write; empty when it is on its way.
  std::string SaveCurrentDataToCloud(CloudSaveType rules);
  virtual void SetLastConfirmedCloudData(const std::string& data, const std::string& hash);
  virtual bool HasSubmittedData() const { return !submittedDataSentToCloud.empty(); }
  virtual void ForgetSubmittedData() { submittedDataSentToCloud.clear(); }

  static constexpr double NEVER = 1e9;
  // One in the future counts as long past: the clock has stood ahead once.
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
  // That of the last copy as it is on the disk.
  const std::string& CopyHash() const { return changedCopyHash.empty() ? lastCloudDataMergedHash : changedCopyHash; }
  std::string SubmittedPath() const;
  bool WriteFile(const std::string& path, const std::string& data) const;
  static void RemoveFilesBut(const std::string& path, const std::string& name);
  void RemoveFilesOfOthers() const;
  // Whether the game on the disk is the present one, with the copy that it names.
  bool SaveGame() const;
  // Only then the other copies can go.
  void SaveAllFilesAndDataToDisk();

  std::string changedCopyHash;                    // since somebody has changed the last copy
  bool isThereAnIncompleteCloudCallback = false;  // reads and writes take turns
  bool anyCloudReadWasSuccessfulThisSession = false;
  bool _isPerformingMerge = false;
  int32_t numCopiesMade = 0;  // since the start
  int32_t numCopiesArrived = 0;
  engine::DateTime startRequestTime;
};

}  // namespace ZOR
