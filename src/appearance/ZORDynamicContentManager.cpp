#include "appearance/ZORDynamicContentManager.h"

#include <algorithm>
#include <filesystem>

#include "app/ZORGameManagerBase.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "appearance/customize/ZORDynamicContentBackgroundDefinition.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "foundation/ZORWebImageCache.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORNetworkingManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr const char* AD_PARAM_DLC_MANIFEST_URL = "DlcEndpointUrl";
constexpr const char* AD_PARAM_DLC_MANIFEST_SECRET = "DlcEndpointUrlSecret";
constexpr const char* AD_PARAM_DLC_MANIFEST_REFRESH_ID = "DlcRefreshId";
constexpr const char* AD_PARAM_DISABLE_DYNAMIC_CONTENT_FLAG = "DYANMIC_CONTENT_DISABLED";
constexpr size_t NUM_REMEMBERED_PROMOS = 10;
constexpr std::string_view TEXT_END = "\x02";

std::string PrintTexts(const std::vector<std::string>& texts) {
  std::string printed;
  for (const std::string& text : texts) printed.append(text).append(TEXT_END);
  return printed;
}

std::string PrintNumbers(const std::vector<int32_t>& numbers) {
  std::string printed;
  for (int32_t number : numbers) printed += std::to_string(number) + " ";
  return printed;
}

std::vector<int32_t> ReadNumbers(const std::string& text) {
  std::vector<int32_t> numbers;
  for (const std::string& part : engine::Split(text, " ", engine::EmptyParts::Drop)) {
    int32_t number = 0;
    engine::ParseWhole(part, number);
    numbers.push_back(number);
  }
  return numbers;
}

}  // namespace

ENGINE_COMPONENT(ZORDynamicContentManager)

void ZORDynamicContentManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  const std::string folder = engine::Folders::Data() + "/dlc";
  dlcImageCache = engine::Make<ZORWebImageCache>(folder + "/images");
  localManifestFilepath = folder + "/dlc_manifest.json";
  std::error_code error;
  std::filesystem::create_directories(folder + "/images", error);
  hasFolder = !error;
  if (hasFolder) return;
  ZORLogger::LogErrorFormat("ZORDynamicContentManager - Unable to setup filesystem on device! Reason: {0}",
                            error.message());
}

void ZORDynamicContentManager::DoFirstUpdate() {
  if (!isManifestLoaded) LoadLocalManifest();
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORDynamicContentManager::OnAdParamsReady});
}

// --- The manifest ---

void ZORDynamicContentManager::OnAdParamsReady() {
  const std::string url = ZORAdManager::GetAdParamString(AD_PARAM_DLC_MANIFEST_URL, "");
  const std::string secret = ZORAdManager::GetAdParamString(AD_PARAM_DLC_MANIFEST_SECRET, "");
  const std::string refreshId = ZORAdManager::GetAdParamString(AD_PARAM_DLC_MANIFEST_REFRESH_ID, "");
  const std::string digest = secret.empty() ? "" : ZORUtil::CalcMD5(secret);
  if (url == endpointUrl && digest == endpointSecretDigest && refreshId == manifestAdParamId) return;
  endpointUrl = url;
  endpointSecretDigest = digest;
  if (!url.empty() && url != AD_PARAM_DISABLE_DYNAMIC_CONTENT_FLAG) RequestManifest(secret);
}

void ZORDynamicContentManager::RequestManifest(const std::string& secret) {
  const auto analytics = ZORAnalyticsManager::instance();
  const bool isIdAllowed = !analytics->advertisingTrackingLimited();
  const auto encoded = [](const std::string& text) { return ZORNetworkingManager::UrlEncode(text); };
  ZORNetworkingManager::Query parameters{
      {"v", "1"},
      {"h", "0"},
      {"i", encoded(isIdAllowed ? analytics->advertisingID() : "0000-0000-0000-0000")},
      {"m", encoded(engine::Device::facts().model)},
      {"td", encoded(analytics->GetTreasureDataUUID())}};
  parameters["signature"] =
      ZORUtil::CalcServerSignatureFromDictionary(parameters, ZORUtil::SignedText::ValuesOnly, secret);
  ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::GET, engine::ReplaceAll(endpointUrl, "[clientVersion]", ZORUtil::versionFull()), "",
      {this, &ZORDynamicContentManager::OnManifestReceived}, parameters);
}

