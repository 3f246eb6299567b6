#pragma once

#include <memory>
#include <string>

#include "cards/ZORCard.h"

namespace engine {
class Material;
class Mesh;
class MeshFilter;
class MeshRenderer;
}  // namespace engine

namespace ZOR {

// The glow around a card or stack, for hints.
class ZORHintCardGlow final : public engine::Component {
 public:
  static engine::Ref<ZORHintCardGlow> CreateHintCardGlow(const std::shared_ptr<engine::Material>& argGlowMaterial,
                                                         engine::Ref<engine::Transform> argParent);

  // Each glow has its own mesh, since the mesh contains the glow's colour.
  engine::Mesh& mesh() const;
  // alpha goes from 0 to 1. Also switches the glow on.
  void SetAlpha(float alpha);

  engine::Ref<engine::MeshRenderer> glowRenderer;
  engine::Ref<engine::MeshFilter> glowFilter;

 protected:
  void OnEnable() override;
  void OnDisable() override;
};

// A copy of a card. Hints let the copy fly to the place where the card could go.
class ZORHintCard final : public ZORCard {
 public:
  static engine::Ref<ZORHintCard> CreateHintCardFromSource(const ZORCard& argSourceCard,
                                                           const std::shared_ptr<engine::Material>& argGlowMaterial);

  engine::Ref<ZORHintCardGlow> hintGlow;

  std::string ToString() const override;
};

}  // namespace ZOR
