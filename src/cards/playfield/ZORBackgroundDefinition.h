#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "foundation/ZORResourceDefinition.h"

namespace engine {
class Transform;
}

namespace ZOR {

enum class ZORBgScaleMode : int32_t { Crop, ScaleToFit };
enum class ZORBgRotationMode : int32_t { DontRotate, RotateInLandscape };
enum class ZORBgPortraitCropMode : int32_t { Center, Left, Right };
enum class ZORBgLandscapeCropMode : int32_t { Bottom, Center, Top };

constexpr auto NamesOf(ZORBgScaleMode) {
  using enum ZORBgScaleMode;
  return engine::Names<ZORBgScaleMode>({{"Crop", Crop}, {"ScaleToFit", ScaleToFit}});
}
constexpr auto NamesOf(ZORBgRotationMode) {
  using enum ZORBgRotationMode;
  return engine::Names<ZORBgRotationMode>({{"DontRotate", DontRotate}, {"RotateInLandscape", RotateInLandscape}});
}
constexpr auto NamesOf(ZORBgPortraitCropMode) {
  using enum ZORBgPortraitCropMode;
  return engine::Names<ZORBgPortraitCropMode>({{"Center", Center}, {"Left", Left}, {"Right", Right}});
}
constexpr auto NamesOf(ZORBgLandscapeCropMode) {
  using enum ZORBgLandscapeCropMode;
  return engine::Names<ZORBgLandscapeCropMode>({{"Bottom", Bottom}, {"Center", Center}, {"Top", Top}});
}

// A background that players can choose: a square picture, and which part of the picture each shape of screen shows.
class ZORBackgroundDefinition : public ZORResourceDefinition {
 public:
  using BgScaleMode = ZORBgScaleMode;
  using BgRotationMode = ZORBgRotationMode;
  using BgPortraitCropMode = ZORBgPortraitCropMode;
  using BgLandscapeCropMode = ZORBgLandscapeCropMode;

  static constexpr int32_t PREVIEW_THUMBNAIL_WIDTH = 256;
  static constexpr int32_t PREVIEW_THUMBNAIL_HEIGHT = 256;

  std::string miniAsset;  // the small picture that players see when they choose a background
  BgScaleMode scaleMode = BgScaleMode::Crop;
  BgRotationMode rotationMode = BgRotationMode::DontRotate;  // whether the picture is turned on landscape screens
  // Which part of the picture stays when its sides, or its top and bottom, are cut off.
  BgPortraitCropMode horizontalJustification = BgPortraitCropMode::Center;
  BgLandscapeCropMode verticalJustification = BgLandscapeCropMode::Bottom;
  // The offsets move the visible part of the picture, in fractions of what is cut off. The scales enlarge the picture.
  float xCropPercentOffsetLandscape = 0.0f;
  float yCropPercentOffsetLandscape = 0.0f;
  float xScaleLandscape = 1.0f;
  float yScaleLandscape = 1.0f;
  float xCropPercentOffsetPortrait = 0.0f;
  float yCropPercentOffsetPortrait = 0.0f;
  float xScalePortrait = 1.0f;
  float yScalePortrait = 1.0f;
  engine::Color backgroundTint = engine::Color::White;
  // The colour of locked cards' paper and the brightness of their inks on this background, see
  // assets/shaders/card.glsl.
  engine::Color lockedPaper{0.68f, 0.82f, 0.78f};
  float lockedInk = 0.86f;
  std::string tone = "felt";  // the tone of panels and buttons over this background, see ZORTableTone

  // The part of the picture that a rectangle of this size shows.
  virtual engine::Rect GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const;
  virtual engine::Rect GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const;
  engine::Rect GetUVRectForBackgroundAspectRatio(BgScaleMode argMode, float targetAspectRatio) const;

  // Returns whether a rectangle of this size shows the picture turned, and turns the transform in the same way.
  bool RotateBackgroundIfNeeded(float argWidth, float argHeight,
                                engine::Ref<engine::Transform> transformToRotate = nullptr) const;

  // Whether the picture may have changed since it was loaded.
  virtual bool ShouldReloadBackground() const { return false; }

  std::vector<std::string> GetCustomizationUIAssetNames(ZORLayoutOrientations argForOrientation) const override;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
