#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingCPXDataStoreAccess.h"
#include "engine/device/Device.h"
#include "engine/render/Texture.h"
#include "engine/scene/RecordJson.h"
#include "foundation/ZORUtil.h"
#include "foundation/ZORWebImageCache.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoTracker.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr size_t MAX_SEEN_X_HISTORY = 30;
constexpr const char* INSTALL_EVENT = "CP_Prompt_Install";

std::string GetXPromoTextReplace(const std::string& text) {
  return engine::ReplaceAll(text, "<!GameName!>", ZORGameManagerBase::instance()->GetAppTitle());
}

}  // namespace

std::vector<ZORCrossPromoGetXData> ZORCrossPromoManager::ReadOffers(const engine::Json& config) const {
  std::vector<ZORCrossPromoGetXData> offers;
  for (const engine::Json& json : config["getx"].items()) {
    ZORCrossPromoGetXData offer;
    engine::RecordFromJson(json, offer);
    if (!offer.ValidConfig()) continue;
    if (regionalAppTitleEnabled) {
      ApplyRegionalAppTitle(offer.bundleId, offer.titleText, &offer.descriptionText);
    }
    offers.push_back(std::move(offer));
  }
  return offers;
}

void ZORCrossPromoManager::ParseActiveGetXFromConfig(const engine::Json& config) {
  activeGetX = ReadOffers(config);
  for (const ZORCrossPromoGetXData& offer : activeGetX) crossPromoImageCache->CacheImage(offer.imageUrl, 0);
  AttemptToRecordConfiguredBurstsForLoadingScreenCPX();
  _cpxBurstConfigured = true;
}

// Saves the current promotions, since the next start shows its loading screen before the server can be asked for them.
void ZORCrossPromoManager::AttemptToRecordConfiguredBurstsForLoadingScreenCPX() const {
  const auto app = ZORGameManagerBase::instance();
  if (activeGetX.empty() || !app->ShouldAttemptToShowCPXLoadingViewNextSession()) return;
  ZORLoadingCPXDataStoreAccess::BurstContainer bursts{.hostAppTitle = app->GetAppTitle(),
                                                      .rawFreshInstall = app->freshInstallDateTime().ToBinary()};
  for (const ZORCrossPromoGetXData& offer : activeGetX) {
    bursts.currentBursts.push_back({.burstAppTitle = offer.titleText,
                                    .rawEnd = offer.dateEnd.ToBinary(),
                                    .rawStart = offer.dateStart.ToBinary(),
                                    .iconPath = crossPromoImageCache->GetFilepathForUrl(offer.imageUrl),
                                    .iOsAppUrl = offer.iOsAppUrl,
                                    .androidBundleId = offer.bundleId});
  }
  ZORLoadingCPXDataStoreAccess::SetCurrentBursts(std::move(bursts));
}

bool ZORCrossPromoManager::DisplayGetXPromotionForDate(engine::DateTime argDate) {
  if (!_cpxBurstConfigured || !ZORUtil::IsInternetAvailable()) return false;
  // A prompt whose picture is damaged isn't shown, and the next one is tried.
  return std::any_of(activeGetX.begin(), activeGetX.end(), [this, argDate](const ZORCrossPromoGetXData& offer) {
    return ShouldGetXPromoBeDisplayed(offer, argDate) && DisplayGetXPromo(offer);
  });
}

bool ZORCrossPromoManager::ShouldGetXPromoBeDisplayed(const ZORCrossPromoGetXData& offer, engine::DateTime date) const {
  return offer.dateStart <= date && date <= offer.dateEnd && crossPromoImageCache->IsImageCached(offer.imageUrl) &&
         !ZORUtil::ApplicationInstalled(offer.bundleId) &&
         std::find(seenGetXOrdered.begin(), seenGetXOrdered.end(), offer.getXId) == seenGetXOrdered.end();
}

bool ZORCrossPromoManager::DisplayGetXPromo(const ZORCrossPromoGetXData& offer) {
  const auto image = LoadImage(offer.imageUrl);
  if (!image) return false;
  const auto label = [](const std::string& text, const LocString& otherwise) {
    return GetXPromoTextReplace(text.empty() ? otherwise.Get() : text);
  };
  const auto ui = ZAVUIManagerBase::instance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(GetXPromoTextReplace(offer.titleText))
      .SetMainText(GetXPromoTextReplace(offer.descriptionText))
      .SetImage(image)
      .SetButton1(label(offer.cancelButtonLabel, LocKey::ZOR::NO_THANKS),
                  {this, [tracker = offer.ksxDismissTracker] { SendCrossPromoTracker(tracker); }},
                  ZORMessageBoxController::ButtonColor::Grey)
      .SetButton2(label(offer.getButtonLabel, LocKey::ZOR::PLAY_NOW), {this, [this, offer] { OnGetXAccepted(offer); }});
  ui->ShowMessageBox(box);

  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "CP_Prompt", {{"appName", offer.analyticsAppName}});
  SendCrossPromoTracker(offer.ksxImpressionTracker);
  seenGetXOrdered.push_back(offer.getXId);
  if (seenGetXOrdered.size() > MAX_SEEN_X_HISTORY) seenGetXOrdered.erase(seenGetXOrdered.begin());
  TrackCrossPromoAttribution("CP_Prompt", INSTALL_EVENT, offer);
  return true;
}

void ZORCrossPromoManager::OnGetXAccepted(const ZORCrossPromoGetXData& offer) {
  SendCrossPromoTracker(offer.ksxClickTracker);
  ZORUtil::TriggerAttributionLink(offer.kochavaAttribution);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "CP_Prompt_TryNow",
                                {{"appName", offer.analyticsAppName}});
  TrackCrossPromoAttribution("CP_Prompt_TryNow", INSTALL_EVENT, offer);
  engine::Device::OpenLink(offer.androidStoreUrl);
}

}  // namespace ZOR
