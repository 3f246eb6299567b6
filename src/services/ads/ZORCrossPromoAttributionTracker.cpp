#include "services/ads/ZORCrossPromoAttributionTracker.h"

#include <algorithm>

#include "engine/scene/RecordJson.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORCrossPromoData.h"
#include "services/ads/ZORCrossPromoPlayMenuButtonPromo.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

constexpr const char* SAVE_KEY = "CrossPromoAttributionTracker.InstallClickList";
constexpr float INSTALL_CHECK_INTERVAL = 5.0f;
constexpr int64_t ATTRIBUTION_WINDOW_TIME = 300'000;

bool AreSame(const InstallCheck& one, const InstallCheck& other) {
  return one.eventOrigin == other.eventOrigin && one.eventToSend == other.eventToSend &&
         one.iOSAppUrl == other.iOSAppUrl && one.androidBundleId == other.androidBundleId &&
         one.analyticsAppName == other.analyticsAppName;
}

int64_t Now() {
  return ZORDateTime::UtcNow().ToUnixMilliseconds();
}

}  // namespace

void InstallCheck::Fields(engine::FieldVisitor& fields) {
  fields("eventOrigin", eventOrigin);
  fields("eventToSend", eventToSend);
  fields("iOSAppUrl", iOSAppUrl);
  fields("androidBundleId", androidBundleId);
  fields("eventTimeStamp", eventTimeStamp);
  fields("analyticsAppName", analyticsAppName);
}

InstallCheck CrossPromoExtensionMethods::ToInstallCheck(const ZORCrossPromoGetXData& promo,
                                                        const std::string& eventOrigin,
                                                        const std::string& eventToSend) {
  return {eventOrigin, eventToSend, promo.iOsAppUrl, promo.bundleId, Now(), promo.analyticsAppName};
}

InstallCheck CrossPromoExtensionMethods::ToInstallCheck(const ZORCrossPromoSpotData& promo,
                                                        const std::string& eventOrigin,
                                                        const std::string& eventToSend) {
  return {eventOrigin, eventToSend, promo.iOsAppUrl, promo.androidBundleId, Now(), promo.analyticsAppName};
}

InstallCheck CrossPromoExtensionMethods::ToInstallCheck(const ZORCrossPromoPlayMenuButtonPromo& promo,
                                                        const std::string& eventOrigin,
                                                        const std::string& eventToSend) {
  return {eventOrigin, eventToSend, promo.iOSAppUrl, promo.androidPackageName, Now(), promo.analyticsAppName};
}

void ZORCrossPromoAttributionTracker::InstallCheckList::Fields(engine::FieldVisitor& fields) {
  fields("items", items);
}

void ZORCrossPromoAttributionTracker::AddOrReplaceInstallCheck(const InstallCheck& check) {
  if (ZORUtil::ApplicationInstalled(check.androidBundleId)) return;
  std::vector<InstallCheck>& checks = installCheckList.items;
  const auto same = std::find_if(checks.begin(), checks.end(), [&](const auto& one) { return AreSame(one, check); });
  same == checks.end() ? checks.push_back(check) : void(*same = check);
}

void ZORCrossPromoAttributionTracker::CheckForInstalls(ZORTimeVals timeVals) {
  checkInstallTimer += timeVals.deltaGameTime();
  if (checkInstallTimer < INSTALL_CHECK_INTERVAL) return;
  checkInstallTimer = 0.0f;
  const int64_t now = Now();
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
