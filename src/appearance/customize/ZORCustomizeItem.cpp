#include "appearance/customize/ZORCustomizeItem.h"

#include <algorithm>

#include "appearance/ZORDynamicContentManager.h"
#include "appearance/customize/ZAVIDownloadableDefinition.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "foundation/ZORAvailable.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

// From here on the download counts as complete, despite rounding.
constexpr float FULL_PROGRESS = 0.99f;

void Show(const engine::Ref<engine::SceneObject>& part, bool isShown) {
  if (part) part->SetActive(isShown);
}

}  // namespace

ENGINE_COMPONENT(ZORCustomizeItem)

void ZORCustomizeItem::OnWake() {
  if (targetButton) targetButton->onClick.Subscribe({this, &ZORCustomizeItem::OnPointerClick});
}

void ZORCustomizeItem::LoadViewForData(engine::Ref<ZORResourceDefinition> option,
                                       const ZORCustomizationOptions& options, glm::vec2 size) {
  _model = option;
  Show(darkModeIcon, options.IsDarkModeAvailable() && options.IsResourceDefinitionForDarkMode(*option));
  Show(puzzlePieceIcon, option->IsPuzzleUnlockOption() && !option->IsPuzzleGalleryPuzzle);
  Show(lockedShade, option->IsLocked || option->IsInProgress);
  Show(lockedIcon, option->IsLocked && !option->IsInProgress);
  Show(progressCount, option->IsInProgress);
  if (progressCountText) {
    progressCountText->text(std::to_string(option->currProgressAmount) + " / " +
                            std::to_string(option->fullProgressAmount));
  }

  std::vector<std::string> names = option->GetCustomizationUIAssetNames(ZAVUIManagerBase::currentLayout().orientation);
  if (options.reverseCardFaceOrder && option.As<ZORCardFaceDefinition>()) std::reverse(names.begin(), names.end());
  ShowPictures(*option, names, size);

  const auto download = _model.As<ZAVIDownloadableDefinition>();
  if (download && download->needsMainAssetDownload()) {
    download->onDownloadProgress().Subscribe({this, &ZORCustomizeItem::HandleDownloadProgressUpdate});
  }
  UpdateUiForDownloadState();
}

void ZORCustomizeItem::ShowCards(ZORResourceDefinition& look, std::vector<std::string> names) {
  const glm::vec2 size = targetImages.front()->rectTransform()->rect().size();
  ZORCardLayoutDefinition::matchWidthHeight(ZAVUIManagerBase::instance()->UIToScreenSpace(size));
  if (names.empty()) names = look.GetCustomizationUIAssetNames(ZAVUIManagerBase::currentLayout().orientation);
  ShowPictures(look, names, size);
}

void ZORCustomizeItem::ShowPictures(ZORResourceDefinition& look, const std::vector<std::string>& names,
                                    glm::vec2 size) {
  const auto* background = dynamic_cast<const ZORBackgroundDefinition*>(&look);
  loadedImageAssets.clear();
  for (size_t i = 0; i < targetImages.size(); ++i) {
    engine::RawImage& image = *targetImages[i];
    ZORAsset<engine::Texture> picture = i < names.size() ? look.LoadAsset(names[i]) : ZORAsset<engine::Texture>();
    image.enabled(picture.isLoaded());
    if (!picture) {
      engine::LogError(engine::Format("ZORCustomizeItem - Unable to load the image {0} from AssetBundlePath {1}",
                                      i < names.size() ? names[i] : "", look.GetRelativeAssetBundlePath()));
      continue;
    }
    image.texture(picture.asset());
    if (background) image.uvRect(background->GetUVRectForThumbnails(size.x, size.y));
    loadedImageAssets.push_back(std::move(picture));
  }
}

void ZORCustomizeItem::ReplaceImageTexture(std::shared_ptr<engine::Texture> argTexture) {
  engine::RawImage& image = *targetImages.front();
  image.enabled(argTexture != nullptr);
  image.texture(std::move(argTexture));
  image.uvRect({0.0f, 0.0f, 1.0f, 1.0f});
}

void ZORCustomizeItem::SetImageTextureColor(const engine::Color& color) {
  for (const auto& image : targetImages) image->color(color);
}

engine::Color ZORCustomizeItem::GetImageTextureColor() const {
  return targetImages.front()->color();
}

void ZORCustomizeItem::SetRaycastTargetingEnabled(bool isEnabled) {
  if (targetButton) targetButton->GetComponent<engine::Graphic>()->takesTouches(isEnabled);
}

void ZORCustomizeItem::SetSelected(bool isSelected) {
  Show(selectedFrame, isSelected);
}

void ZORCustomizeItem::UpdateUiForDownloadState() {
  const auto download = _model.As<ZAVIDownloadableDefinition>();
  const bool isToView = download && download->shouldShowTapToView();
  const bool isToLoad = download && !isToView && download->needsMainAssetDownload();
  const bool isLoading = isToLoad && download->isDownloading();
  Show(parentDownloadingOverlay, isToView || isToLoad);
  if (!isToView && !isToLoad) return;
  Show(downloadIcon, isToLoad && !isLoading);
  sliderDownloadProgress->object()->SetActive(isLoading);
  if (isLoading) sliderDownloadProgress->value(download->downloadProgress());
  lblDownloadStatus->text(ZORLocalization::Get(isToView    ? LocKey::ZOR::CUSTOMIZATION_TAP_TO_USE
                                               : isLoading ? LocKey::ZOR::CUSTOMIZATION_DOWNLOADING
                                                           : LocKey::ZOR::CUSTOMIZATION_TAP_TO_DOWNLOAD));
}

void ZORCustomizeItem::HandleDownloadProgressUpdate(float progress) {
  if (progress < FULL_PROGRESS) {
    sliderDownloadProgress->value(progress);
  } else {
    UpdateUiForDownloadState();  // the download has ended or failed
  }
}

void ZORCustomizeItem::OnPointerClick() {
  const auto download = _model.As<ZAVIDownloadableDefinition>();
  if (!download || !download->needsMainAssetDownload()) {
    itemClicked(this);
    return;
  }
  const auto downloads = Available<ZORDynamicContentManager>();
  if (!downloads || download->isDownloading()) return;
  downloads->StartDownload(download);
  UpdateUiForDownloadState();
}

void ZORCustomizeItem::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("targetButton", targetButton);
  fields("targetImages", targetImages);
  fields("selectedFrame", selectedFrame);
  fields("darkModeIcon", darkModeIcon);
  fields("puzzlePieceIcon", puzzlePieceIcon);
  fields("lockedShade", lockedShade);
  fields("lockedIcon", lockedIcon);
  fields("progressCount", progressCount);
  fields("progressCountText", progressCountText);
  fields("parentDownloadingOverlay", parentDownloadingOverlay);
  fields("downloadIcon", downloadIcon);
  fields("lblDownloadStatus", lblDownloadStatus);
  fields("sliderDownloadProgress", sliderDownloadProgress);
}

}  // namespace ZOR
