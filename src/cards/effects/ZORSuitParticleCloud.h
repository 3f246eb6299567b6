#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>

#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZORPool.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace ZOR {

struct ZORTweenTiming;

// Little suits that burst out of the four sides of a box, with a glow behind it.
// This game doesn't use the class.
class ZORSuitParticleCloud final : public engine::Component {
 public:
  enum class ParticleCloudSides : int32_t { Top, Right, Bottom, Left, Total };

  static constexpr engine::Color RED_GLOW_COLOR{1.0f, 0.0f, 0.0f, 0.9f};
  static constexpr engine::Color BLACK_GLOW_COLOR{0.0f, 0.0f, 0.0f, 0.9f};

  // A higher argSpeedScale makes the effect slower. argScale changes how many suits there are, how large they are and
  // how far they fly.
  void EmitSuitParticleCloud(ZORCardSuit argSuitToEmit, glm::vec2 argBoxDimensions, float argSpeedScale,
                             float argScale);

  static const engine::Color& GetColorForSuit(ZORCardSuit argSuit);
  const std::shared_ptr<engine::Material>& GetMaterialForSuit(ZORCardSuit argSuit) const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  using Quad = engine::Ref<engine::MeshRenderer>;
  using Quads = ZORPool<Quad>;

  void InitPool(Quads& pool);
  void EmitGlow(ZORCardSuit suit, glm::vec2 box, float speed);
  void EmitParticle(ParticleCloudSides side, ZORCardSuit suit, glm::vec2 box, float speed, float scale);
  void FadeQuad(const Quad& quad, const engine::Color& from, const engine::Color& to, const ZORTweenTiming& timing);

  // Set in the scene.
  std::shared_ptr<engine::Material> spadesIcon;
  std::shared_ptr<engine::Material> diamondsIcon;
  std::shared_ptr<engine::Material> clubsIcon;
  std::shared_ptr<engine::Material> heartsIcon;
  std::shared_ptr<engine::Material> glowMaterial;
  glm::vec2 glowScale{1.0f};

  Quads suitParticlePool;
  Quads glowPool;
};

}  // namespace ZOR
