#include "services/ads/ZORCrossPromoManager.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Numbers.h"
#include "engine/render/Texture.h"
#include "engine/scene/RecordJson.h"
#include "engine/storage/Files.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "foundation/ZORWebImageCache.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORNetworkingManager.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

constexpr double NUM_HOURS_BETWEEN_SUCCESS = 12.0;
constexpr double NUM_MINS_BETWEEN_ATTEMPTS = 10.0;
constexpr const char* IMAGE_CACHE_PREFIX = "CROSS_PROMO_IMAGE_CACHE";
constexpr char SEEN_GET_X_SEPARATOR = '\x02';

std::string SizeOf(glm::vec2 pixels) {
  return engine::Format("{0}x{1}", static_cast<int32_t>(engine::RoundHalfEven(pixels.x)),
                        static_cast<int32_t>(engine::RoundHalfEven(pixels.y)));
}

// Never negative, even if the clock was set back meanwhile.
engine::TimeSpan TimeSince(engine::DateTime moment) {
  const engine::TimeSpan span = ZORDateTime::Now() - moment;
  return engine::TimeSpan::FromTicks(std::abs(span.ticks()));
}

}  // namespace

ENGINE_COMPONENT(ZORCrossPromoManager)

void ZORCrossPromoManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("crossPromoAdTags", crossPromoAdTags);
  fields("resultsScreenTrayEnabled", resultsScreenTrayEnabled);
  fields("midSessionTrayVariationSupported", midSessionTrayVariationSupported);
  fields("shouldTrackCrossPromoInstalls", shouldTrackCrossPromoInstalls);
  fields("useAlternateResultScreenUIForCrossPromoTray", _useAlternateResultScreenUIForCrossPromoTray);
  fields("resultsScreenTrayMinAspectRatioPhone", _resultsScreenTrayMinAspectRatioPhone);
}

void ZORCrossPromoManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  const std::string folder = engine::Folders::Data() + "/xpromo";
  crossPromoImageCache = engine::Make<ZORWebImageCache>(folder + "/images");
  cpxConfigFilepath = folder + "/xpromoconfig.json";
}

void ZORCrossPromoManager::DoFirstUpdate() {
  if (_cachedEndpointUrl.empty()) {
    ForgetConfig();
  } else if (engine::Json config; ReadConfig(config)) {
    ParseActiveGetXFromConfig(config);
  }
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORCrossPromoManager::HandleAdParamsReady});
  ZORAnalyticsManager::instance()->AddCallbackForAdvertisingIdFetched(
      {this, &ZORCrossPromoManager::HandleAdvertisingIDReady});
}

void ZORCrossPromoManager::DoUpdate(ZORTimeVals argTimeVals) {
  if (attributionTracker) attributionTracker->CheckForInstalls(argTimeVals);
}

void ZORCrossPromoManager::OnPause(bool isPaused) {
  clickActionLock = false;
  if (isPaused || _cachedEndpointUrl.empty() || !ZORUtil::IsInternetAvailable()) return;
  const bool hasSucceeded = lastSuccessfulSync != engine::DateTime();
  const bool hasTried = lastAttemptedSync != engine::DateTime();
  if (hasSucceeded ? TimeSince(lastSuccessfulSync).totalHours() > NUM_HOURS_BETWEEN_SUCCESS
                   : hasTried && TimeSince(lastAttemptedSync).totalMinutes() > NUM_MINS_BETWEEN_ATTEMPTS) {
    DownloadCacheNextCpxConfig();
  }
}

// --- Downloading the document of promotions ---

void ZORCrossPromoManager::HandleAdParamsReady() {
  _cachedEndpointUrl = ZORAdManager::GetAdParamString("CpxEndpointUrl", "");
  _cachedUseCPXForTray = ZORAdManager::GetAdParamBool("CpxTrayResults", false);
  _cachedAnimatedPromosEnabled = ZORAdManager::GetAdParamBool("CpxAnimatedPromos", false);
  regionalAppTitleEnabled = ZORAdManager::GetAdParamBool("RegionalAppTitleEnabled", regionalAppTitleEnabled);
  receivedAdParams = true;
  DownloadCacheNextCpxConfig();
}

void ZORCrossPromoManager::HandleAdvertisingIDReady() {
  receivedAdvertisingId = true;
  DownloadCacheNextCpxConfig();
}

void ZORCrossPromoManager::DownloadCacheNextCpxConfig() {
  if (!receivedAdvertisingId || !receivedAdParams || _cachedEndpointUrl.empty()) return;
  lastAttemptedSync = ZORDateTime::Now();
  ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(ZAVRESTMethod::GET, ReplaceEndpointQueryParameters(), "",
                                                        {this, &ZORCrossPromoManager::OnConfigReceived});
}

