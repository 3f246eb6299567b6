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

// Lets a screen leave as if it were poured into a button: it takes a photograph of the screen, which can then go at
// once, and bends and shrinks that. Its raw image fills the canvas.
//
//   effect->SetupEffect(*view, true);
//   effect->PlayEffectAnimation(button, {this, &Menu::OnGone});
class ZAVUIGenieEffect : public engine::Component {
 public:
  // Answers the canvas of the view: below it the effect has to stand.
  engine::Ref<engine::Transform> SetupEffect(const engine::RectTransform& view, bool argShowImmediately);
  // Plays once for each photograph. Without argEndRect it goes where the last one went, without a duration it takes its
  // own.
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

  float UITextureResolutionScale = 0.7071f;                          // half the pixels of the screen
  float viewRenderingExpansion = 1.02f;                              // room round the view
  engine::Curve horizontalShapeCurve{{{0.0f, 1.0f}, {1.0f, 0.0f}}};  // from the width of the view to that of the end
  engine::Curve shapeWarpLerpCurve{{{0.0f, 0.0f}, {0.25f, 1.0f}}};   // over the whole time
  engine::Curve scrollLerpCurve{{{0.2f, 0.0f}, {1.0f, 1.0f}}};
  float animationDurationSeconds = 1.0f;
  ZORTweenerBaseTweenEasing animationEasing = ZORTweenerBaseTweenEasing::Linear;
  std::shared_ptr<engine::Material> baseMaterial;
  std::shared_ptr<engine::Material> runtimeMaterial;
  std::shared_ptr<engine::Texture> renderedUITexture;
  engine::Ref<engine::RawImage> rawImage;
};

}  // namespace ZOR
