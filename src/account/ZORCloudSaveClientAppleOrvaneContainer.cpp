#include "account/ZORCloudSaveClientAppleOrvaneContainer.h"

#include "engine/core/Encoding.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCloudSaveClientAppleOrvaneContainer)

std::string ZORCloudSaveClientAppleOrvaneContainer::GetSubmissionId() const {
  return deviceHistory.GetLastTransactionSentOnThisDevice().value_or("none");
}

bool ZORCloudSaveClientAppleOrvaneContainer::HasSubmittedData() const {
  return ZORCloudSaveClientBase::HasSubmittedData() && deviceHistory.GetLastTransactionSentOnThisDevice();
}

void ZORCloudSaveClientAppleOrvaneContainer::PrepareSubmittedData() {
  deviceHistory.SetLastTransactionForThisDevice(engine::NewGuid());
}

ZORCloudSaveClientAppleOrvaneContainer::MergeDecision
ZORCloudSaveClientAppleOrvaneContainer::DetermineWhetherNeedsToMergeData(ZAVIStorageReader& copy,
                                                                         const std::string& hash) {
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

void ZORCloudSaveClientAppleOrvaneContainer::SaveMyData(ZAVIStorageWriter& writer) {
  deviceHistory.SaveMyData(writer);
  ZORCloudSaveClientBase::SaveMyData(writer);
}

void ZORCloudSaveClientAppleOrvaneContainer::LoadMyData(ZAVIStorageReader& reader) {
  deviceHistory.LoadMyData(reader);
  ZORCloudSaveClientBase::LoadMyData(reader);
}

}  // namespace ZOR