std::string ZORCrossPromoManager::ReplaceEndpointQueryParameters() const {
  std::string url = _cachedEndpointUrl;
  ZORUtil::ReplaceStringBuilderDataParameters(url);
  const auto replace = [&url](std::string_view place, const std::string& text) {
    url = engine::ReplaceAll(url, place, text);
  };
  const auto ui = ZAVUIManager::instance();
  const std::string id = ZORAdManager::instance()->GetKSXID();
  replace("[configValidationId]", ZORNetworkingManager::UrlEncode(validationId));
  replace("[latEnabled]", ZORAnalyticsManager::instance()->advertisingTrackingLimited() ? "True" : "False");
  if (id.empty()) replace("&ksGlobalId=[ksGlobalId]", "");
  replace("[ksGlobalId]", id);
  replace("[burstImageSize]", SizeOf(ui->GetCrossPromoGetXImagePixelSize()));
  replace("[trayImageSize]", SizeOf(ui->GetCrossPromoTrayImagePixelSize()));
  replace("[resultsImageSize]", SizeOf(ui->GetCrossPromoResultsImagePixelSize()));
  return url;
}

void ZORCrossPromoManager::OnConfigReceived(const ZAVRESTResponse& response) {
  if (response.responseStatus == ZORResponseStatus::Completed) {
    const bool isCurrent = response.statusCode == ZORHttpStatusCode::NoContent;
    if (isCurrent || StoreConfig(response.content)) lastSuccessfulSync = ZORDateTime::Now();
  }
  if (ShouldUseKSXTray()) LoadTrays();
  crossPromoImageCache->DeleteUnusedImages();
}

// --- Storing the document of promotions ---

bool ZORCrossPromoManager::StoreConfig(const std::string& content) {
  engine::Json config;
  if (!engine::Json::Parse(content, config) || config.members().empty()) return false;
  if (!engine::Guard("xpromoconfig.json", [&] { engine::ReplaceFile(cpxConfigFilepath, content); })) return false;
  ksCrossPromoConfigMD5 = ZORUtil::CalcMD5(content);
  // Saves the file's digest at once, since a file without a saved digest counts as damaged.
  ZORGameManagerBase::instance()->SavePreferences({.force = true});

  // New offers are shown after the next start of the game. Offers that were changed or removed are dropped at once.
  const std::vector<ZORCrossPromoGetXData> next = ReadOffers(config);
  for (const ZORCrossPromoGetXData& offer : next) crossPromoImageCache->CacheImage(offer.imageUrl, 0);
  std::erase_if(activeGetX, [&next](const ZORCrossPromoGetXData& offer) {
    return std::find(next.begin(), next.end(), offer) == next.end();
  });
  return true;
}

bool ZORCrossPromoManager::ReadConfig(engine::Json& config) {
  std::string content, error;
  if (!engine::ReadFile(cpxConfigFilepath, content) || ZORUtil::CalcMD5(content) != ksCrossPromoConfigMD5) return false;
  if (!engine::Json::Parse(content, config, &error)) {
    ZORLogger::LogErrorFormat(
        "ZORCrossPromoManager.ValidateKSCrossPromoConfig - Validation of dynamic config failed. Reason: {0}", error);
    return false;
  }
  validationId = config["validationId"].AsText();
  return true;
}

void ZORCrossPromoManager::ForgetConfig() {
  activeGetX.clear();
  seenGetXOrdered.clear();
  _cpxBurstConfigured = false;
  std::error_code ignored;
  std::filesystem::remove(cpxConfigFilepath, ignored);
  crossPromoImageCache->DeleteAll();
}

// --- Trays ---

ZORCrossPromoManager::SpotList ZORCrossPromoManager::ReadPromotions(const engine::Json& section, Tray& tray) const {
  tray = {.ksxPromotionOrderTracker = section["ksxPromotionOrderTracker"].AsText()};
  for (const engine::Json& ordering : section["promotionOrderings"].items()) {
    std::vector<int32_t>& ids = tray.promotionOrderings.emplace_back();
    for (const engine::Json& id : ordering["orderedPromotionIds"].items()) {
      ids.push_back(static_cast<int32_t>(id.AsWhole()));
    }
  }
  SpotList promos;
  for (const engine::Json& json : section["promotions"].items()) {
    const auto promo = std::make_shared<ZORCrossPromoSpotData>();
    engine::RecordFromJson(json, *promo);
    if (!promo->ValidConfig()) continue;
    crossPromoImageCache->CacheImage(promo->imageUrl, 0);
    if (regionalAppTitleEnabled) ApplyRegionalAppTitle(promo->androidBundleId, promo->titleText);
    promo->appIsAlreadyInstalledOnClient = ZORUtil::ApplicationInstalled(promo->androidBundleId);
    promos.push_back(promo);
  }
  return promos;
}

