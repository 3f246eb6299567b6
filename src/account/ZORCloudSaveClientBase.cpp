#include "account/ZORCloudSaveClientBase.h"

#include <filesystem>
#include <system_error>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/core/EnumNames.h"
#include "engine/storage/Files.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;

constexpr const char* CHANGED_COPY_SUFFIX = "_Changed";
constexpr int32_t ATTEMPTS_BEFORE_LEAVING = 40;
constexpr float SECONDS_PER_ATTEMPT = 0.25f;

}  // namespace

double ZORCloudSaveClientBase::HoursSince(engine::DateTime moment) {
  const double hours = (ZORDateTime::Now() - moment).totalHours();
  return hours < 0.0 ? NEVER : hours;
}

// --- Reading ---

void ZORCloudSaveClientBase::LoadLatestCloud(OnLoaded onLoaded) {
  LoadLastSaveFileFromCloud(std::move(onLoaded));
}

void ZORCloudSaveClientBase::LoadLastSaveFileFromCloud(OnLoaded onComplete) {
  if (const std::string reason = GetReasonToWait(); !reason.empty()) {
    return onComplete(false, CloudLoadResult::DataNotFoundOrInvalid, reason);
  }
  if (isThereAnIncompleteCloudCallback) {
    return onComplete(false, CloudLoadResult::UnknownError,
                      "Unable to read file from cloud due to being busy with an active request");
  }
  isThereAnIncompleteCloudCallback = true;
  startRequestTime = ZORDateTime::Now();
  ReadDataFromCloudServer({this, [this, onComplete](const CloudCopy& copy) {
                             isThereAnIncompleteCloudCallback = false;
                             const bool isLoaded = HandleCloudCopy(copy);
                             if (isLoaded) {
                               lastTimeDataReadSuccessfully = ZORDateTime::Now();
                               anyCloudReadWasSuccessfulThisSession = true;
                             }
                             onComplete(
                                 isLoaded, copy.result,
                                 copy.errorInfo.empty() ? std::string(engine::NameOf(copy.result)) : copy.errorInfo);
                           }});
}

bool ZORCloudSaveClientBase::HandleCloudCopy(const CloudCopy& copy) {
  // The player may have begun to switch accounts while the cloud was read.
  if (!GetReasonToWait().empty()) return false;
  switch (copy.result) {
    case CloudLoadResult::DataLoadedAndIsStale:
      return true;
    case CloudLoadResult::ContainerDoesNotExist:
      if (!lastCloudDataMergedHash.empty()) DeleteAllCachedAndSubmittedDataOnDisk();
      return true;
    case CloudLoadResult::DataLoadedSuccessfully:
      return HandleNewCloudData(copy.data);
    default:
      return false;
  }
}

bool ZORCloudSaveClientBase::Unpack(const std::string& data, ZORPlayerPrefs& game) const {
  try {
    const bool isGame = usesCompressedData() ? game.DecompressAndDeserialize(data) : game.DecryptAndDeserialize(data);
    return isGame && game.brokenEntries() == 0;
  } catch (const std::exception&) {
    return false;
  }
}

std::string ZORCloudSaveClientBase::BuildCopy() const {
  const auto storage = ZORStorageManager::instance();
  return usesCompressedData() ? storage->GetSerializedAndCompressedPlayerPrefs() : storage->GetBlobFromStorageWriter();
}

bool ZORCloudSaveClientBase::HandleNewCloudData(const std::string& data) {
  const std::string hash = ZORUtil::CalcMD5(data);
  ZORPlayerPrefs news(ZORUtil::GetPersistentDataPath());
  if (!Unpack(data, news) || !WriteFile(CopyPath(hash), data)) return false;
  const MergeDecision decision = DetermineWhetherNeedsToMergeData(news, hash);
  if (decision.previousCopy && !Merge(news, *decision.previousCopy)) return false;
  const engine::DateTime now = ZORDateTime::Now();
  if (decision.isNewToDevice) lastTimeDataLoadedThatIsNewToDevice = now;
  if (decision.hasDelayedSuccessfulSave) lastTimeDataSavedToCloudFromThisDevice = now;
  SetLastConfirmedCloudData(data, hash);
  ForgetSubmittedData();
  SaveAllFilesAndDataToDisk();
  return true;
}

