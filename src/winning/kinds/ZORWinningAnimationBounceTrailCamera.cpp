#include "winning/kinds/ZORWinningAnimationBounceTrailCamera.h"

#include "app/ZORGameManagerBase.h"
#include "cards/ZORCard.h"
#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_COMPONENT(ZORWinningAnimationBounceTrailCamera)

void ZORWinningAnimationBounceTrailCamera::OnStart() {
  const glm::ivec2 size = engine::Screen::size();
  // The buffer has the size of the screen. So its pixels are never scaled, and need no filter.
  accumulationBuffer = engine::RenderTarget::Create(size.x, size.y, engine::RenderTarget::Depth::None,
                                                    {.filter = engine::FilterMode::Point});
  engine::Graphics::Clear(*accumulationBuffer);
  renderBlitMaterial = engine::Material::CopyOf(renderBlitMaterial);  // color() must change only this copy
  lastTimeAccumulated = engine::Clock::time();
  if (const auto table = ZORGameManagerBase::instance()->gameCamera)
    ourCamera->orthographicSize(table->orthographicSize());
  ourCamera->beforeDraw += {this, &ZORWinningAnimationBounceTrailCamera::DrawTrails};
}

void ZORWinningAnimationBounceTrailCamera::OnDestroyed() {
  if (accumulationBuffer) accumulationBuffer->Destroy();
}

void ZORWinningAnimationBounceTrailCamera::AddTrackingItem(engine::Ref<ZORCard> card) {
  card->object()->layer(object()->layer());
  activeItems.push_back(card);
}

void ZORWinningAnimationBounceTrailCamera::RemoveItem(engine::Ref<ZORCard> card) {
  std::erase(activeItems, card);
}

void ZORWinningAnimationBounceTrailCamera::DrawTrails(engine::Camera& camera) {
  if (engine::Clock::time() - lastTimeAccumulated > timeBetweenAccumulate) {
    lastTimeAccumulated = engine::Clock::time();
    DrawCopies(camera);
    hasRendered = true;
  }
  if (!hasRendered) return;
  const engine::Rect screen{0.0f, 0.0f, static_cast<float>(engine::Screen::width()),
                            static_cast<float>(engine::Screen::height())};
  engine::Graphics::DrawTexture(nullptr, screen, accumulationBuffer, renderBlitMaterial);
}

void ZORWinningAnimationBounceTrailCamera::DrawCopies(const engine::Camera& camera) {
  for (const engine::Ref<ZORCard>& card : activeItems) {
    const ZORMeshComponents& shape = card->cardComponents();
    engine::Graphics::DrawMesh(*accumulationBuffer, camera, *shape.filter->sharedMesh(),
                               shape.filter->transform()->localToWorld(), shape.renderer->sharedMaterial());
  }
}

void ZORWinningAnimationBounceTrailCamera::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("renderBlitMaterial", renderBlitMaterial);
  fields.Needs("ourCamera", ourCamera);
}

}  // namespace ZOR
