#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Graphic;
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

// Draws an outline around the shape of a picture: solid near the picture, blurred further out. The outline is made by
// the graphics device and made again only when the picture or its size changes. Devices that can't make outlines show
// none.
// This game doesn't use the class.
class ZOROutlineEffectBase : public engine::Component {
 public:
  engine::Color outlineColor;
  bool multiplyColorWithTargetColor = true;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual engine::Ref<engine::Graphic> FindTarget() const = 0;
  // The rectangle of the visible picture, in the coordinates of its object.
  virtual engine::Rect PictureRect() const;

  void OnWake() override { targetImage = FindTarget(); }
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroyed() override { CleanupOutline(); }
  void OnLateFrame() override;
  void OnRectChanged() override;

 private:
  static constexpr float MIN_JFA_DISTANCE = 2.0f;  // in pixels of the outline's texture
  static constexpr float MIN_OUTLINE_TEXELS_PER_PIXEL = 0.1f;
  static constexpr float MAX_OUTLINE_TEXELS_PER_PIXEL = 2.0f;
  static constexpr float MIN_OUTLINE_TEXTURE_SIZE = 64.0f;
  static constexpr float MAX_OUTLINE_TEXTURE_SIZE = 1024.0f;
  static constexpr float PERCENTAGE_THRESHOLD_FOR_IMMEDIATE_WORLD_SIZE_RERENDER = 0.5f;
  static constexpr int64_t NUM_FRAMES_BEFORE_DELAYED_WORLD_SIZE_RERENDER = 15;
  static constexpr int32_t MAX_FAILED_RENDERING_ATTEMPTS_BEFORE_DISABLE = 5;
  static constexpr int32_t MAX_DISABLED_EFFECTS_DUE_TO_FAILURE_BEFORE_GLOBAL_DISABLE = 5;
  static constexpr int32_t BLUR_PASS_MAX_SAMPLE_COUNT = 127;

  bool ShouldShowOutline() const;
  void SetupOutline();
  void CleanupOutline();
  void RenderOutline();
  bool TryToRender();
  void OnRenderingFailed();
  std::shared_ptr<engine::Texture> Generate(const std::shared_ptr<engine::Texture>& picture, glm::vec2 size,
                                            float texelsPerUnit) const;

  // In units of the canvas.
  float solidOutlineSize = 25.0f;
  float blurryOutlineExtraSize = 25.0f;
  // The outline begins a little inside the picture, so that there is no gap. In pixels of the outline's texture.
  float cutoutFadeWidthTexels = 2.0f;
  float cutoutInsetPercent = 0.75f;  // a share of cutoutFadeWidthTexels
  float cutoutInsetExtraTexels = 0.0f;
  bool cutoutDisable = false;  // true: the outline's colour also lies behind the picture

  engine::Ref<engine::Graphic> targetImage;
  engine::Ref<engine::RawImage> outlineImage;
  std::shared_ptr<engine::Texture> lastTargetTexture;
  glm::vec2 lastWorldSizeRendered{0.0f};
  // The frame of the last small change of size, or -1 when there was none since the outline was drawn.
  int64_t worldSizeChangeRenderFramecount = -1;
  bool needsRendering = false;
  int32_t numFailedRenderingAttempts = 0;
  bool isInstanceDisabledDueToFailure = false;
};

// Draws an outline around an Image.
class ZOROutlineEffect : public ZOROutlineEffectBase {
 protected:
  engine::Ref<engine::Graphic> FindTarget() const override;
  engine::Rect PictureRect() const override;
};

// Draws an outline around a RawImage.
class ZORRawImageOutlineEffect : public ZOROutlineEffectBase {
 protected:
  engine::Ref<engine::Graphic> FindTarget() const override;
};

}  // namespace ZOR
