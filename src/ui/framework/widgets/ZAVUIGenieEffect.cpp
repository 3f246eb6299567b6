#include "ui/framework/widgets/ZAVUIGenieEffect.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORLogger.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZAVUIGenieEffect)

namespace {

const engine::ShaderProperty kTextureBounds("_TextureBounds");
const engine::ShaderProperty kStartRect("_StartRect");
const engine::ShaderProperty kEndRect("_EndRect");
const engine::ShaderProperty kShapeCurve("_XShapeCurveTex");
const engine::ShaderProperty kShapeWarpFactor("_ShapeWarpFactor");
const engine::ShaderProperty kScrollFactor("_ScrollFactor");

// Position and size of a rectangle as fractions of the camera's picture. The rectangle is first scaled around its
// middle.
glm::vec4 ScreenFractions(const engine::RectTransform& rectangle, const engine::Camera& camera, float growth = 1.0f) {
  const engine::Rect rect = RectTransformExtensions::GetScreenSpaceRect(rectangle, camera);
  const glm::vec2 screen(camera.pixelWidth(), camera.pixelHeight());
  const glm::vec2 size = rect.size() * growth;
  return {(rect.center() - size * 0.5f) / screen, size / screen};
}

engine::Ref<engine::Canvas> CanvasOf(const engine::RectTransform& view) {
  const engine::Ref<ZAVUIManagerBase> ui = ZAVUIManagerBase::instance();
  for (const ZORCanvasPair& pair : ui->GetAllCanvases()) {
    if (view.IsChildOf(pair.item1->transform())) return pair.item1;
  }
  ZORLogger::LogError(
      "ZAVUIGenieEffect - Unable to find CanvasPair for given view! Defaulting to root; effect will likely be "
      "invisible!");
  return ui->uiRootCanvas.item1;
}

// Moves a part of a canvas onto a layer of its own, so that a camera can draw this part alone. The destructor moves the
// part back.
class PhotographedPart {
 public:
  PhotographedPart(engine::SceneObject& view, engine::Canvas& canvas, int layer)
      : _view(view), _canvas(canvas), _mode(canvas.mode()), _layer(view.layer()) {
    _canvas.mode(engine::CanvasMode::World);
    if (!_view.GetComponent<engine::Canvas>()) _added = _view.AddComponent<engine::Canvas>();
    _view.layer(layer);
  }
  ~PhotographedPart() {
    _view.layer(_layer);
    if (_added) _added->Destroy();
    _canvas.mode(_mode);
  }
  PhotographedPart(const PhotographedPart&) = delete;
  PhotographedPart& operator=(const PhotographedPart&) = delete;

 private:
  engine::SceneObject& _view;
  engine::Canvas& _canvas;
  const engine::CanvasMode _mode;
  const int _layer;
  engine::Ref<engine::Canvas> _added;
};

}  // namespace

void ZAVUIGenieEffect::OnWake() {
  rawImage = GetComponent<engine::RawImage>();
  runtimeMaterial = engine::Material::CopyOf(baseMaterial);
  rawImage->material(runtimeMaterial);
  rawImage->enabled(false);
}

engine::Ref<engine::Transform> ZAVUIGenieEffect::SetupEffect(const engine::RectTransform& view,
                                                             bool argShowImmediately) {
  const engine::Ref<engine::Canvas> canvas = CanvasOf(view);
  const PhotographedPart part(*view.object(), *canvas, UI_RTT_LAYER_INDEX);
  RenderUIViewToTexture(view, *canvas->rectTransform());
  runtimeMaterial->SetVector(kStartRect, ScreenFractions(view, *canvas->worldCamera(), viewRenderingExpansion));
  runtimeMaterial->SetTexture(kShapeCurve, ConvertCurveToTexture(horizontalShapeCurve, CURVE_TEXTURE_RESOLUTION));
  rawImage->texture(renderedUITexture);
  if (argShowImmediately) rawImage->enabled(true);
  return canvas->transform();
}

