#pragma once

#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZORAsset.h"

namespace engine {
class MeshFilter;
class MeshRenderer;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORBackgroundDefinition;

// The picture behind everything, on the quad of its own object.
class ZORBackground final : public engine::Component {
 public:
  // Missing: the old picture stays, without its tint.
  void ChangeBackground(engine::Ref<ZORBackgroundDefinition> argDefinition, float argWidth, float argHeight);
  // To another screen.
  void SetBackgroundDimensions(float argWidth, float argHeight);
  void ReloadBackground();
  void SetBackgroundTexture(std::shared_ptr<engine::Texture> argTexture, const engine::Color& argTint);
  void SetBackgroundColor(const engine::Color& argColor);

  engine::Ref<engine::MeshRenderer> meshRenderer() const;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::MeshFilter> meshFilter() const;

  engine::Ref<ZORBackgroundDefinition> bgDefinition;
  ZORAsset<engine::Texture> loadedBackgroundAsset;
};

}  // namespace ZOR
