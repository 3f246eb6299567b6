#include "cards/effects/ZORSuitParticleCloud.h"

#include "cards/ZORCard.h"
#include "engine/core/Random.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORMeshComponents.h"
#include "tween/ZORBezierCurveTweener.h"
#include "tween/ZORVertexColorTweener.h"

namespace ZOR {

namespace {

using Easing = ZORTweenerBaseTweenEasing;
using Sides = ZORSuitParticleCloud::ParticleCloudSides;

constexpr float kGlowZ = 175.0f;

float Draw(float min, float max) {
  return engine::Random::General().NextFloat(min, max);
}

// Weakens a scale: 2 becomes 1.7, and 0.5 becomes 0.65.
float Dampen(float scale) {
  return 1.0f + (scale - 1.0f) * 0.7f;
}

int32_t DrawCount(Sides side, float scale) {
  const float fewest = side == Sides::Top || side == Sides::Bottom ? 3.0f : 5.0f;
  return engine::Random::General().Next(static_cast<int32_t>(fewest * scale),
                                        static_cast<int32_t>((fewest + 1.0f) * scale));
}

// Returns a random point on a side of the box. `inset` keeps the point away from the corners, `outwards` moves it away
// from the box.
glm::vec3 PointOn(Sides side, glm::vec2 half, float inset, float outwards) {
  const glm::vec2 free = half - inset, edge = half + outwards;
  switch (side) {
    case Sides::Top:
      return {Draw(-free.x, free.x), edge.y, 0.0f};
    case Sides::Bottom:
      return {Draw(-free.x, free.x), -edge.y, 0.0f};
    case Sides::Right:
      return {edge.x, Draw(-free.y, free.y), 0.0f};
    default:
      return {-edge.x, Draw(-free.y, free.y), 0.0f};
  }
}

}  // namespace

ENGINE_COMPONENT(ZORSuitParticleCloud)

void ZORSuitParticleCloud::OnWake() {
  InitPool(suitParticlePool);
  InitPool(glowPool);
}

void ZORSuitParticleCloud::InitPool(Quads& pool) {
  pool.Init({this,
             [this] {
               const auto object = engine::SceneObject::Create("particle", transform());
               return ZORMeshComponents::AddTo(*object).renderer;
             }},
            {this, [](const Quad& quad) { quad->object()->Destroy(); }},
            {this,
             [](const Quad& quad) {
               quad->object()->SetActive(true);
               quad->enabled(true);
             }},
            {this, [](const Quad& quad) { quad->object()->SetActive(false); }});
}

void ZORSuitParticleCloud::EmitSuitParticleCloud(ZORCardSuit argSuitToEmit, glm::vec2 argBoxDimensions,
                                                 float argSpeedScale, float argScale) {
  EmitGlow(argSuitToEmit, argBoxDimensions, argSpeedScale);
  for (const Sides side : {Sides::Top, Sides::Right, Sides::Bottom, Sides::Left}) {
    for (int32_t count = DrawCount(side, Dampen(argScale)); count > 0; --count) {
      EmitParticle(side, argSuitToEmit, argBoxDimensions, argSpeedScale, argScale);
    }
  }
}

void ZORSuitParticleCloud::EmitGlow(ZORCardSuit suit, glm::vec2 box, float speed) {
  const Quad quad = glowPool.Fetch();
  const float height = glowScale.y * box.y;
  quad->transform()->localPosition({0.0f, 0.0f, kGlowZ});
  quad->transform()->localScale({box.x / box.y * glowScale.x * height, height, 1.0f});
  quad->sharedMaterial(glowMaterial);
  const engine::Color color = GetColorForSuit(suit), clear = color.WithAlpha(0.0f);
  const float duration = speed * 1.1f * 0.4f;
  FadeQuad(quad, clear, color, {.duration = duration, .easing = Easing::IOSEaseOut});
  const engine::Callback<> giveBack(this, [this, quad] { glowPool.Return(quad); });
  FadeQuad(quad, color, clear,
           {.duration = duration, .delay = duration, .easing = Easing::IOSEaseOut, .onComplete = giveBack});
}

void ZORSuitParticleCloud::EmitParticle(Sides side, ZORCardSuit suit, glm::vec2 box, float speed, float scale) {
  const float largest = std::max(box.x, box.y);
  const float size = Draw(largest * 0.15f, largest * 0.24f) * Dampen(scale), inset = size * 0.5f;
  const float distance = Draw(largest * 0.17f, largest * 0.24f) * scale;
  const float duration = Draw(speed * 0.8f, speed * 1.1f);
  const glm::vec2 half = box * 0.5f;

  glm::vec3 start = PointOn(side, half, inset, -inset);
  start.z = transform()->localPosition().z;
  const glm::vec3 control{Draw(-half.x - inset, half.x + inset), Draw(-half.y - inset, half.y + inset), 0.0f};
  const glm::vec3 end = PointOn(side, half, inset, distance);

  const Quad quad = suitParticlePool.Fetch();
  quad->sharedMaterial(GetMaterialForSuit(suit));
  quad->transform()->localPosition(start);
  quad->transform()->localScale({size, size, 1.0f});
  ZORBezierCurvePositionTweener::GetPooledTween(start, control, end, quad->transform(), false, {.duration = duration})
      ->Start();
  const engine::Callback<> giveBack(this, [this, quad] { suitParticlePool.Return(quad); });
  FadeQuad(quad, engine::Color::White, engine::Color::White.WithAlpha(0.0f),
           {.duration = duration, .easing = Easing::IOSEaseInOut, .onComplete = giveBack});
}

void ZORSuitParticleCloud::FadeQuad(const Quad& quad, const engine::Color& from, const engine::Color& to,
                                    const ZORTweenTiming& timing) {
  const engine::Ref<engine::Mesh> mesh = quad->GetComponent<engine::MeshFilter>()->sharedMesh();
  ZORVertexColorTweener::GetPooledTween(from, to, mesh, timing)->Start();
}

const engine::Color& ZORSuitParticleCloud::GetColorForSuit(ZORCardSuit argSuit) {
  return ZORCard::GetStandardColorForSuit(argSuit) == ZORCardSuitColor::Red ? RED_GLOW_COLOR : BLACK_GLOW_COLOR;
}

const std::shared_ptr<engine::Material>& ZORSuitParticleCloud::GetMaterialForSuit(ZORCardSuit argSuit) const {
  switch (argSuit) {
    case ZORCardSuit::Diamonds:
      return diamondsIcon;
    case ZORCardSuit::Hearts:
      return heartsIcon;
    case ZORCardSuit::Clubs:
      return clubsIcon;
    default:
      return spadesIcon;
  }
}

void ZORSuitParticleCloud::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("spadesIcon", spadesIcon);
  fields("diamondsIcon", diamondsIcon);
  fields("clubsIcon", clubsIcon);
  fields("heartsIcon", heartsIcon);
  fields("glowMaterial", glowMaterial);
  fields("glowScale", glowScale);
}

}  // namespace ZOR