void ZORCrossPromoManager::LoadTrays() {
  engine::Json config;
  if (_cachedEndpointUrl.empty() || !ReadConfig(config)) return;
  const auto isHighPriority = [](const auto& promo) { return promo->isHighPriority(); };

  const engine::Json& tray = config["tray"];
  toolbarTray.promos = ReadPromotions(tray, toolbarTray);
  const auto firstLow = std::stable_partition(toolbarTray.promos.begin(), toolbarTray.promos.end(), isHighPriority);
  numHighPriorityPromos = static_cast<int32_t>(firstLow - toolbarTray.promos.begin());
  currentTrayBadgeId = tray["badgeId"].AsText();
  ksxTrayOpenTracker = tray["ksxTrayOpenTracker"].AsText();

  const engine::Json& results = config["resultscreen"];
  SpotList& promos = resultsTray.promos = ReadPromotions(results, resultsTray);
  const auto firstInstalled = std::stable_partition(promos.begin(), promos.end(), isHighPriority);
  // Without a tray of games, the results screen recommends one game on a button. Games that are already installed are
  // recommended only when there are no others.
  if (!resultsScreenTrayEnabled && firstInstalled != promos.begin()) promos.erase(firstInstalled, promos.end());
  const std::string& resetId = results["resetIndexId"].AsText();
  if (results.Has("promotions") && resetId != lastResultsId) {
    lastResultsId = resetId;
    currentResultPromoIndex = 0;
  }
  crossPromoImageCache->WaitForAllDownloadsToComplete({this, [this] {
                                                         ReassignAllKsxAdTags();
                                                         CrossPromoImagesCachedEvent.Trigger();
                                                       }});
}

// Downloads a damaged picture again. Otherwise its game could never be shown.
std::shared_ptr<engine::Texture> ZORCrossPromoManager::LoadImage(const std::string& url) const {
  if (!crossPromoImageCache->IsImageCached(url)) return nullptr;
  const std::string path = crossPromoImageCache->GetFilepathForUrl(url);
  std::shared_ptr<engine::Texture> image;
  engine::Guard(path, [&] { image = engine::Texture::FromFile(path); });
  if (image) return image;
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
  crossPromoImageCache->CacheImage(url, 0);
  return nullptr;
}

// --- Saving ---

void ZORCrossPromoManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString("LastUsedBadgeID", lastUsedTrayBadgeId);
  argWriter.SetString("KSCrossPromoConfigMD5", ksCrossPromoConfigMD5);
  std::string seen;
  for (const std::string& id : seenGetXOrdered) seen += id + SEEN_GET_X_SEPARATOR;
  argWriter.SetString("SeenGetXPromos", seen);
  argWriter.SetString("LastUsedResultsID", lastResultsId);
  argWriter.SetInt("ResultPromoIndex", currentResultPromoIndex);
  argWriter.SetString("CrossPromoCachedEndpoint", _cachedEndpointUrl);
  argWriter.SetBool("UseCPXTray", _cachedUseCPXForTray);
  argWriter.SetBool("UseAnimatedPromos", _cachedAnimatedPromosEnabled);
  argWriter.SetBool("PrefsRegionalAppTitleEnabled", regionalAppTitleEnabled);
  argWriter.SaveMyDataWithPrefix(*crossPromoImageCache, IMAGE_CACHE_PREFIX);
  if (attributionTracker) attributionTracker->SaveMyData(argWriter);
}

void ZORCrossPromoManager::LoadMyData(ZAVIStorageReader& argReader) {
  lastUsedTrayBadgeId = argReader.GetString("LastUsedBadgeID", "");
  ksCrossPromoConfigMD5 = argReader.GetString("KSCrossPromoConfigMD5", "");
  seenGetXOrdered = engine::Split(argReader.GetString("SeenGetXPromos", ""), std::string(1, SEEN_GET_X_SEPARATOR),
                                  engine::EmptyParts::Drop);
  lastResultsId = argReader.GetString("LastUsedResultsID", "");
  currentResultPromoIndex = argReader.GetInt("ResultPromoIndex", 0);
  _cachedEndpointUrl = argReader.GetString("CrossPromoCachedEndpoint", "");
  _cachedUseCPXForTray = argReader.GetBool("UseCPXTray", false);
  _cachedAnimatedPromosEnabled = argReader.GetBool("UseAnimatedPromos", false);
  regionalAppTitleEnabled = argReader.GetBool("PrefsRegionalAppTitleEnabled", regionalAppTitleEnabled);
  argReader.LoadMyDataWithPrefix(*crossPromoImageCache, IMAGE_CACHE_PREFIX);
  if (!shouldTrackCrossPromoInstalls) return;
  attributionTracker = std::make_unique<ZORCrossPromoAttributionTracker>();
  attributionTracker->LoadMyData(argReader);
}

}  // namespace ZOR