bool ZORCloudSaveClientBase::Merge(ZORPlayerPrefs& news, const std::string& previousCopy) {
  ZORPlayerPrefs previous(ZORUtil::GetPersistentDataPath());
  const bool hadNothingInCommon = previousCopy.empty() && lastCloudDataMergedHash.empty();
  if (!hadNothingInCommon && !Unpack(previousCopy, previous)) {
    // Without an earlier copy that the device and the cloud had in common, all wins would count twice. So the device's
    // current game takes the place of that copy: then nothing counts as new on this device, and the cloud's numbers
    // win.
    ZORLogger::LogError("The last copy that this device and the cloud had in common is lost.");
    if (!SaveGame() || !Unpack(BuildCopy(), previous)) return false;
  }
  _isPerformingMerge = true;
  ZORGameManagerBase::instance()->MergeNewDataFromCloud(news, &previous);
  _isPerformingMerge = false;
  ZORAnalyticsManager::LogEventWithTypedParameters(
      AnalyticsServices::TreasureData, Keys::CLOUD_SAVE_DATA_MERGE_SUCCEEDED_EVENT,
      {{Keys::CLOUD_SAVE_MERGE_DURATION_PARAM_KEY,
        static_cast<float>((ZORDateTime::Now() - startRequestTime).totalMilliseconds())}});
  return true;
}

void ZORCloudSaveClientBase::SetLastConfirmedCloudData(const std::string& data, const std::string& hash) {
  lastConfirmedRemoteOnCloud = data;
  lastCloudDataMergedHash = hash;
  changedCopyHash.clear();
}

// --- Writing ---

void ZORCloudSaveClientBase::LoadLatestAndSaveToCloud(CloudSaveType rules) {
  if (rules == CloudSaveType::DontSave) return;
  if (rules == CloudSaveType::SaveWithoutLoading) {
    SaveCurrentDataToCloud(rules);
    return;
  }
  LoadLastSaveFileFromCloud({this, [this, rules](bool isLoaded, CloudLoadResult, const std::string&) {
                               if (isLoaded) SaveCurrentDataToCloud(rules);
                             }});
}

std::string ZORCloudSaveClientBase::SaveCurrentDataToCloud(CloudSaveType rules) {
  if (const std::string reason = GetReasonToWait(); !reason.empty()) return reason;
  if (IsSaveCloudDataRestricted(rules)) return "restricted by game implementation";
  if (rules == CloudSaveType::SaveWithRules && !ShouldSaveCloudDataWithRules()) return "rules wouldn't allow it";
  if (isThereAnIncompleteCloudCallback) return "locked by active request";
  if (requiresSuccessfulReadDuringSessionBeforeWriting() && !anyCloudReadWasSuccessfulThisSession) {
    return "no read has been successful";
  }
  if (!CanWrite()) return "not logged in";
  if (HasSubmittedData()) {
    // The last write was never answered, so it may be lost or still running. The same copy is sent again, so that it
    // doesn't matter which of the two writes arrives.
    SendSubmittedData({this, [this, rules](bool isWritten, const std::string& errorInfo) {
                         HandleDidAttemptToWrite(isWritten, errorInfo);
                         // sends what the player has done since
                         if (!HasSubmittedData()) SaveCurrentDataToCloud(rules);
                       }});
    return {};
  }

  // The same text is sent, stored on the device and compared later, so it is built only once.
  PrepareSubmittedData();
  const bool isSaved = SaveGame();
  submittedDataSentToCloud = BuildCopy();
  ++numCopiesMade;
  if (!isSaved || !WriteFile(SubmittedPath(), submittedDataSentToCloud)) {
    ForgetSubmittedData();
    return "unable to write to disk";
  }
  SendSubmittedData({this, &ZORCloudSaveClientBase::HandleDidAttemptToWrite});
  return {};
}