void ZORDynamicContentManager::OnManifestReceived(const ZAVRESTResponse& response) {
  engine::Json manifest;
  if (response.responseStatus != ZORResponseStatus::Completed || !engine::Json::Parse(response.content, manifest) ||
      manifest.members().empty())
    return;
  // The manifest is only read if its digest has been saved. Both digests are saved while the new file replaces the old
  // one, so that either file can be read after an interruption.
  const std::string newMd5 = ZORUtil::CalcMD5(response.content);
  lastManifestMd5 = newMd5 + " " + lastManifestMd5;
  ZORGameManagerBase::instance()->SavePreferences({.force = true});
  engine::ReplaceFile(localManifestFilepath, response.content);
  lastManifestMd5 = newMd5;
  lastManifestRefreshTime = ZORDateTime::Now();
  manifestAdParamId = ZORAdManager::GetAdParamString(AD_PARAM_DLC_MANIFEST_REFRESH_ID, "");

  for (const engine::Json& promo : manifest["promotions"].items()) {
    dlcImageCache->CacheImage(promo["popupImage"].AsText(), 0);
  }
  const int32_t shownId = ZORGameLogic::instance()->currentBackground()->UniqueId();
  for (const engine::Json& background : manifest["backgrounds"].items()) {
    dlcImageCache->CacheImage(background["thumbnailImage"].AsText(), 0);
    if (background["uniqueId"].AsWhole() == shownId) {
      dlcImageCache->CacheImage(background["mainAsset"]["asset1x"].AsText(), 0);
    }
  }
}

void ZORDynamicContentManager::LoadLocalManifest() {
  if (endpointUrl == AD_PARAM_DISABLE_DYNAMIC_CONTENT_FLAG) return DisableSystem();
  std::string text;
  engine::Json manifest;
  if (!std::filesystem::exists(localManifestFilepath) || !engine::ReadFile(localManifestFilepath, text) ||
      lastManifestMd5.find(ZORUtil::CalcMD5(text)) == std::string::npos) {
    return;
  }
  if (!engine::Json::Parse(text, manifest)) {
    ZORLogger::LogError("ZORDynamicContentManager - Unable to load local config. Reason: it is no JSON");
    return;
  }

  isManifestLoaded = true;
  dynamicBackgrounds.clear();
  for (const engine::Json& json : manifest["backgrounds"].items()) {
    const auto background = ZORDynamicContentBackgroundDefinition::CreateFromJson(json, dlcImageCache);
    if (!background) continue;
    dynamicBackgrounds.push_back(background);
    if (std::ranges::find(downloadedBgIds, background->UniqueId()) == downloadedBgIds.end()) continue;
    if (dlcImageCache->IsImageCached(background->resourceName)) {
      dlcImageCache->CacheImage(background->resourceName, 0);  // marks the picture as used
    } else {
      std::erase(downloadedBgIds, background->UniqueId());
    }
  }
  promos.clear();
  for (const engine::Json& json : manifest["promotions"].items()) {
    ZORDynamicContentPromo promo;
    if (!promo.Read(json)) continue;
    dlcImageCache->CacheImage(promo.popupImageUrl, 0);
    promos.push_back(std::move(promo));
  }
  dlcImageCache->DeleteUnusedImages();
  dlcImageCache->WaitForAllDownloadsToComplete({this, &ZORDynamicContentManager::PublishBackgrounds});
}

void ZORDynamicContentManager::PublishBackgrounds() {
  std::vector<std::shared_ptr<ZORBackgroundDefinition>> offered;
  for (const auto& background : dynamicBackgrounds) {
    if (background->IsActive()) offered.push_back(background);
  }
  ZORGameLogic::instance()->playCustomizationOptions->AddDynamicBackgrounds(offered);
}

