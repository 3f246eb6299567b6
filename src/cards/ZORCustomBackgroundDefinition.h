#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <string>

#include "cards/playfield/ZORBackgroundDefinition.h"

namespace ZOR {

// The background that a player makes of a photo. ZORImagePickerHandler writes its files: for each orientation of the
// device a picture as large as the screen, and a small one.
class ZORCustomBackgroundDefinition final : public ZORBackgroundDefinition {
 public:
  static constexpr int32_t CUSTOM_BACKGROUND_ID = std::numeric_limits<int32_t>::min();

  ZORCustomBackgroundDefinition();

  static std::string GetLandscapeName();
  static std::string GetPortraitName();
  static std::string GetLandscapeThumbnailName();
  static std::string GetPortraitThumbnailName();

  using ZORBackgroundDefinition::IsActive;
  bool IsActive() const override;  // whether the files of both pictures exist
  std::string GetRelativeAssetBundlePath() const override;
  std::vector<std::string> GetResourceFileNames() const override { return {GetRelativeAssetBundlePath()}; }
  std::vector<std::string> GetCustomizationUIAssetNames(ZORLayoutOrientations argForOrientation) const override;
  ZORAsset<engine::Texture> LoadAsset(const std::string& argAssetName) override;
  // A device that was turned needs the picture for its other orientation. Loading the same picture again costs nothing.
  bool ShouldReloadBackground() const override { return true; }
  engine::Rect GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const override;
  // A window of another shape than the picture shows only the middle of the picture.
  engine::Rect GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const override;

 private:
  std::map<std::string, float> aspectRatios;  // of each picture that was loaded, by its path
};

}  // namespace ZOR
