#pragma once

#include <cstdint>
#include <memory>

#include "engine/animation/Curve.h"
#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class Material;
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORGenericTweener;

// Makes a closing screen look as if it were sucked into a button. The effect takes a picture of the screen, then bends
// and shrinks this picture. The screen itself can close at once. The effect's raw image must fill the canvas.
//
//   effect->SetupEffect(*view, true);
//   effect->PlayEffectAnimation(button, {this, &Menu::OnGone});
class ZAVUIGenieEffect : public engine::Component {
 public:
  // Takes the picture of the view. Returns the view's canvas, which must become the parent of the effect.
  engine::Ref<engine::Transform> SetupEffect(const engine::RectTransform& view, bool argShowImmediately);
  // Needs a call of SetupEffect each time. Without argEndRect, the effect ends at the same place as the last time. With
  // a duration of 0, the effect lasts animationDurationSeconds.
  std::shared_ptr<ZORGenericTweener> PlayEffectAnimation(const engine::Ref<engine::RectTransform>& argEndRect,
                                                         engine::Callback<> onAnimationCompleted = nullptr,
                                                         float argOverrideDuration = 0.0f);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnDestroyed() override { Cleanup(); }

 private:
  static constexpr int32_t CURVE_TEXTURE_RESOLUTION = 64;
  static constexpr int32_t UI_RTT_LAYER_INDEX = 13;

  static std::shared_ptr<engine::Texture> ConvertCurveToTexture(const engine::Curve& curve, int32_t resolution);
  void RenderUIViewToTexture(const engine::RectTransform& view, const engine::RectTransform& canvas);
  void Begin(const engine::Ref<engine::RectTransform>& endRect);
  void ShowProgress(float factor);
  void End(const engine::Callback<>& onAnimationCompleted);
  void Cleanup();

  float UITextureResolutionScale = 0.7071f;  // gives half as many pixels as the screen has
  float viewRenderingExpansion = 1.02f;      // leaves a small margin around the view
  // The picture's shape on the way to the button: at 1 the picture is as wide as the view, at 0 as wide as the button.
  engine::Curve horizontalShapeCurve{{{0.0f, 1.0f}, {1.0f, 0.0f}}};
  engine::Curve shapeWarpLerpCurve{{{0.0f, 0.0f}, {0.25f, 1.0f}}};  // how far the picture is bent, over time
  engine::Curve scrollLerpCurve{{{0.2f, 0.0f}, {1.0f, 1.0f}}};
  float animationDurationSeconds = 1.0f;
  ZORTweenerBaseTweenEasing animationEasing = ZORTweenerBaseTweenEasing::Linear;
  std::shared_ptr<engine::Material> baseMaterial;
  std::shared_ptr<engine::Material> runtimeMaterial;
  std::shared_ptr<engine::Texture> renderedUITexture;
  engine::Ref<engine::RawImage> rawImage;
};

}  // namespace ZOR