engine::Ref<ZORBackgroundDefinition> ZORDynamicContentManager::GetBackgroundForId(int32_t argId) {
  if (!isManifestLoaded) LoadLocalManifest();
  for (const auto& background : dynamicBackgrounds) {
    if (background->UniqueId() == argId && !background->needsMainAssetDownload()) return background;
  }
  return nullptr;
}

void ZORDynamicContentManager::DisableSystem() {
  dlcImageCache->DeleteAll();
  newBgIds.clear();
  seenPromos.clear();
  endpointUrl = AD_PARAM_DISABLE_DYNAMIC_CONTENT_FLAG;
  endpointSecretDigest.clear();
  lastManifestMd5.clear();
  std::error_code ignored;
  std::filesystem::remove(localManifestFilepath, ignored);
}

// --- Large pictures ---

void ZORDynamicContentManager::StartDownload(engine::Ref<ZAVIDownloadableDefinition> argItem) {
  const auto background = argItem.As<ZORDynamicContentBackgroundDefinition>();
  if (!background) return;
  if (engine::Device::reachability() == engine::Reachability::None) {
    ZAVUIManager::instance()->ShowNetworkNotAvailableMessageBox();
    return;
  }
  const int32_t id = background->UniqueId();
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::FlurryAndTD, "BackgroundDownloaded",
      {{"backgrounddownloaded", std::to_string(id)}, {"downloadnumber", std::to_string(numberOfInitiatedDownloads)}});
  background->DownloadMainAsset();
  downloadingItems.push_back(argItem);
  ++numberOfInitiatedDownloads;
  if (std::ranges::find(downloadedBgIds, id) == downloadedBgIds.end()) downloadedBgIds.push_back(id);
}

void ZORDynamicContentManager::DoUpdate(ZORTimeVals argTimeVals) {
  if (downloadingItems.empty()) return;
  for (size_t i = 0; i < downloadingItems.size(); ++i) downloadingItems[i]->DoUpdate(argTimeVals);
  std::erase_if(downloadingItems, [](const auto& item) { return !item->isDownloading(); });
}

// --- Promotion ---

bool ZORDynamicContentPromo::Read(const engine::Json& promo) {
  promotionId = promo["promoId"].AsText();
  popupTitle = promo["popupTitle"].AsText();
  popupBody = promo["popupBody"].AsText();
  popupImageUrl = promo["popupImage"].AsText();
  badgeSettings = promo["badgeSettings"].AsFlag();
  for (const engine::Json& id : promo["targetBackgrounds"].items()) {
    targetBackgroundIds.push_back(static_cast<int32_t>(id.AsWhole()));
  }
  return !promotionId.empty() && engine::DateTime::Parse(promo["popupMinDate"].AsText(), minDate) &&
         engine::DateTime::Parse(promo["popupMaxDate"].AsText(), maxDate);
}

bool ZORDynamicContentManager::CanShow(const ZORDynamicContentPromo& promo) const {
  const engine::DateTime now = ZORDateTime::Now();
  const auto isOffered = [this](int32_t id) {
    return std::ranges::any_of(dynamicBackgrounds,
                               [id](const auto& one) { return one->UniqueId() == id && one->IsActive(); });
  };
  return now >= promo.minDate && now <= promo.maxDate && !promo.targetBackgroundIds.empty() &&
         std::ranges::find(seenPromos, promo.promotionId) == seenPromos.end() &&
         dlcImageCache->IsImageCached(promo.popupImageUrl) && std::ranges::all_of(promo.targetBackgroundIds, isOffered);
}

bool ZORDynamicContentManager::AttemptToShowDlcPromo() {
  const auto promo = std::ranges::find_if(promos, [this](const auto& one) { return CanShow(one); });
  if (promo == promos.end()) return false;
  ShowPromo(*promo);
  return true;
}

