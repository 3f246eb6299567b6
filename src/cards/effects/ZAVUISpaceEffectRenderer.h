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

// Shows particles or meshes inside the user interface. The content is moved in front of the camera of a
// ZORRenderTextureRig, and an image shows what the camera sees.
// This game doesn't use the class.
class ZAVUISpaceEffectRenderer final : public engine::Component {
 public:
  // Shows this object instead of targetObjectContainer.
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
  glm::vec2 extendedBounds{0.0f};  // additional room round the content
  engine::Color renderCameraBackgroundColor = engine::Color::Clear;

  engine::Ref<ZORRenderTextureRig> renderTextureRig;
  bool isInitialized = false;
};

}  // namespace ZOR
