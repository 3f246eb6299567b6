#include "account/ZORCloudSaveClientAppleOrvaneContainer.h"

#include "engine/core/Encoding.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

using Client = ZORCloudSaveClientAppleOrvaneContainer;

ENGINE_COMPONENT(ZORCloudSaveClientAppleOrvaneContainer)

std::string Client::GetSubmissionId() const {
  return deviceHistory.GetLastTransactionSentOnThisDevice().value_or("none");
}

bool Client::HasSubmittedData() const {
  return ZORCloudSaveClientBase::HasSubmittedData() && deviceHistory.GetLastTransactionSentOnThisDevice();
}

void Client::PrepareSubmittedData() {
  deviceHistory.SetLastTransactionForThisDevice(engine::NewGuid());
}

Client::MergeDecision Client::DetermineWhetherNeedsToMergeData(ZAVIStorageReader& copy, const std::string& hash) {
  const bool isNew = hash != lastCloudDataMergedHash;
  if (!HasSubmittedData()) {
    return isNew ? MergeDecision{.previousCopy = lastConfirmedRemoteOnCloud, .isNewToDevice = true} : MergeDecision();
  }
  const auto arrived = deviceHistory.RetrieveLastTransactionFromCloudForThisDevice(copy);
  if (arrived != deviceHistory.GetLastTransactionSentOnThisDevice()) {
    return {.previousCopy = lastConfirmedRemoteOnCloud, .isNewToDevice = isNew};
  }
  return {.previousCopy = submittedDataSentToCloud,
          .isNewToDevice = hash != ZORUtil::CalcMD5(submittedDataSentToCloud),
          .hasDelayedSuccessfulSave = true};
}

void Client::SaveMyData(ZAVIStorageWriter& writer) {
  deviceHistory.SaveMyData(writer);
  ZORCloudSaveClientBase::SaveMyData(writer);
}

void Client::LoadMyData(ZAVIStorageReader& reader) {
  deviceHistory.LoadMyData(reader);
  ZORCloudSaveClientBase::LoadMyData(reader);
}

}  // namespace ZOR
