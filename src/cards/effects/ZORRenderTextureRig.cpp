#include "cards/effects/ZORRenderTextureRig.h"

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

namespace {

constexpr glm::vec3 STACK_BOTTOM_POSITION{-10000.0f, 0.0f, -100.0f};

// The cameras that stand one above the other, the lowest first, and the object that is their parent.
struct Stack {
  engine::Ref<engine::SceneObject> container;
  std::vector<engine::Ref<ZORRenderTextureRig>> rigs;
};
engine::PerGame<Stack> stack;

}  // namespace

ENGINE_COMPONENT(ZORRenderTextureRig)

void ZORRenderTextureRig::Initialize(glm::vec2 argWorldSpaceSize, glm::ivec2 argResolution, Place argPlace,
                                     engine::RenderTarget::Depth argTextureDepth) {
  if (argResolution.x < 1 || argResolution.y < 1) {
    engine::LogError("[ZORRenderTextureRig] Cannot create RenderTexture with negative or zero dimensions.");
    return;
  }
  renderTexture = engine::RenderTarget::Create(argResolution.x, argResolution.y, argTextureDepth);
  _renderTextureCamera->targetTexture(renderTexture);
  _renderTextureCamera->orthographic(true);
  _renderTextureCamera->orthographicSize(argWorldSpaceSize.y * 0.5f);
  if (argPlace == Place::InStack) PositionNewRig(*this, argWorldSpaceSize);
}

std::shared_ptr<engine::Texture> ZORRenderTextureRig::GetSnapshotTexture() const {
  return renderTexture ? engine::Graphics::Snapshot(*renderTexture) : nullptr;
}

void ZORRenderTextureRig::SetRenderCameraBackgroundColor(const engine::Color& argColor) {
  _renderTextureCamera->backgroundColor(argColor);
}

void ZORRenderTextureRig::AddRenderTextureCamera(engine::Ref<engine::Camera> argCamera) {
  additionalRenderTextureCameras.push_back(argCamera);
  argCamera->targetTexture(renderTexture);
}

void ZORRenderTextureRig::SetRigActive(bool argIsActive) {
  for (const engine::Ref<engine::Camera>& camera : additionalRenderTextureCameras) {
    camera->object()->SetActive(argIsActive);
  }
  object()->SetActive(argIsActive);
}

void ZORRenderTextureRig::PositionNewRig(ZORRenderTextureRig& argNewRig, glm::vec2 argWorldSpaceSize) {
  if (!stack->container) {
    stack->container = engine::SceneObject::Create("[RenderTextureRigs]");
    stack->container->transform()->position(STACK_BOTTOM_POSITION);
  }
  // Finds the lowest free place that is high enough for the new rig.
  float bottom = 0.0f;
  auto next = stack->rigs.begin();
  for (; next != stack->rigs.end() && (*next)->worldSpaceRect.y - bottom < argWorldSpaceSize.y; ++next) {
    bottom = (*next)->worldSpaceRect.yMax();
  }
  stack->rigs.insert(next, &argNewRig);
  argNewRig.worldSpaceRect = {0.0f, bottom, argWorldSpaceSize.x, argWorldSpaceSize.y};
  argNewRig.transform()->SetParent(stack->container->transform(), engine::Keep::LocalValues);
  argNewRig.transform()->localPosition({argNewRig.worldSpaceRect.center(), STACK_BOTTOM_POSITION.z});
}

void ZORRenderTextureRig::RemoveRig(engine::Ref<ZORRenderTextureRig> argRig) {
  if (argRig) argRig->object()->Destroy();
}

void ZORRenderTextureRig::OnDestroyed() {
  std::erase(stack->rigs, this);
  for (const engine::Ref<engine::Camera>& camera : additionalRenderTextureCameras) {
    if (camera) camera->object()->Destroy();
  }
  if (renderTexture) renderTexture->Destroy();
}

void ZORRenderTextureRig::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("renderTextureCamera", _renderTextureCamera);
}

}  // namespace ZOR
