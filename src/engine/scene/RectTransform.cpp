#include "engine/scene/RectTransform.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

// The rectangles that got another size by one change of the tree. Their objects are told once all sizes are up to date.
struct Resized {
  std::vector<Ref<SceneObject>> objects;
  int depth = 0;
};

Resized& Pending() {
  static Resized pending;
  return pending;
}

void TellResized() {
  std::vector<Ref<SceneObject>> objects = std::exchange(Pending().objects, {});
  for (const Ref<SceneObject>& object : objects) {
    if (object) World::NotifyRectChanged(*object);
  }
  objects.clear();
  // Keeps the memory of the list for the next change.
  if (Pending().objects.capacity() == 0) Pending().objects = std::move(objects);
}

}  // namespace

void RectTransform::anchorMin(glm::vec2 anchor) {
  _anchorMin = anchor;
  Update();
}

void RectTransform::anchorMax(glm::vec2 anchor) {
  _anchorMax = anchor;
  Update();
}

void RectTransform::pivot(glm::vec2 pivot) {
  _pivot = pivot;
  Update();
}

void RectTransform::SetPivotInPlace(glm::vec2 pivot) {
  const glm::vec2 moved = (pivot - _pivot) * size() * glm::vec2(localScale());
  const glm::vec3 turned = localRotation() * glm::vec3(moved, 0.0f);
  // Reads the position before the pivot changes: the new pivot may also move the point from which the position is
  // measured.
  const glm::vec3 placed = PlacementInParent();
  _pivot = pivot;
  StorePlacement(placed + turned);
  Update();
}

void RectTransform::anchoredPosition(glm::vec2 position) {
  _anchoredPosition = position;
  MarkMoved();
}

void RectTransform::sizeDelta(glm::vec2 size) {
  _sizeDelta = size;
  Update();
}

void RectTransform::offsetMin(glm::vec2 offset) {
  const glm::vec2 change = offset - offsetMin();
  _sizeDelta -= change;
  _anchoredPosition += change * (glm::vec2(1.0f) - _pivot);
  Update();
}

void RectTransform::offsetMax(glm::vec2 offset) {
  const glm::vec2 change = offset - offsetMax();
  _sizeDelta += change;
  _anchoredPosition += change * _pivot;
  Update();
}

void RectTransform::SetSize(Axis axis, float size) {
  const int i = static_cast<int>(axis);
  _sizeDelta[i] = size - ParentRect().size()[i] * (_anchorMax[i] - _anchorMin[i]);
  Update();
}

void RectTransform::SetSize(glm::vec2 size) {
  _sizeDelta = size - ParentRect().size() * (_anchorMax - _anchorMin);
  Update();
}

void RectTransform::SetInsetFromEdge(Edge edge, float inset, float size) {
  const int i = edge == Edge::Top || edge == Edge::Bottom ? 1 : 0;
  const bool atEnd = edge == Edge::Top || edge == Edge::Right;
  _anchorMin[i] = _anchorMax[i] = atEnd ? 1.0f : 0.0f;
  _sizeDelta[i] = size;
  _anchoredPosition[i] = atEnd ? -inset - size * (1.0f - _pivot[i]) : inset + size * _pivot[i];
  Update();
}

Rect RectTransform::ParentRect() const {
  const auto* above = dynamic_cast<const RectTransform*>(parentTransform());
  return above ? above->rect() : Rect{};
}

glm::vec2 RectTransform::AnchorPoint() const {
  const Rect above = ParentRect();
  return above.min() + above.size() * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
}

glm::vec3 RectTransform::PlacementInParent() const {
  return {AnchorPoint() + _anchoredPosition, _localPosition.z};
}

void RectTransform::StorePlacement(glm::vec3 localPosition) {
  _anchoredPosition = glm::vec2(localPosition) - AnchorPoint();
  _localPosition.z = localPosition.z;
}

void RectTransform::OnParentRectChanged() {
  Update();
}

void RectTransform::Update() {
  const glm::vec2 size = ParentRect().size() * (_anchorMax - _anchorMin) + _sizeDelta;
  const glm::vec2 corner = -size * _pivot;
  const Rect rect{corner.x, corner.y, size.x, size.y};
  MarkMoved();
  if (rect == _rect) return;
  const bool resized = size != _rect.size();
  _rect = rect;
  ++Pending().depth;
  if (resized) Pending().objects.push_back(object());
  for (Transform* child : children()) child->OnParentRectChanged();
  if (--Pending().depth == 0 && !Pending().objects.empty()) TellResized();
}

std::array<glm::vec3, 4> RectTransform::GetLocalCorners() const {
  const Rect r = rect();
  return {glm::vec3{r.x, r.y, 0}, {r.x, r.yMax(), 0}, {r.xMax(), r.yMax(), 0}, {r.xMax(), r.y, 0}};
}

std::array<glm::vec3, 4> RectTransform::GetWorldCorners() const {
  std::array<glm::vec3, 4> corners = GetLocalCorners();
  for (glm::vec3& corner : corners) corner = TransformPoint(corner);
  return corners;
}

void RectTransform::Fields(FieldVisitor& fields) {
  Transform::Fields(fields);
  fields("anchorMin", _anchorMin);
  fields("anchorMax", _anchorMax);
  fields("pivot", _pivot);
  fields("anchoredPosition", _anchoredPosition);
  fields("sizeDelta", _sizeDelta);
}

void RectTransform::OnFieldsChanged() {
  Transform::OnFieldsChanged();
  Update();
}

}  // namespace engine
