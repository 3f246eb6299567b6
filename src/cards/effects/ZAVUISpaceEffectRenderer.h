#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace engine {
class RawImage;
}

namespace ZOR {

class ZORRenderTextureRig;

// Shows an effect of the world inside the user interface: it moves the content that a designer has laid out on the
// canvas before a rig of the same size, and shows what that films, at twice the resolution of the screen.
class ZAVUISpaceEffectRenderer final : public engine::Component {
 public:
  // For a content that isn't the container's.
  void Init(engine::Ref<engine::SceneObject> argObjectToRender);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroyed() override;

 private:
  void PutBeforeRig(engine::Transform& content);
  engine::Routine CoInitializeRenderTextureRigAfterLayoutRebuild();

  // Set in the template.
  engine::Ref<engine::RawImage> renderTextureImage;
  engine::Ref<engine::RectTransform> targetObjectContainer;
  engine::Ref<ZORRenderTextureRig> renderTextureRigPrefab;
  glm::vec2 extendedBounds{0.0f};  // room round the content
  engine::Color renderCameraBackgroundColor = engine::Color::Clear;

  engine::Ref<ZORRenderTextureRig> renderTextureRig;
  bool isInitialized = false;
};

}  // namespace ZOR
