#include "services/ads/ZORCrossPromoData.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr const char* REGIONAL_BUNDLE_ID = "com.kestrine.lanternpairs";
constexpr const char* USUAL_NAME = "Lantern Pairs";
constexpr const char* REGIONAL_NAME = "ちょうちんペア";

bool AreAllThere(std::initializer_list<const std::string*> texts) {
  return std::none_of(texts.begin(), texts.end(), [](const std::string* text) { return text->empty(); });
}

}  // namespace

// --- Promoted games ---

void ZORCrossPromoSpotData::Fields(engine::FieldVisitor& fields) {
  fields("id", id);
  fields("titleText", titleText);
  fields("imageUrl", imageUrl);
  fields("androidBundleId", androidBundleId);
  fields("androidStoreUrl", androidStoreUrl);
  fields("androidAppUrl", androidAppUrl);
  fields("iOsStoreId", iOsStoreId);
  fields("iOsAppUrl", iOsAppUrl);
  fields("kochavaAttribution", kochavaAttribution);
  fields("ksxImpressionTracker", ksxImpressionTracker);
  fields("ksxClickTracker", ksxClickTracker);
  fields("analyticsAppName", analyticsAppName);
  fields("clientSortWhenInstalled", clientSortWhenInstalled);
}

bool ZORCrossPromoSpotData::ValidConfig() const {
  return AreAllThere({&titleText, &imageUrl, &androidStoreUrl, &iOsStoreId, &kochavaAttribution});
}

bool ZORCrossPromoSpotData::OpenAppOrNavigateToStorePage() const {
  if (ZORUtil::ApplicationInstalled(androidBundleId)) {
    if (!androidAppUrl.empty() && engine::Device::OpenLink(androidAppUrl)) return true;
    if (ZORUtil::LaunchAndroidAppFromBundleId(androidBundleId)) return true;
  }
  if (!ZORUtil::IsInternetAvailable()) return false;
  engine::Device::OpenLink(androidStoreUrl);
  return true;
}

// --- Prompts ---

void ZORCrossPromoGetXData::Fields(engine::FieldVisitor& fields) {
  fields("getXId", getXId);
  fields("titleText", titleText);
  fields("descriptionText", descriptionText);
  fields("startDate", startDate);
  fields("endDate", endDate);
  fields("getButtonLabel", getButtonLabel);
  fields("cancelButtonLabel", cancelButtonLabel);
  fields("imageUrl", imageUrl);
  fields("bundleId", bundleId);
  fields("androidStoreUrl", androidStoreUrl);
  fields("kochavaAttribution", kochavaAttribution);
  fields("analyticsAppName", analyticsAppName);
  fields("ksxDismissTracker", ksxDismissTracker);
  fields("ksxImpressionTracker", ksxImpressionTracker);
  fields("ksxClickTracker", ksxClickTracker);
  fields("iOsStoreId", iOsStoreId);
  fields("iOsAppUrl", iOsAppUrl);
  fields("specialTags", specialTags);
  fields("skVersion", skVersion);
  fields("skAdNetworkIdentifier", skAdNetworkIdentifier);
  fields("skiTunesItemIdentifier", skiTunesItemIdentifier);
  fields("skAdNetworkSourceAppIdentifier", skAdNetworkSourceAppIdentifier);
}

bool ZORCrossPromoGetXData::ValidConfig() {
  return AreAllThere({&getXId, &titleText, &descriptionText, &imageUrl, &kochavaAttribution, &analyticsAppName,
                      &androidStoreUrl}) &&
         engine::DateTime::Parse(startDate, dateStart) && engine::DateTime::Parse(endDate, dateEnd);
}

void ApplyRegionalAppTitle(const std::string& androidBundleId, std::string& title, std::string* description) {
  if (androidBundleId != REGIONAL_BUNDLE_ID || !ZORUtil::IsCountryJapan()) return;
  title = REGIONAL_NAME;
  if (description) *description = engine::ReplaceAll(*description, USUAL_NAME, REGIONAL_NAME);
}

}  // namespace ZOR
