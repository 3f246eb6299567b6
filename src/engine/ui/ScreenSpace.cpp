#include "engine/ui/ScreenSpace.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

namespace {

void Include(const glm::mat4& toSpace, const Transform& tree, glm::vec2& min, glm::vec2& max) {
  if (!tree.object()->isActive()) return;
  if (const auto* rectangle = dynamic_cast<const RectTransform*>(&tree)) {
    for (const glm::vec3& corner : rectangle->GetWorldCorners()) {
      const glm::vec2 place = toSpace * glm::vec4(corner, 1.0f);
      min = glm::min(min, place);
      max = glm::max(max, place);
    }
  }
  for (const Transform* child : tree.children()) Include(toSpace, *child, min, max);
}

}  // namespace

std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rectangle, glm::vec2 screenPoint,
                                            const Ref<Camera>& camera) {
  if (!camera) return rectangle.InverseTransformPoint({screenPoint, 0.0f});
  const Ray ray = camera->ScreenPointToRay(screenPoint);
  const glm::vec3 normal = rectangle.forward();
  const float slope = glm::dot(ray.direction, normal);
  if (std::abs(slope) < 1e-6f) return std::nullopt;
  return rectangle.InverseTransformPoint(ray.GetPoint(glm::dot(rectangle.position() - ray.origin, normal) / slope));
}

bool ContainsScreenPoint(const RectTransform& rectangle, glm::vec2 screenPoint, const Ref<Camera>& camera) {
  const std::optional<glm::vec2> local = ScreenPointToLocal(rectangle, screenPoint, camera);
  return local && rectangle.rect().Contains(*local);
}

std::optional<float> ShareAt(const RectTransform& rectangle, Axis axis, const PointerEvent& event) {
  const std::optional<glm::vec2> local = ScreenPointToLocal(rectangle, event.position, event.camera);
  const int i = static_cast<int>(axis);
  const float size = rectangle.size()[i];
  if (!local || size <= 0.0f) return std::nullopt;
  return ((*local)[i] - rectangle.rect().min()[i]) / size;
}

Rect BoundsWithin(const Transform& space, const Transform& tree) {
  constexpr float kFar = 1e30f;
  glm::vec2 min(kFar), max(-kFar);
  Include(space.worldToLocal(), tree, min, max);
  return min.x > max.x ? Rect{} : Rect::FromCorners(min, max);
}

}  // namespace engine
