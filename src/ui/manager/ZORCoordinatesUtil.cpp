#include "ui/manager/ZORCoordinatesUtil.h"

#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScreenSpace.h"
#include "foundation/RectTransformExtensions.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

glm::vec2 ZORCoordinatesUtil::CanvasPointToScreenPoint(glm::vec2 canvasPoint) {
  const engine::Ref<engine::Camera> camera = ZORGameManagerBase::instance()->gameCamera;
  return glm::vec2(camera->pixelWidth(), camera->pixelHeight()) / ZAVUIManagerBase::instance()->uiRoot->size() *
         canvasPoint;
}

glm::vec3 ZORCoordinatesUtil::ScreenPointToWorldPoint(glm::vec2 screenPoint) {
  const engine::Ref<ZAVUIManagerBase> manager = ZAVUIManagerBase::instance();
  const glm::vec3 world = manager->uiCamera->ScreenToWorldPoint({screenPoint, 0.0f});
  const engine::Rect root = RectTransformExtensions::GetWorldRect(*manager->uiRoot);
  return {world.x - root.x, root.y - world.y, world.z + manager->uiRootCanvas.item1->planeDistance()};
}

glm::vec3 ZORCoordinatesUtil::CanvasPointToWorldPoint(glm::vec2 canvasPoint) {
  return ScreenPointToWorldPoint(CanvasPointToScreenPoint(canvasPoint));
}

glm::vec2 ZORCoordinatesUtil::WorldPointToScreenPoint(glm::vec3 worldPoint) {
  const engine::Ref<engine::Camera> camera = ZORGameManagerBase::instance()->gameCamera;
  const glm::vec3 point =
      ZAVUIManagerBase::instance()->uiCamera->WorldToScreenPoint({worldPoint.x, -worldPoint.y, worldPoint.z});
  return glm::vec2(point) - glm::vec2(camera->pixelWidth(), camera->pixelHeight()) * 0.5f;
}

glm::vec2 ZORCoordinatesUtil::ScreenPointToCanvasPoint(glm::vec2 screenPoint, engine::Ref<engine::Camera> camera) {
  const engine::Ref<ZAVUIManagerBase> manager = ZAVUIManagerBase::instance();
  const engine::RectTransform& root = *manager->uiRoot;
  const glm::vec2 local =
      engine::ScreenPointToLocal(root, screenPoint, camera ? camera : manager->uiCamera).value_or(glm::vec2(0.0f));
  return local - RectTransformExtensions::GetScreenSpaceRect(root).min();
}

glm::vec3 ZORCoordinatesUtil::WorldPointToCanvasPoint(glm::vec3 worldPoint) {
  return glm::vec3(ScreenPointToCanvasPoint(WorldPointToScreenPoint(worldPoint)), 0.0f);
}

}  // namespace ZOR