void ZORDynamicContentManager::ShowPromo(const ZORDynamicContentPromo& promo) {
  seenPromos.push_back(promo.promotionId);
  if (seenPromos.size() > NUM_REMEMBERED_PROMOS) seenPromos.erase(seenPromos.begin());

  static const ZORPrompt kPrompt{.button1 = {LocKey::ZOR::MAYBE_LATER, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::CUSTOMIZE}};
  const auto ui = ZAVUIManager::instance();
  const auto later = [this, isBadged = promo.badgeSettings, ids = promo.targetBackgroundIds] {
    if (!isBadged) return;
    newBgIds.insert(newBgIds.end(), ids.begin(), ids.end());
    onNewItemsChanged.Trigger();
  };
  const auto customize = [ui, id = promo.targetBackgroundIds.front()] {
    const auto picker =
        ui->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, ZORCustomizationType::Backgrounds);
    if (picker) picker->ScrollToItemWithId(id);
  };
  const auto box = ui->CreatePrompt(kPrompt, {this, later}, {this, customize});
  box->SetTitle(promo.popupTitle);
  box->SetMainText(promo.popupBody);
  box->SetImage(ZORFileAssetLoader::LoadTexture(dlcImageCache->GetFilepathForUrl(promo.popupImageUrl), {}))
      .ChangeImageSizeUsingImageAspectRatio(1.0f, 1.0f);
  ui->ShowMessageBox(box);
}

void ZORDynamicContentManager::HandleCustomizationPageWillBeViewed(engine::Ref<ZORCustomizePickerController> picker,
                                                                   ZORCustomizationType type) {
  if (newBgIds.empty()) return;
  const bool isLookedAt = type == ZORCustomizationType::Backgrounds;
  picker->SetBadgeVisibleOnTab(ZORCustomizationType::Backgrounds, !isLookedAt);
  if (!isLookedAt) return;
  picker->ScrollToItemWithId(newBgIds.front());
  newBgIds.clear();
  onNewItemsChanged.Trigger();
}

// --- Saving ---

void ZORDynamicContentManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString("dlc_last_endpoint_url", endpointUrl);
  argWriter.SetString("dlc_last_endpoint_secret", endpointSecretDigest);
  argWriter.SetString("dlc_last_config_md5", lastManifestMd5);
  argWriter.SetDateTime("dlc_last_manifest_refresh_time", lastManifestRefreshTime);
  argWriter.SetUInt("dlc_download_count", numberOfInitiatedDownloads);
  argWriter.SetString("dlc_manifest_id", manifestAdParamId);
  argWriter.SetString("dlc_displayed_promos", PrintTexts(seenPromos));
  argWriter.SetString("dlc_downloaded_bgs", PrintNumbers(downloadedBgIds));
  argWriter.SetString("dlc_new_bgs", PrintNumbers(newBgIds));
  argWriter.SaveMyDataWithPrefix(*dlcImageCache, "dlc_image_cache");
}

void ZORDynamicContentManager::LoadMyData(ZAVIStorageReader& argReader) {
  endpointUrl = argReader.GetString("dlc_last_endpoint_url", "");
  endpointSecretDigest = argReader.GetString("dlc_last_endpoint_secret", "");
  lastManifestMd5 = argReader.GetString("dlc_last_config_md5", "");
  lastManifestRefreshTime = argReader.GetDateTime("dlc_last_manifest_refresh_time", {});
  numberOfInitiatedDownloads = argReader.GetUInt("dlc_download_count", 0);
  manifestAdParamId = argReader.GetString("dlc_manifest_id", "");
  seenPromos = engine::Split(argReader.GetString("dlc_displayed_promos", ""), TEXT_END, engine::EmptyParts::Drop);
  downloadedBgIds = ReadNumbers(argReader.GetString("dlc_downloaded_bgs", ""));
  newBgIds = ReadNumbers(argReader.GetString("dlc_new_bgs", ""));
  argReader.LoadMyDataWithPrefix(*dlcImageCache, "dlc_image_cache");
}

}  // namespace ZOR
