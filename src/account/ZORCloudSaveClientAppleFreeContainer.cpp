#include "account/ZORCloudSaveClientAppleFreeContainer.h"

#include "app/ZORGameManagerBase.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORPlayerPrefs.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr const char* NEEDS_TO_CONFIRM_KEY = "needsToConfirmMergeDataFromFreeToOrvane";

}  // namespace

ENGINE_COMPONENT(ZORCloudSaveClientAppleFreeContainer)

void ZORCloudSaveClientAppleFreeContainer::LoadLatestAndSaveToCloud(CloudSaveType rules) {
  if (rules != CloudSaveType::DontSave && rules != CloudSaveType::SaveForAccountSwitch) SaveCurrentDataToCloud(rules);
}

std::string ZORCloudSaveClientAppleFreeContainer::BuildCopy() const {
  ZORPlayerPrefs copy(ZORUtil::GetPersistentDataPath());
  ZORGameManagerBase::instance()->SaveFreeToOrvaneCloudData(copy);
  return copy.SerializeAndCompress();
}

ZORCloudSaveClientAppleFreeContainer::MergeDecision
ZORCloudSaveClientAppleFreeContainer::DetermineWhetherNeedsToMergeData(ZAVIStorageReader&, const std::string&) {
  return {.previousCopy = lastConfirmedRemoteOnCloud, .isNewToDevice = true};
}

void ZORCloudSaveClientAppleFreeContainer::SaveMyData(ZAVIStorageWriter& writer) {
  ZORCloudSaveClientBase::SaveMyData(writer);
  writer.SetBool(NEEDS_TO_CONFIRM_KEY, needsToConfirmMergeDataFromFreeToOrvane);
}

void ZORCloudSaveClientAppleFreeContainer::LoadMyData(ZAVIStorageReader& reader) {
  ZORCloudSaveClientBase::LoadMyData(reader);
  needsToConfirmMergeDataFromFreeToOrvane = reader.GetBool(NEEDS_TO_CONFIRM_KEY, true);
}

}  // namespace ZOR
