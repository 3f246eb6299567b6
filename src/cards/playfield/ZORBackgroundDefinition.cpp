#include "cards/playfield/ZORBackgroundDefinition.h"

#include "engine/scene/Transform.h"

namespace ZOR {

engine::Rect ZORBackgroundDefinition::GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const {
  return GetUVRectForBackgroundAspectRatio(scaleMode, argTargetWidth / argTargetHeight);
}

engine::Rect ZORBackgroundDefinition::GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const {
  return GetUVRectForBackgroundAspectRatio(scaleMode, argTargetWidth / argTargetHeight);
}

engine::Rect ZORBackgroundDefinition::GetUVRectForBackgroundAspectRatio(BgScaleMode argMode,
                                                                        float targetAspectRatio) const {
  if (argMode == BgScaleMode::ScaleToFit) return {0.0f, 0.0f, 1.0f, 1.0f};
  constexpr float kFromLeft[] = {0.5f, 0.0f, 1.0f};    // Center, Left, Right
  constexpr float kFromBottom[] = {0.0f, 0.5f, 1.0f};  // Bottom, Center, Top
  float x = kFromLeft[static_cast<size_t>(horizontalJustification)];
  float y = kFromBottom[static_cast<size_t>(verticalJustification)];
  float width, height;
  if (targetAspectRatio > 1.0f) {
    width = 1.0f / xScaleLandscape;
    height = 1.0f / yScaleLandscape / targetAspectRatio;
    x += xCropPercentOffsetLandscape;
    y += yCropPercentOffsetLandscape;
  } else {
    width = targetAspectRatio / xScalePortrait;
    height = 1.0f / yScalePortrait;
    x += xCropPercentOffsetPortrait;
    y += yCropPercentOffsetPortrait;
  }
  return {(1.0f - width) * x, (1.0f - height) * y, width, height};
}

bool ZORBackgroundDefinition::RotateBackgroundIfNeeded(float argWidth, float argHeight,
                                                       engine::Ref<engine::Transform> transformToRotate) const {
  const bool isTurned = argWidth > argHeight && rotationMode == BgRotationMode::RotateInLandscape;
  if (transformToRotate) transformToRotate->localEulerAngles({0.0f, 0.0f, isTurned ? -90.0f : 0.0f});
  return isTurned;
}

std::vector<std::string> ZORBackgroundDefinition::GetCustomizationUIAssetNames(ZORLayoutOrientations) const {
  return {miniAsset};
}

void ZORBackgroundDefinition::Fields(engine::FieldVisitor& fields) {
  ZORResourceDefinition::Fields(fields);
  fields("miniAsset", miniAsset);
  fields("scaleMode", scaleMode);
  fields("rotationMode", rotationMode);
  fields("horizontalJustification", horizontalJustification);
  fields("verticalJustification", verticalJustification);
  fields("xCropPercentOffsetLandscape", xCropPercentOffsetLandscape);
  fields("yCropPercentOffsetLandscape", yCropPercentOffsetLandscape);
  fields("xScaleLandscape", xScaleLandscape);
  fields("yScaleLandscape", yScaleLandscape);
  fields("xCropPercentOffsetPortrait", xCropPercentOffsetPortrait);
  fields("yCropPercentOffsetPortrait", yCropPercentOffsetPortrait);
  fields("xScalePortrait", xScalePortrait);
  fields("yScalePortrait", yScalePortrait);
  fields("backgroundTint", backgroundTint);
  fields("lockedPaper", lockedPaper);
  fields("lockedInk", lockedInk);
  fields("tone", tone);
}

}  // namespace ZOR
