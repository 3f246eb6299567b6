#include "gamelogic/ZORHintCard.h"

#include "engine/core/Format.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

// --- The glow ---

engine::Ref<ZORHintCardGlow> ZORHintCardGlow::CreateHintCardGlow(
    const std::shared_ptr<engine::Material>& argGlowMaterial, engine::Ref<engine::Transform> argParent) {
  const auto object = engine::SceneObject::Create("HintGlow", argParent);
  const ZORMeshComponents components = ZORMeshComponents::AddTo(*object);
  components.renderer->sharedMaterials({argGlowMaterial});
  const auto glow = object->AddComponent<ZORHintCardGlow>();
  glow->glowRenderer = components.renderer;
  glow->glowFilter = components.filter;
  return glow;
}

engine::Mesh& ZORHintCardGlow::mesh() const {
  return *glowFilter->sharedMesh();
}

void ZORHintCardGlow::SetAlpha(float alpha) {
  ZORUtil::SetVertexColor(mesh(), {1.0f, 1.0f, 1.0f, alpha});
  glowRenderer->enabled(true);
}

void ZORHintCardGlow::OnEnable() {
  if (glowRenderer) glowRenderer->enabled(true);
}

void ZORHintCardGlow::OnDisable() {
  if (glowRenderer) glowRenderer->enabled(false);
}

// --- The copy of a card ---

engine::Ref<ZORHintCard> ZORHintCard::CreateHintCardFromSource(
    const ZORCard& argSourceCard, const std::shared_ptr<engine::Material>& argGlowMaterial) {
  const auto object = engine::SceneObject::Create("Hint", argSourceCard.transform()->parent());
  object->layer(argSourceCard.object()->layer());
  const auto card = object->AddComponent<ZORHintCard>();
  card->SetCardGeometry(ZORMeshComponents::AddTo(*object));
  CopyCard(argSourceCard, *card);
  card->hintGlow = ZORHintCardGlow::CreateHintCardGlow(argGlowMaterial, card->transform());
  return card;
}

std::string ZORHintCard::ToString() const {
  return engine::Format("[ZORHintCard: rank={0}, suit={1}]", engine::NameOf(rank()), engine::NameOf(suit()));
}

}  // namespace ZOR
