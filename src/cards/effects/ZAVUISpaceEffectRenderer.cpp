#include "cards/effects/ZAVUISpaceEffectRenderer.h"

#include "cards/effects/ZORRenderTextureRig.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/RawImage.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZAVUISpaceEffectRenderer)

void ZAVUISpaceEffectRenderer::OnWake() {
  if (targetObjectContainer) PutBeforeRig(*targetObjectContainer);
}

void ZAVUISpaceEffectRenderer::Init(engine::Ref<engine::SceneObject> argObjectToRender) {
  PutBeforeRig(*argObjectToRender->transform());
  if (isActiveAndEnabled()) OnEnable();
}

void ZAVUISpaceEffectRenderer::PutBeforeRig(engine::Transform& content) {
  const auto image = renderTextureImage->rectTransform();
  image->anchorMin(extendedBounds * -0.5f);
  image->anchorMax(glm::vec2(1.0f) + extendedBounds * 0.5f);

  renderTextureRig = engine::Instantiate(renderTextureRigPrefab);
  content.SetParent(renderTextureRig->transform(), engine::Keep::LocalValues);
  content.localPosition(glm::vec3(0.0f));
  content.localScale(glm::vec3(1.0f));
}

engine::Routine ZAVUISpaceEffectRenderer::CoInitializeRenderTextureRigAfterLayoutRebuild() {
  while (!isInitialized) {
    const glm::vec2 size = targetObjectContainer->rect().size();
    const glm::ivec2 resolution(size * ZAVUIManagerBase::GetCanvasScaleFactor() * 2.0f);
    if (resolution.x >= 1 && resolution.y >= 1) {
      renderTextureRig->Initialize(size + extendedBounds, resolution);
      renderTextureRig->SetRenderCameraBackgroundColor(renderCameraBackgroundColor);
      renderTextureImage->texture(renderTextureRig->texture());
      renderTextureImage->color(engine::Color::White);
      renderTextureImage->enabled(true);
      isInitialized = true;
    }
    co_await engine::NextFrame();
  }
}

void ZAVUISpaceEffectRenderer::OnEnable() {
  if (!renderTextureRig) return;
  if (isInitialized) {
    renderTextureRig->object()->SetActive(true);
  } else {
    StartRoutine(CoInitializeRenderTextureRigAfterLayoutRebuild());
  }
}

void ZAVUISpaceEffectRenderer::OnDisable() {
  if (renderTextureRig && isInitialized) renderTextureRig->object()->SetActive(false);
}

void ZAVUISpaceEffectRenderer::OnDestroyed() {
  if (renderTextureRig) renderTextureRig->object()->Destroy();
}

void ZAVUISpaceEffectRenderer::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("renderTextureImage", renderTextureImage);
  fields("targetObjectContainer", targetObjectContainer);
  fields("renderTextureRigPrefab", renderTextureRigPrefab);
  fields("extendedBounds", extendedBounds);
  fields("renderCameraBackgroundColor", renderCameraBackgroundColor);
}

}  // namespace ZOR
