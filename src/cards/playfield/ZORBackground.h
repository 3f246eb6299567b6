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

// The picture behind the whole table.
class ZORBackground final : public engine::Component {
 public:
  // The old background stays when the new picture can't be loaded. Without a definition, the picture stays and loses
  // its tint.
  void ChangeBackground(engine::Ref<ZORBackgroundDefinition> argDefinition, float argWidth, float argHeight);
  // Fits the picture to another size of the screen.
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
