#pragma once

#include <memory>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZORAsset.h"

namespace engine {
class Texture;
}

namespace ZOR {

class ZORBackgroundDefinition;

// The picture behind everything, on the quad of its own object.
class ZORBackground final : public engine::Component {
 public:
  // When its picture can't be loaded, the old background stays. Without a definition the picture stays, untinted.
  void ChangeBackground(engine::Ref<ZORBackgroundDefinition> argDefinition, float argWidth, float argHeight);
  // For another screen.
  void SetBackgroundDimensions(float argWidth, float argHeight);
  void ReloadBackground();
  void SetBackgroundTexture(std::shared_ptr<engine::Texture> argTexture, const engine::Color& argTint);
  void SetBackgroundColor(const engine::Color& argColor);

 protected:
  void OnWake() override;

 private:
  engine::Ref<ZORBackgroundDefinition> bgDefinition;
  ZORAsset<engine::Texture> loadedBackgroundAsset;
};

}  // namespace ZOR
