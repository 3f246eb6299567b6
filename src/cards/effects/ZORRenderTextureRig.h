#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Texture.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace ZOR {

// A camera that films a small piece of the world into a texture, so that the user interface can show particles and
// meshes in an image. All rigs stand far away from the table and from each other, so no camera sees the things of
// another.
// This game doesn't use the class.
class ZORRenderTextureRig final : public engine::Component {
 public:
  enum class Place : uint8_t { InStack, WhereItIs };

  engine::Ref<engine::Camera> renderTextureCamera() const { return _renderTextureCamera; }

  // argWorldSpaceSize is the part of the world that the camera sees, argResolution the size of the texture in pixels.
  void Initialize(glm::vec2 argWorldSpaceSize, glm::ivec2 argResolution, Place argPlace = Place::InStack,
                  engine::RenderTarget::Depth argTextureDepth = engine::RenderTarget::Depth::None);
  const std::shared_ptr<engine::RenderTarget>& texture() const { return renderTexture; }
  // Returns a copy of the picture that the camera sees now, or null before Initialize.
  std::shared_ptr<engine::Texture> GetSnapshotTexture() const;

  void SetRenderCameraBackgroundColor(const engine::Color& argColor);
  // Adds a second camera that films into the same texture. The camera is destroyed together with the rig.
  void AddRenderTextureCamera(engine::Ref<engine::Camera> argCamera);
  void SetRigActive(bool argIsActive);

  static void PositionNewRig(ZORRenderTextureRig& argNewRig, glm::vec2 argWorldSpaceSize);
  static void RemoveRig(engine::Ref<ZORRenderTextureRig> argRig);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  engine::Ref<engine::Camera> _renderTextureCamera;  // set in the template
  std::shared_ptr<engine::RenderTarget> renderTexture;
  engine::Rect worldSpaceRect;  // the rig's place among the other rigs
  std::vector<engine::Ref<engine::Camera>> additionalRenderTextureCameras;
};

}  // namespace ZOR
