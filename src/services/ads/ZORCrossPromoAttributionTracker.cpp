#include "services/ads/ZORCrossPromoAttributionTracker.h"

#include <algorithm>

#include "engine/scene/RecordJson.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

constexpr const char* SAVE_KEY = "CrossPromoAttributionTracker.InstallClickList";
constexpr float INSTALL_CHECK_INTERVAL = 5.0f;
constexpr int64_t ATTRIBUTION_WINDOW_TIME = 300'000;

}  // namespace

void ZORCrossPromoAttributionTracker::InstallCheck::Fields(engine::FieldVisitor& fields) {
  fields("eventOrigin", eventOrigin);
  fields("eventToSend", eventToSend);
  fields("androidBundleId", androidBundleId);
  fields("eventTimeStamp", eventTimeStamp);
  fields("analyticsAppName", analyticsAppName);
}

bool ZORCrossPromoAttributionTracker::InstallCheck::IsSameAs(const InstallCheck& other) const {
  return eventOrigin == other.eventOrigin && eventToSend == other.eventToSend &&
         androidBundleId == other.androidBundleId && analyticsAppName == other.analyticsAppName;
}

void ZORCrossPromoAttributionTracker::InstallCheckList::Fields(engine::FieldVisitor& fields) {
  fields("items", items);
}

void ZORCrossPromoAttributionTracker::QueueInstallCheck(const std::string& eventOrigin, const std::string& eventToSend,
                                                        const std::string& androidBundleId,
                                                        const std::string& analyticsAppName) {
  if (ZORUtil::ApplicationInstalled(androidBundleId)) return;
  const InstallCheck check{eventOrigin, eventToSend, androidBundleId, ZORDateTime::UtcNow().ToUnixMilliseconds(),
                           analyticsAppName};
  std::vector<InstallCheck>& checks = installCheckList.items;
  const auto same = std::find_if(checks.begin(), checks.end(), [&](const auto& one) { return one.IsSameAs(check); });
  same == checks.end() ? checks.push_back(check) : void(*same = check);
}

void ZORCrossPromoAttributionTracker::CheckForInstalls(ZORTimeVals timeVals) {
  checkInstallTimer += timeVals.deltaGameTime();
  if (checkInstallTimer < INSTALL_CHECK_INTERVAL) return;
  checkInstallTimer = 0.0f;
  const int64_t now = ZORDateTime::UtcNow().ToUnixMilliseconds();
  std::erase_if(installCheckList.items, [now](const InstallCheck& check) {
    if (now - check.eventTimeStamp <= ATTRIBUTION_WINDOW_TIME) return false;
    if (ZORUtil::ApplicationInstalled(check.androidBundleId)) {
      ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, check.eventToSend,
                                    {{"appName", check.analyticsAppName}});
    }
    return true;
  });
}

void ZORCrossPromoAttributionTracker::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(SAVE_KEY, engine::RecordToJson(installCheckList).ToText());
}

void ZORCrossPromoAttributionTracker::LoadMyData(ZAVIStorageReader& argReader) {
  installCheckList.items.clear();
  engine::Json json;
  if (engine::Json::Parse(argReader.GetString(SAVE_KEY, ""), json)) engine::RecordFromJson(json, installCheckList);
}

}  // namespace ZOR
