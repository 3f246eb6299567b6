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

// The light round a card or stack.
class ZORHintCardGlow final : public engine::Component {
 public:
  static engine::Ref<ZORHintCardGlow> CreateHintCardGlow(const std::shared_ptr<engine::Material>& argGlowMaterial,
                                                         engine::Ref<engine::Transform> argParent);

  // Shared with no other glow, since it holds the colour.
  engine::Mesh& mesh() const;
  // From 0 to 1; seen from now on.
  void SetAlpha(float alpha);

  engine::Ref<engine::MeshRenderer> glowRenderer;
  engine::Ref<engine::MeshFilter> glowFilter;

 protected:
  void OnEnable() override;
  void OnDisable() override;
};

// The ghost of a card, which shows where that could go.
class ZORHintCard final : public ZORCard {
 public:
  static engine::Ref<ZORHintCard> CreateHintCardFromSource(const ZORCard& argSourceCard,
                                                           const std::shared_ptr<engine::Material>& argGlowMaterial);

  engine::Ref<ZORHintCardGlow> hintGlow;

  std::string ToString() const override;
};

}  // namespace ZOR
