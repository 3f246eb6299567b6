#include "cards/atlas/ZORCardLoaderLogic.h"

#include "cards/ZORCard.h"
#include "engine/core/Format.h"
#include "engine/render/Collider.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

namespace {

constexpr int kVerticesOfASide = 4;

std::shared_ptr<engine::Mesh> CreateCardMesh() {
  const auto mesh = engine::Mesh::Create("Card");
  mesh->vertices().resize(2 * kVerticesOfASide);
  mesh->uv().resize(2 * kVerticesOfASide);
  mesh->colors().resize(2 * kVerticesOfASide);
  mesh->normals().assign(kVerticesOfASide, {0.0f, 0.0f, -1.0f});
  mesh->normals().resize(2 * kVerticesOfASide, {0.0f, 0.0f, 1.0f});
  mesh->triangles({0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7});
  return mesh;
}

}  // namespace

ZORCardLoaderLogic::ZORCardLoaderLogic(std::shared_ptr<engine::Material> argCardMaterial, float argColliderScaleFactor)
    : _cardDefaultMaterial(std::move(argCardMaterial)), colliderScaleFactor(argColliderScaleFactor) {}

ZORCardLoaderLogic::~ZORCardLoaderLogic() = default;

void ZORCardLoaderLogic::CreateCard(ZORCard& argCardToCreate) {
  if (argCardToCreate.cardComponents().filter) return;
  argCardToCreate.SetCardGeometry(CreateDoubleSidedQuad(*argCardToCreate.object(), Collider::Box));
  InstantiateCardShadowUnderObject(argCardToCreate);
}

ZORMeshComponents ZORCardLoaderLogic::CreateDoubleSidedQuad(engine::SceneObject& quadGO, Collider argAttachCollider) {
  ZORMeshComponents components;
  components.filter = quadGO.AddComponent<engine::MeshFilter>();
  components.filter->sharedMesh(CreateCardMesh());
  components.renderer = quadGO.AddComponent<engine::MeshRenderer>();
  if (argAttachCollider == Collider::Box) components.collider = quadGO.AddComponent<engine::BoxCollider>();
  return components;
}

void ZORCardLoaderLogic::SetQuadImage(const ZORMeshComponents& argComponents, ZORCardSide argCardSide,
                                      const std::shared_ptr<engine::Material>& argCardMaterial, glm::vec2 argCardSize,
                                      const engine::Rect& argUVCoordinates) const {
  engine::Mesh& mesh = *argComponents.filter->sharedMesh();
  const bool isBack = argCardSide == ZORCardSide::Back;
  const int first = isBack ? kVerticesOfASide : 0;
  // The back is seen from behind, so its left and right are swapped.
  const float left = argCardSize.x * (isBack ? 0.5f : -0.5f), top = argCardSize.y * 0.5f;
  const engine::Rect& uv = argUVCoordinates;
  const glm::vec3 corners[] = {{left, -top, 0.0f}, {left, top, 0.0f}, {-left, top, 0.0f}, {-left, -top, 0.0f}};
  const glm::vec2 places[] = {{uv.x, uv.y}, {uv.x, uv.yMax()}, {uv.xMax(), uv.yMax()}, {uv.xMax(), uv.y}};
  for (int i = 0; i < kVerticesOfASide; ++i) {
    mesh.vertices()[first + i] = corners[i];
    mesh.uv()[first + i] = places[i];
  }
  mesh.RecalculateBounds();
  if (const auto box = argComponents.collider.As<engine::BoxCollider>()) {
    box->size({argCardSize * colliderScaleFactor, 1.0f});
    box->isTrigger(true);
  }
  argComponents.renderer->sharedMaterial(argCardMaterial);
}

std::string ZORCardLoaderLogic::FormatCardFaceName(ZORCardSuit argSuit, ZORCardRank argRank,
                                                   std::string_view argNameFormat) {
  constexpr std::string_view kSuitLetters = "nsdch";
  const std::string suit(1, kSuitLetters[static_cast<size_t>(argSuit) % kSuitLetters.size()]);
  return engine::Format(argNameFormat, suit, static_cast<int32_t>(argRank));
}

glm::vec2 ZORCardLoaderLogic::SizeOf(const engine::Rect& argUVCoordinates, float argWidthHeightRatio,
                                     float argHeight) const {
  if (argWidthHeightRatio > 0.0f) return {argWidthHeightRatio * argHeight, argHeight};
  const glm::vec2 pixels = argUVCoordinates.size() * _cardDefaultMaterial->mainTexture()->size();
  return {pixels.x / pixels.y * argHeight, argHeight};
}

void ZORCardLoaderLogic::InstantiateCardShadowUnderObject(ZORCard& parentCard) {
  if (!sharedShadowMesh) sharedShadowMesh = engine::Mesh::Create("SharedShadowMesh");
  const auto object = engine::SceneObject::Create("Shadow", parentCard.transform());
  object->layer(parentCard.object()->layer());
  ZORMeshComponents components;
  components.filter = object->AddComponent<engine::MeshFilter>();
  components.filter->sharedMesh(sharedShadowMesh);
  components.renderer = object->AddComponent<engine::MeshRenderer>();
  components.renderer->sharedMaterial(_cardDefaultMaterial);
  parentCard.SetShadowGeometry(components);
}

void ZORCardLoaderLogic::UpdateSharedShadowMesh(glm::vec2 argShadowOffset, const engine::Rect& argInnerRectPercent,
                                                const engine::Rect& argUVRect, float argWidthHeightRatio,
                                                float argHeight) {
  if (!sharedShadowMesh) return;
  const glm::vec2 size = SizeOf(argUVRect, argWidthHeightRatio, argHeight);
  const glm::vec2 lowerLeft = argShadowOffset - size * 0.5f;
  const engine::Rect& inner = argInnerRectPercent;
  // The four outer corners of the shadow, each followed by the nearest corner of its empty middle. In fractions from
  // the lower left.
  const float innerTop = 1.0f - inner.y, innerBottom = innerTop - inner.height;
  const glm::vec2 corners[] = {{0.0f, 1.0f}, {inner.x, innerTop},         {0.0f, 0.0f}, {inner.x, innerBottom},
                               {1.0f, 0.0f}, {inner.xMax(), innerBottom}, {1.0f, 1.0f}, {inner.xMax(), innerTop}};
  engine::Mesh& mesh = *sharedShadowMesh;
  mesh.Clear();
  for (const glm::vec2 corner : corners) {
    mesh.vertices().emplace_back(lowerLeft + size * corner, 0.0f);
    mesh.uv().push_back(argUVRect.min() + argUVRect.size() * corner);
  }
  mesh.colors().resize(std::size(corners));
  for (uint32_t side = 0; side < 4; ++side) {
    const uint32_t a = side * 2, b = a + 1, c = (a + 2) % 8, d = c + 1;
    // Each triangle is added once for each direction of view, since a turned card shows its shadow from behind.
    for (const uint32_t corner : {a, b, c, b, d, c, c, b, a, c, d, b}) mesh.triangles().push_back(corner);
  }
  mesh.RecalculateBounds();
}

}  // namespace ZOR