// Draws the view into a texture, with a temporary camera that sees exactly the view.
void ZAVUIGenieEffect::RenderUIViewToTexture(const engine::RectTransform& view, const engine::RectTransform& canvas) {
  const engine::Rect place = RectTransformExtensions::GetWorldSpaceRect(view);
  const glm::vec2 share = place.size() / RectTransformExtensions::GetWorldSpaceRect(canvas).size();
  const float scale = std::max(share.x, share.y) * UITextureResolutionScale;
  const glm::vec2 pixels = glm::floor(engine::Screen::size() * scale);
  const auto photograph = engine::RenderTarget::Create(static_cast<int>(pixels.x), static_cast<int>(pixels.y),
                                                       engine::RenderTarget::Depth::None,
                                                       {.mipMaps = true, .filter = engine::FilterMode::Trilinear});

  const engine::Ref<engine::Camera> uiCamera = canvas.GetComponent<engine::Canvas>()->worldCamera();
  const glm::vec2 size = place.size() * viewRenderingExpansion;
  const float height = std::max(size.y, size.x / photograph->size().x * photograph->size().y);
  const engine::Ref<engine::SceneObject> object = engine::SceneObject::Create("ZOR_UI_GENIE__TEMP_RT_CAM");
  object->transform()->position({place.center(), uiCamera->transform()->position().z});
  const engine::Ref<engine::Camera> camera = object->AddComponent<engine::Camera>();
  camera->CopyFrom(*uiCamera);
  camera->enabled(false);
  camera->orthographicSize(height * 0.5f);
  camera->cullingMask(1u << UI_RTT_LAYER_INDEX);
  camera->clearFlags(engine::ClearFlags::Color);
  camera->backgroundColor(engine::Color::Clear);
  camera->targetTexture(photograph);
  camera->Render();
  runtimeMaterial->SetVector(kTextureBounds, ScreenFractions(view, *camera, viewRenderingExpansion));
  object->Destroy();
  renderedUITexture = photograph;
}

std::shared_ptr<engine::Texture> ZAVUIGenieEffect::ConvertCurveToTexture(const engine::Curve& curve,
                                                                         int32_t resolution) {
  const auto texture = engine::Texture::Create(resolution, 1, {.format = engine::TextureFormat::R8});
  for (int32_t i = 0; i < resolution; ++i) {
    const float value = curve.Evaluate(static_cast<float>(i) / static_cast<float>(resolution));
    texture->pixels()[static_cast<size_t>(i)] = static_cast<uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255.0f);
  }
  texture->Apply(engine::Pixels::Drop);
  return texture;
}

std::shared_ptr<ZORGenericTweener> ZAVUIGenieEffect::PlayEffectAnimation(
    const engine::Ref<engine::RectTransform>& argEndRect, engine::Callback<> onAnimationCompleted,
    float argOverrideDuration) {
  const float duration = argOverrideDuration > 0.0f ? argOverrideDuration : animationDurationSeconds;
  const auto tween =
      engine::Make<ZORGenericTweener>(ZORGenericTweener::PerformTweenFunction(this, &ZAVUIGenieEffect::ShowProgress),
                                      ZORTweenTiming{.duration = duration, .easing = animationEasing});
  tween->onTweenBegan += {this, [this, argEndRect] { Begin(argEndRect); }};
  tween->onTweenCompleted += {this, [this, onAnimationCompleted] { End(onAnimationCompleted); }};
  tween->Start();
  return tween;
}

void ZAVUIGenieEffect::Begin(const engine::Ref<engine::RectTransform>& endRect) {
  if (endRect) {
    runtimeMaterial->SetVector(kEndRect, ScreenFractions(*endRect, *ZAVUIManagerBase::instance()->uiCamera));
  }
  rawImage->enabled(true);
}

void ZAVUIGenieEffect::ShowProgress(float factor) {
  runtimeMaterial->SetFloat(kShapeWarpFactor, shapeWarpLerpCurve.Evaluate(factor));
  runtimeMaterial->SetFloat(kScrollFactor, scrollLerpCurve.Evaluate(factor));
}

void ZAVUIGenieEffect::End(const engine::Callback<>& onAnimationCompleted) {
  rawImage->enabled(false);
  Cleanup();
  DelegateExtensions::InvokeNullCheck(onAnimationCompleted);
}

void ZAVUIGenieEffect::Cleanup() {
  if (rawImage) rawImage->texture(nullptr);
  if (runtimeMaterial) runtimeMaterial->SetTexture(kShapeCurve, nullptr);
  renderedUITexture = nullptr;
}

void ZAVUIGenieEffect::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("UITextureResolutionScale", UITextureResolutionScale);
  fields("viewRenderingExpansion", viewRenderingExpansion);
  fields("horizontalShapeCurve", horizontalShapeCurve);
  fields("shapeWarpLerpCurve", shapeWarpLerpCurve);
  fields("scrollLerpCurve", scrollLerpCurve);
  fields("animationDurationSeconds", animationDurationSeconds);
  fields("animationEasing", animationEasing);
  fields.Needs("material", baseMaterial);
}

}  // namespace ZOR