bool ZORCloudSaveClientBase::IsSaveCloudDataRestricted(CloudSaveType rules) const {
  const auto ads = ZORAdManager::instance();
  return rules == CloudSaveType::SaveWithoutLoading && restrictCloudSaveDuringAds() && ads->isShowingAd();
}

void ZORCloudSaveClientBase::SendBeforeLeaving(engine::Callback<bool> onEnded) {
  // A copy that is already being sent may not contain the last win. So `onEnded` is called only when the next copy has
  // arrived.
  AwaitSending(std::move(onEnded), numCopiesMade + 1, ATTEMPTS_BEFORE_LEAVING);
}

void ZORCloudSaveClientBase::AwaitSending(engine::Callback<bool> onEnded, int32_t copy, int32_t attempts) {
  const bool isSent = numCopiesArrived >= copy;
  if (isSent || attempts == 0) return onEnded(isSent);
  if (!isThereAnIncompleteCloudCallback) LoadLatestAndSaveToCloud(CloudSaveType::SaveWithoutRules);
  ZORTimerManager::instance()->StartCountdownTimer(
      SECONDS_PER_ATTEMPT, {this, [this, onEnded, copy, attempts] { AwaitSending(onEnded, copy, attempts - 1); }});
}

void ZORCloudSaveClientBase::SendSubmittedData(OnWritten onWritten) {
  isThereAnIncompleteCloudCallback = true;
  WriteDataToCloudServer(submittedDataSentToCloud,
                         {this, [this, onWritten](bool isWritten, const std::string& errorInfo) {
                            onWritten(isWritten, errorInfo);
                            // Nothing could be read while the write was running. If the player has come back to the
                            // game meanwhile, the cloud must be read now.
                            const bool mayRead =
                                !anyCloudReadWasSuccessfulThisSession && !isThereAnIncompleteCloudCallback;
                            if (mayRead) LoadLatestCloud();
                          }});
}

// After a failure, the copy of the saved game is kept and sent again later. HandleNewCloudData drops the copy when the
// cloud has a newer one.
void ZORCloudSaveClientBase::HandleDidAttemptToWrite(bool isWritten, const std::string& errorInfo) {
  isThereAnIncompleteCloudCallback = false;
  const std::string hash = ZORUtil::CalcMD5(submittedDataSentToCloud);
  if (isWritten && HasSubmittedData() && WriteFile(CopyPath(hash), submittedDataSentToCloud)) {
    numCopiesArrived = numCopiesMade;
    lastTimeDataSavedToCloudFromThisDevice = ZORDateTime::Now();
    SetLastConfirmedCloudData(submittedDataSentToCloud, hash);
    ForgetSubmittedData();
    SaveAllFilesAndDataToDisk();
    return;
  }
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::TreasureData, Keys::CLOUD_SAVE_DATA_SYNC_FAILED_EVENT,
      {{Keys::CLOUD_SAVE_FAILURE_REASON_PARAM_KEY, HasSubmittedData() ? errorInfo : "Lost Submitted Data"}});
}

// --- Files on the disk ---

std::string ZORCloudSaveClientBase::CopyPath(const std::string& hash) const {
  return ZORUtil::GetPersistentDataPath() + "/" + GetLastConfirmedRemoteOnCloudFilename() + "." + hash;
}
std::string ZORCloudSaveClientBase::SubmittedPath() const {
  return ZORUtil::GetPersistentDataPath() + "/" + GetSubmittedDataSentToCloudFilename() + "." + GetSubmissionId();
}

void ZORCloudSaveClientBase::RemoveFilesBut(const std::string& path, const std::string& name) {
  namespace fs = std::filesystem;
  std::error_code ignored;
  for (const fs::directory_entry& file : fs::directory_iterator(ZORUtil::GetPersistentDataPath(), ignored)) {
    if (file.path().filename().string().starts_with(name + ".") && file.path() != path)
      fs::remove(file.path(), ignored);
  }
}

