#include "appearance/customize/ZORDynamicContentBackgroundDefinition.h"

#include <algorithm>

#include "appearance/customize/ZORCustomizePickerController.h"
#include "cards/ZORCustomBackgroundDefinition.h"
#include "engine/core/Json.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/net/Http.h"
#include "engine/scene/FrameWait.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORWebImageCache.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr float DL_PROGRESS_GRANULARITY = 0.1f;
constexpr float DL_MIN_DURATION = 2.0f;  // the progress bar takes at least this time, even with a fast network
constexpr int32_t DL_TIMEOUT_MAX_DUR_SECS = 300;

// Reads an enumeration value, given as its number or as its name in upper or lower case.
template <class E>
bool Read(const engine::Json& json, E& value) {
  for (const auto& entry : NamesOf(E{})) {
    if (engine::ToLower(json.AsText()) != engine::ToLower(entry.name) &&
        json.AsText() != std::to_string(static_cast<int32_t>(entry.value))) {
      continue;
    }
    value = entry.value;
    return true;
  }
  return false;
}

}  // namespace

std::shared_ptr<ZORDynamicContentBackgroundDefinition> ZORDynamicContentBackgroundDefinition::CreateFromJson(
    const engine::Json& background, std::shared_ptr<ZORWebImageCache> cache) {
  const auto definition = engine::Make<ZORDynamicContentBackgroundDefinition>();
  ZORDynamicContentBackgroundDefinition& made = *definition;
  made.PopulateInfo(static_cast<int32_t>(background["uniqueId"].AsWhole()), background["name"].AsText(),
                    static_cast<int32_t>(background["displayOrder"].AsWhole()), false, background["isActive"].AsFlag());
  if (!Read(background["scaleMode"], made.scaleMode) || !Read(background["rotationMode"], made.rotationMode) ||
      !Read(background["portraitCropMode"], made.horizontalJustification) ||
      !Read(background["landscapeCropMode"], made.verticalJustification) || !background.Has("cropPortrait") ||
      !background.Has("cropLandscape") || !background.Has("mainAsset")) {
    return nullptr;
  }
  const auto number = [&background](const char* crop, const char* name, float& value) {
    value = static_cast<float>(background[crop][name].AsNumber());
  };
  number("cropPortrait", "xOffset", made.xCropPercentOffsetPortrait);
  number("cropPortrait", "yOffset", made.yCropPercentOffsetPortrait);
  number("cropPortrait", "xScale", made.xScalePortrait);
  number("cropPortrait", "yScale", made.yScalePortrait);
  number("cropLandscape", "xOffset", made.xCropPercentOffsetLandscape);
  number("cropLandscape", "yOffset", made.yCropPercentOffsetLandscape);
  number("cropLandscape", "xScale", made.xScaleLandscape);
  number("cropLandscape", "yScale", made.yScaleLandscape);
  made.resourceName = background["mainAsset"]["asset1x"].AsText();
  made.miniAsset = background["thumbnailImage"].AsText();
  // The server sends no colours for panels and locked cards, so the colours for photos are used. They suit every
  // picture.
  const ZORCustomBackgroundDefinition photo;
  made.lockedPaper = photo.lockedPaper;
  made.lockedInk = photo.lockedInk;
  made.tone = photo.tone;
  made.imageCache = std::move(cache);
  if (!made.miniAsset.empty()) made.imageCache->CacheImage(made.miniAsset, 0);
  return definition;
}

bool ZORDynamicContentBackgroundDefinition::IsActive() const {
  if (imageCache->IsImageCached(miniAsset)) return _isActive;
  if (!miniAsset.empty()) imageCache->CacheImage(miniAsset, 0);  // an earlier download may have failed
  return false;
}

ZORAsset<engine::Texture> ZORDynamicContentBackgroundDefinition::LoadAsset(const std::string& argAssetName) {
  if (!imageCache->IsImageCached(argAssetName)) return {};
  return ZORFileAssetLoader::LoadTexture(imageCache->GetFilepathForUrl(argAssetName),
                                         {.format = engine::TextureFormat::RGB8});
}

ZORAsset<engine::Texture> ZORDynamicContentBackgroundDefinition::LoadDefaultAsset() {
  MarkAsViewed();
  return LoadAsset(resourceName);
}

// --- The large picture ---

bool ZORDynamicContentBackgroundDefinition::needsMainAssetDownload() const {
  return _isDownloading || !imageCache->IsImageCached(resourceName);
}

void ZORDynamicContentBackgroundDefinition::DownloadMainAsset() {
  secondsSinceDownloadStarted = lastUpdateDownloadProgress = 0.0f;
  _isDownloading = true;
  downloader = imageCache->CacheImage(resourceName, DL_TIMEOUT_MAX_DUR_SECS,
                                      {this, &ZORDynamicContentBackgroundDefinition::OnMainAssetDownloaded});
}

void ZORDynamicContentBackgroundDefinition::OnMainAssetDownloaded(const std::string&, bool isThere) {
  static const ZORPrompt kFailed{.title = LocKey::ZOR::CUSTOMIZATION_DOWNLOAD_FAILED_TITLE,
                                 .text = LocKey::ZOR::CUSTOMIZATION_DOWNLOAD_FAILED_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                 .button1 = {LocKey::ZOR::OK}};
  downloader = nullptr;
  if (isThere) return;
  _isDownloading = false;
  _onDownloadProgress.Trigger(1.0f);
  const auto ui = ZAVUIManagerBase::instance();
  if (ui->IsShowingUI<ZORCustomizePickerController>()) ui->ShowPrompt(kFailed);
}

void ZORDynamicContentBackgroundDefinition::DoUpdate(ZORTimeVals argTimeVals) {
  if (!_isDownloading) return;
  engine::FrameWait::AtMost(0.1);  // keeps the progress bar moving
  secondsSinceDownloadStarted += argTimeVals.deltaRealTime();
  const float loaded = downloader ? downloader->downloadProgress() : 1.0f;
  const float progress = std::min(loaded, secondsSinceDownloadStarted / DL_MIN_DURATION);
  if (progress >= 1.0f && !downloader) {
    _isDownloading = false;
    _shouldShowTapToView = true;
    _onDownloadProgress.Trigger(1.0f);
    _onDownloadProgress.ClearAll();
  } else if (progress > lastUpdateDownloadProgress + DL_PROGRESS_GRANULARITY) {
    lastUpdateDownloadProgress = progress;
    _onDownloadProgress.Trigger(progress);
  }
}

}  // namespace ZOR
