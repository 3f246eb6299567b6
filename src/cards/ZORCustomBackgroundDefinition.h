#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <string>

#include "cards/playfield/ZORBackgroundDefinition.h"

namespace ZOR {

// The background that a player makes of a photo: one picture for each way to hold the device, both as large as the
// screen, and their small versions, in files that whoever picked the photo writes.
class ZORCustomBackgroundDefinition final : public ZORBackgroundDefinition {
 public:
  static constexpr int32_t CUSTOM_BACKGROUND_ID = std::numeric_limits<int32_t>::min();

  ZORCustomBackgroundDefinition();

  static std::string GetLandscapeName();
  static std::string GetPortraitName();
  static std::string GetLandscapeThumbnailName();
  static std::string GetPortraitThumbnailName();

  using ZORBackgroundDefinition::IsActive;
  bool IsActive() const override;  // both pictures are there
  std::string GetRelativeAssetBundlePath() const override;
  std::vector<std::string> GetResourceFileNames() const override { return {GetRelativeAssetBundlePath()}; }
  std::vector<std::string> GetCustomizationUIAssetNames(ZORLayoutOrientations argForOrientation) const override;
  ZORAsset<engine::Texture> LoadAsset(const std::string& argAssetName) override;
  // On a turned device, table, preview and picker each need the photo's other picture. The same one again costs
  // nothing.
  bool ShouldReloadBackground() const override { return true; }
  engine::Rect GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const override;
  // In a window of another shape, the part that fits.
  engine::Rect GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const override;

 private:
  std::map<std::string, float> aspectRatios;  // of the pictures that were loaded
};

}  // namespace ZOR
