#include "events/core/ZOREventPopupSuppression.h"

#include <algorithm>

#include "account/ZORCloudSaveManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDataMergeReader.h"

namespace ZOR {
namespace {

constexpr std::string_view IGNORED_COUNTER_KEY = "EventIgnoredCounterKey";
constexpr std::string_view DO_NOT_SHOW_KEY = "eventPopupNotificationFlagEnabled";

}  // namespace

void ZOREventPopupSuppression::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(keyPrefix + std::string(IGNORED_COUNTER_KEY), eventIgnoredCounter);
  writer.SetBool(keyPrefix + std::string(DO_NOT_SHOW_KEY), doNotShowEventPromptsChecked);
}

void ZOREventPopupSuppression::LoadMyData(ZAVIStorageReader& reader) {
  eventIgnoredCounter = reader.GetInt(keyPrefix + std::string(IGNORED_COUNTER_KEY), 0);
  doNotShowEventPromptsChecked = reader.GetBool(keyPrefix + std::string(DO_NOT_SHOW_KEY), false);
}

void ZOREventPopupSuppression::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  const std::string counterKey = keyPrefix + std::string(IGNORED_COUNTER_KEY);
  if (!newData.HasKey(counterKey)) return;
  const ZORDataMergeReader merge(&newData, previousData);
  const auto cloud = Available<ZORCloudSaveManager>();
  eventIgnoredCounter = cloud && cloud->IsPerformingFreeTransferMerge()
                            ? std::max(eventIgnoredCounter, newData.GetInt(counterKey, 0))
                            : std::max(0, merge.GetMergedInt(MergeStrategy::Delta, eventIgnoredCounter, counterKey, 0));
  doNotShowEventPromptsChecked =
      merge.GetMergedBool(doNotShowEventPromptsChecked, keyPrefix + std::string(DO_NOT_SHOW_KEY), false);
}

}  // namespace ZOR