bool ZORCloudSaveClientBase::WriteFile(const std::string& path, const std::string& data) const {
  try {
    engine::ReplaceFile(path, data);
    return true;
  } catch (const std::system_error& error) {
    ZORLogger::LogErrorFormat("Failed to save data file {0}: {1}", path, error.what());
    return false;
  }
}

bool ZORCloudSaveClientBase::SaveGame() const {
  ZORGameManagerBase::instance()->SavePreferences({.force = true});
  const auto storage = ZORStorageManager::instance();
  return storage->IsSaved() &&
         storage->GetStorageReader(ZORUtil::GetPersistentDataPath()).GetString(GetCloudLastDataMergedHashKey(), "") ==
             lastCloudDataMergedHash;
}

void ZORCloudSaveClientBase::SaveAllFilesAndDataToDisk() {
  if (SaveGame()) RemoveFilesOfOthers();
}

void ZORCloudSaveClientBase::RemoveFilesOfOthers() const {
  RemoveFilesBut(CopyPath(CopyHash()), GetLastConfirmedRemoteOnCloudFilename());
  RemoveFilesBut(HasSubmittedData() ? SubmittedPath() : "", GetSubmittedDataSentToCloudFilename());
}

void ZORCloudSaveClientBase::LoadFilesFromDisk() {
  lastConfirmedRemoteOnCloud.clear();
  submittedDataSentToCloud.clear();
  engine::ReadFile(CopyPath(CopyHash()), lastConfirmedRemoteOnCloud);
  if (ZORUtil::CalcMD5(lastConfirmedRemoteOnCloud) != CopyHash()) lastConfirmedRemoteOnCloud.clear();
  engine::ReadFile(SubmittedPath(), submittedDataSentToCloud);
  if (!HasSubmittedData()) ForgetSubmittedData();
  RemoveFilesOfOthers();
}

void ZORCloudSaveClientBase::DeleteAllCachedAndSubmittedDataOnDisk() {
  isThereAnIncompleteCloudCallback = false;
  SetLastConfirmedCloudData("", "");
  ForgetSubmittedData();
  lastTimeDataReadSuccessfully = lastTimeDataLoadedThatIsNewToDevice = lastTimeDataSavedToCloudFromThisDevice = {};
  SaveAllFilesAndDataToDisk();
}

void ZORCloudSaveClientBase::ApplyGivenResetOnCachedFiles(const engine::Callback<ZORPlayerPrefs&>& onReset) {
  ZORPlayerPrefs copy(ZORUtil::GetPersistentDataPath());
  if (lastConfirmedRemoteOnCloud.empty() || !Unpack(lastConfirmedRemoteOnCloud, copy)) return;
  onReset(copy);
  const std::string changed = usesCompressedData() ? copy.SerializeAndCompress() : copy.SerializeAndEncrypt();
  const std::string hash = ZORUtil::CalcMD5(changed);
  if (!WriteFile(CopyPath(hash), changed)) return;
  lastConfirmedRemoteOnCloud = changed;
  changedCopyHash = hash;
  SaveAllFilesAndDataToDisk();
}

void ZORCloudSaveClientBase::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(GetCloudLastDataMergedHashKey(), lastCloudDataMergedHash);
  if (!changedCopyHash.empty())
    writer.SetString(GetCloudLastDataMergedHashKey() + CHANGED_COPY_SUFFIX, changedCopyHash);
}

void ZORCloudSaveClientBase::LoadMyData(ZAVIStorageReader& reader) {
  lastCloudDataMergedHash = reader.GetString(GetCloudLastDataMergedHashKey(), lastCloudDataMergedHash);
  changedCopyHash = reader.GetString(GetCloudLastDataMergedHashKey() + CHANGED_COPY_SUFFIX, "");
}

}  // namespace ZOR
