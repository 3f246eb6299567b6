#include "engine/render/Collider.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtx/norm.hpp>

#include "engine/render/Stage.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

ENGINE_COMPONENT(BoxCollider)
ENGINE_COMPONENT(BoxCollider2D)
ENGINE_COMPONENT(CircleCollider2D)
ENGINE_COMPONENT(PolygonCollider2D)

namespace {

constexpr float kMiss = -1.0f;

std::vector<Collider*>& All() {
  static auto* all = new std::vector<Collider*>;
  return *all;
}

Bounds FlatBounds(const Transform& transform, glm::vec2 min, glm::vec2 max) {
  return Bounds::FromCorners({min, 0.0f}, {max, 0.0f}).Placed(transform.localToWorld());
}

}  // namespace

void Collider::OnEnable() {
  Stage::Enter(All(), this);
}

void Collider::OnDisable() {
  Stage::Leave(All(), this);
}

void Collider::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("isTrigger", _isTrigger);
}

void Collider::RaycastAll(const Ray& ray, std::vector<RaycastHit>& hits, uint32_t layers, float maxDistance) {
  hits.clear();
  for (Collider* collider : All()) {
    if (!(layers >> collider->object()->layer() & 1)) continue;
    const float distance = collider->Raycast(ray);
    if (distance >= 0.0f && distance <= maxDistance) hits.push_back({collider, ray.GetPoint(distance), distance});
  }
  std::sort(hits.begin(), hits.end(), [](const RaycastHit& a, const RaycastHit& b) {
    return a.distance != b.distance ? a.distance < b.distance : a.collider < b.collider;
  });
}

Bounds BoxCollider::bounds() const {
  return Bounds{_center, glm::abs(_size) * 0.5f}.Placed(transform()->localToWorld());
}

float BoxCollider::Raycast(const Ray& ray) const {
  // Looks at the ray in the box's own space. The direction isn't normalized there, so that distances along the ray stay
  // the same.
  const glm::mat4 toLocal = transform()->worldToLocal();
  const glm::vec3 origin = glm::vec3(toLocal * glm::vec4(ray.origin, 1.0f)) - _center;
  const glm::vec3 direction = glm::vec3(toLocal * glm::vec4(ray.direction, 0.0f));
  const glm::vec3 reach = glm::abs(_size) * 0.5f;
  float enter = 0.0f, leave = INFINITY;
  for (int axis = 0; axis < 3; ++axis) {
    if (direction[axis] == 0.0f) {
      if (std::abs(origin[axis]) > reach[axis]) return kMiss;
      continue;
    }
    const float a = (-reach[axis] - origin[axis]) / direction[axis], b = (reach[axis] - origin[axis]) / direction[axis];
    enter = std::max(enter, std::min(a, b));
    leave = std::min(leave, std::max(a, b));
  }
  return enter <= leave ? enter : kMiss;
}

void BoxCollider::Fields(FieldVisitor& fields) {
  Collider::Fields(fields);
  fields("center", _center);
  fields("size", _size);
}

float Collider2D::Raycast(const Ray& ray) const {
  const glm::mat4 toLocal = transform()->worldToLocal();
  const glm::vec3 origin = toLocal * glm::vec4(ray.origin, 1.0f);
  const glm::vec3 direction = toLocal * glm::vec4(ray.direction, 0.0f);
  if (direction.z == 0.0f) return kMiss;
  const float distance = -origin.z / direction.z;
  return distance >= 0.0f && Contains(glm::vec2(origin + direction * distance) - _offset) ? distance : kMiss;
}

void Collider2D::Fields(FieldVisitor& fields) {
  Collider::Fields(fields);
  fields("offset", _offset);
}

Bounds BoxCollider2D::bounds() const {
  return FlatBounds(*transform(), offset() - _size * 0.5f, offset() + _size * 0.5f);
}

bool BoxCollider2D::Contains(glm::vec2 local) const {
  return std::abs(local.x) * 2.0f <= _size.x && std::abs(local.y) * 2.0f <= _size.y;
}

void BoxCollider2D::Fields(FieldVisitor& fields) {
  Collider2D::Fields(fields);
  fields("size", _size);
}

Bounds CircleCollider2D::bounds() const {
  return FlatBounds(*transform(), offset() - _radius, offset() + _radius);
}

bool CircleCollider2D::Contains(glm::vec2 local) const {
  return glm::length2(local) <= _radius * _radius;
}

void CircleCollider2D::Fields(FieldVisitor& fields) {
  Collider2D::Fields(fields);
  fields("radius", _radius);
}

Bounds PolygonCollider2D::bounds() const {
  if (_points.empty()) return {transform()->position(), {}};
  glm::vec2 min = _points.front(), max = min;
  for (const glm::vec2& point : _points) {
    min = glm::min(min, point);
    max = glm::max(max, point);
  }
  return FlatBounds(*transform(), offset() + min, offset() + max);
}

bool PolygonCollider2D::Contains(glm::vec2 local) const {
  // A point is inside when a line from it to the right crosses the outline an odd number of times.
  bool isInside = false;
  for (size_t i = 0, last = _points.size() - 1; i < _points.size(); last = i++) {
    const glm::vec2 a = _points[i], b = _points[last];
    if ((a.y > local.y) == (b.y > local.y)) continue;
    if (local.x < a.x + (local.y - a.y) / (b.y - a.y) * (b.x - a.x)) isInside = !isInside;
  }
  return isInside;
}

void PolygonCollider2D::Fields(FieldVisitor& fields) {
  Collider2D::Fields(fields);
  fields("points", _points);
}

}  // namespace engine
