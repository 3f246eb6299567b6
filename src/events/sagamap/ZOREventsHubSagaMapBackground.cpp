#include "events/sagamap/ZOREventsHubSagaMapBackground.h"

#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventsHubSagaMapBackground)

void ZOREventsHubSagaMapBackground::UpdateBackgroundWithConfigData(const ZOREventsHubSagaMapConfigData& config) {
  engine::Material::Globals().SetColor("_DuskLight", config.GetDuskLight());
  const std::shared_ptr<engine::Sprite> sprite = config.GetBackgroundSpriteIfAny();
  backgroundSpriteRenderer->object()->SetActive(sprite != nullptr);
  backgroundVignette->object()->SetActive(sprite != nullptr);
  if (!sprite) return;
  backgroundSpriteRenderer->sprite(sprite);
  // Colours the dark edges to match the background, since other colours would look grey there.
  if (const auto* colors = config.GetNodeColorsIfAny(ZORSagaMapNodeType::Normal)) {
    engine::Color edges = colors->nodeShadowColor;
    edges.a = backgroundVignette->color().a;
    backgroundVignette->color(edges);
  }
}

void ZOREventsHubSagaMapBackground::ResizeWithRect(const engine::Rect& area) {
  backgroundSpriteRenderer->size(area.size());
  backgroundVignette->size(area.size());
}

void ZOREventsHubSagaMapBackground::UpdateMaterialOffset(float offset) {
  if (!backgroundSpriteRenderer->isActiveAndEnabled()) return;
  if (!backgroundMaterial) backgroundMaterial = backgroundSpriteRenderer->material();
  glm::vec2 drift = backgroundMaterial->mainTextureOffset();
  drift.y = std::fmod(drift.y - scrollSpeed * offset, 1.0f);
  backgroundMaterial->mainTextureOffset(drift);
}

void ZOREventsHubSagaMapBackground::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("backgroundCamera", _backgroundCamera);
  fields.Needs("backgroundSpriteRenderer", backgroundSpriteRenderer);
  fields.Needs("backgroundVignette", backgroundVignette);
  fields("scrollSpeed", scrollSpeed);
}

}  // namespace ZOR
