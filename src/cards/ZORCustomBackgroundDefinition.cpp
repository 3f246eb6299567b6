#include "cards/ZORCustomBackgroundDefinition.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Format.h"
#include "engine/storage/Files.h"
#include "foundation/ZORAssetLoaders.h"

namespace ZOR {

namespace {

constexpr const char* CUSTOM_BACKGROUND_BASE_FILE_NAME = "CustomBackground_{0}.jpg";
constexpr const char* LANDSCAPE_NAME = "ls";
constexpr const char* PORTRAIT_NAME = "por";
constexpr const char* THUMBNAIL_ENDING = "_thumb";

std::string PathOf(const std::string& orientation) {
  return engine::Folders::Data() + "/" + engine::Format(CUSTOM_BACKGROUND_BASE_FILE_NAME, orientation);
}

}  // namespace

ZORCustomBackgroundDefinition::ZORCustomBackgroundDefinition() {
  PopulateInfo(CUSTOM_BACKGROUND_ID, "CustomBackground", CUSTOM_BACKGROUND_ID);
  scaleMode = BgScaleMode::ScaleToFit;  // the pictures are made in the size of the screen
  verticalJustification = BgLandscapeCropMode::Center;
  // These colours of locked cards, panels and buttons suit any photo.
  lockedPaper = {0.75f, 0.77f, 0.8f};
  tone = "night";
}

std::string ZORCustomBackgroundDefinition::GetLandscapeName() {
  return PathOf(LANDSCAPE_NAME);
}

std::string ZORCustomBackgroundDefinition::GetPortraitName() {
  return PathOf(PORTRAIT_NAME);
}

std::string ZORCustomBackgroundDefinition::GetLandscapeThumbnailName() {
  return PathOf(std::string(LANDSCAPE_NAME) + THUMBNAIL_ENDING);
}

std::string ZORCustomBackgroundDefinition::GetPortraitThumbnailName() {
  return PathOf(std::string(PORTRAIT_NAME) + THUMBNAIL_ENDING);
}

bool ZORCustomBackgroundDefinition::IsActive() const {
  return std::filesystem::exists(GetLandscapeName()) && std::filesystem::exists(GetPortraitName());
}

std::string ZORCustomBackgroundDefinition::GetRelativeAssetBundlePath() const {
  return ZAVUIManagerBase::isPortrait() ? GetPortraitName() : GetLandscapeName();
}

std::vector<std::string> ZORCustomBackgroundDefinition::GetCustomizationUIAssetNames(
    ZORLayoutOrientations argForOrientation) const {
  return {argForOrientation == ZORLayoutOrientations::Portrait ? GetPortraitThumbnailName()
                                                               : GetLandscapeThumbnailName()};
}

ZORAsset<engine::Texture> ZORCustomBackgroundDefinition::LoadAsset(const std::string& argAssetName) {
  auto picture = ZORFileAssetLoader::LoadTexture(argAssetName, {.format = engine::TextureFormat::RGB8});
  if (picture) aspectRatios[argAssetName] = picture.asset()->size().x / picture.asset()->size().y;
  return picture;
}

engine::Rect ZORCustomBackgroundDefinition::GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const {
  const auto known = aspectRatios.find(GetRelativeAssetBundlePath());
  const float aspectRatio = known == aspectRatios.end() ? 1.0f : known->second;
  const float wider = argTargetWidth / argTargetHeight / aspectRatio;
  const float width = std::min(wider, 1.0f), height = std::min(1.0f / wider, 1.0f);
  return {(1.0f - width) / 2.0f, (1.0f - height) / 2.0f, width, height};
}

engine::Rect ZORCustomBackgroundDefinition::GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const {
  return GetUVRectForBackgroundAspectRatio(BgScaleMode::Crop, argTargetWidth / argTargetHeight);
}

}  // namespace ZOR
