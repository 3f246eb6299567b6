#include "engine/scene/Transform.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/quaternion.hpp>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

float Wrap360(float degrees) {
  const float wrapped = std::fmod(degrees, 360.0f);
  return wrapped < 0.0f ? wrapped + 360.0f : wrapped;
}

float Divide(float value, float by) {
  return by == 0.0f ? 0.0f : value / by;
}

}  // namespace

glm::quat FromEuler(glm::vec3 degrees) {
  const glm::vec3 r = glm::radians(degrees);
  return glm::angleAxis(r.y, glm::vec3(0, 1, 0)) * glm::angleAxis(r.x, glm::vec3(1, 0, 0)) *
         glm::angleAxis(r.z, glm::vec3(0, 0, 1));
}

glm::vec3 ToEuler(glm::quat rotation) {
  const glm::mat3 m(glm::normalize(rotation));
  const float sinX = std::clamp(-m[2][1], -1.0f, 1.0f);
  glm::vec3 r;
  r.x = std::asin(sinX);
  if (std::abs(sinX) < 0.99999f) {
    r.y = std::atan2(m[2][0], m[2][2]);
    r.z = std::atan2(m[0][1], m[1][1]);
  } else {  // looking straight up or down, where turning about y and about z has the same effect
    r.y = std::atan2(-m[0][2], m[0][0]);
    r.z = 0.0f;
  }
  r = glm::degrees(r);
  return {Wrap360(r.x), Wrap360(r.y), Wrap360(r.z)};
}

glm::quat LookRotation(glm::vec3 forward, glm::vec3 up) {
  if (glm::dot(forward, forward) < 1e-12f) return glm::quat(1, 0, 0, 0);
  const glm::vec3 z = glm::normalize(forward);
  glm::vec3 x = glm::cross(up, z);
  if (glm::dot(x, x) < 1e-12f) return FromToRotation({0, 0, 1}, z);
  x = glm::normalize(x);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

glm::quat FromToRotation(glm::vec3 from, glm::vec3 to) {
  return glm::rotation(glm::normalize(from), glm::normalize(to));
}

void Transform::MarkMoved() {
  if (_moved) return;  // all descendants are marked already
  _moved = true;
  for (Transform* child : _children) child->MarkMoved();
}

glm::vec3 Transform::localPosition() const {
  return PlacementInParent();
}

void Transform::localPosition(glm::vec3 position) {
  StorePlacement(position);
  MarkMoved();
}

void Transform::localRotation(glm::quat rotation) {
  _localRotation = rotation;
  MarkMoved();
}

glm::vec3 Transform::localEulerAngles() const {
  return ToEuler(_localRotation);
}

void Transform::localEulerAngles(glm::vec3 degrees) {
  localRotation(FromEuler(degrees));
}

void Transform::localScale(glm::vec3 scale) {
  _localScale = scale;
  MarkMoved();
}

const glm::mat4& Transform::localToWorld() const {
  if (!_moved) return _localToWorld;
  const glm::mat3 turn(_localRotation);
  const glm::mat4 local(glm::vec4(turn[0] * _localScale.x, 0), glm::vec4(turn[1] * _localScale.y, 0),
                        glm::vec4(turn[2] * _localScale.z, 0), glm::vec4(PlacementInParent(), 1));
  _localToWorld = _parent ? _parent->localToWorld() * local : local;
  _moved = false;
  ++_version;
  return _localToWorld;
}

uint32_t Transform::placementVersion() const {
  localToWorld();
  return _version;
}

glm::mat4 Transform::worldToLocal() const {
  return glm::inverse(localToWorld());
}

glm::vec3 Transform::position() const {
  return localToWorld()[3];
}

void Transform::position(glm::vec3 position) {
  localPosition(_parent ? _parent->InverseTransformPoint(position) : position);
}

glm::quat Transform::rotation() const {
  return _parent ? _parent->rotation() * _localRotation : _localRotation;
}

void Transform::rotation(glm::quat rotation) {
  localRotation(_parent ? glm::inverse(_parent->rotation()) * rotation : rotation);
}

glm::vec3 Transform::eulerAngles() const {
  return ToEuler(rotation());
}

void Transform::eulerAngles(glm::vec3 degrees) {
  rotation(FromEuler(degrees));
}

glm::vec3 Transform::lossyScale() const {
  const glm::mat3 unturned = glm::mat3_cast(glm::inverse(rotation())) * glm::mat3(localToWorld());
  return {unturned[0][0], unturned[1][1], unturned[2][2]};
}

glm::vec3 Transform::right() const {
  return rotation() * glm::vec3(1, 0, 0);
}

glm::vec3 Transform::up() const {
  return rotation() * glm::vec3(0, 1, 0);
}

glm::vec3 Transform::forward() const {
  return rotation() * glm::vec3(0, 0, 1);
}

glm::vec3 Transform::TransformPoint(glm::vec3 local) const {
  return localToWorld() * glm::vec4(local, 1);
}

glm::vec3 Transform::InverseTransformPoint(glm::vec3 world) const {
  return worldToLocal() * glm::vec4(world, 1);
}

glm::vec3 Transform::TransformVector(glm::vec3 local) const {
  return localToWorld() * glm::vec4(local, 0);
}

glm::vec3 Transform::InverseTransformVector(glm::vec3 world) const {
  return worldToLocal() * glm::vec4(world, 0);
}

uint32_t Transform::treeVersion() {
  return World::Get().treeVersion;
}

Ref<Transform> Transform::parent() const {
  return _parent;
}

Ref<Transform> Transform::root() const {
  const Transform* top = this;
  while (top->_parent) top = top->_parent;
  return const_cast<Transform*>(top);
}

bool Transform::IsChildOf(Ref<Transform> ancestor) const {
  for (const Transform* at = this; at; at = at->_parent) {
    if (ancestor == at) return true;
  }
  return false;
}

std::vector<Transform*>& Transform::Siblings() const {
  return _parent ? _parent->_children : World::Get().roots;
}

void Transform::Attach(Transform* parent) {
  _parent = parent;
  if (parent) {
    parent->_children.push_back(this);
  } else if (_object->_inWorld) {
    World::Get().roots.push_back(this);
  }
  _moved = false;
  MarkMoved();
  OnParentRectChanged();
  if (parent) World::NotifyChildrenChanged(*parent->_object);
}

void Transform::Detach() {
  std::erase(Siblings(), this);
  if (Transform* parent = std::exchange(_parent, nullptr)) World::NotifyChildrenChanged(*parent->_object);
}

void Transform::SetParent(Ref<Transform> parent, Keep keep) {
  Transform* to = parent.get();
  if (to == _parent) return;
  if (to && to->IsChildOf(this)) return;  // an object can't be its own descendant
  if (_object->_ending) return;           // the object is being destroyed with its parent
  const glm::vec3 oldPosition = position();
  const glm::quat oldRotation = rotation();
  const glm::vec3 oldScale = lossyScale();
  Detach();
  Attach(to);
  if (keep == Keep::WorldPlacement) {
    rotation(oldRotation);
    const glm::vec3 above = to ? to->lossyScale() : glm::vec3(1.0f);
    localScale({Divide(oldScale.x, above.x), Divide(oldScale.y, above.y), Divide(oldScale.z, above.z)});
    position(oldPosition);
  }
  World::Get().UpdateActivity(*_object);
  World::NotifyParentChanged(*_object);
}

Ref<Transform> Transform::GetChild(int index) const {
  return index < 0 || index >= childCount() ? nullptr : _children[static_cast<size_t>(index)];
}

Ref<Transform> Transform::Find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (Transform* child : _children) {
    if (child->_object->name() != first) continue;
    if (slash == std::string_view::npos) return child;
    if (const Ref<Transform> found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

int Transform::GetSiblingIndex() const {
  const std::vector<Transform*>& siblings = Siblings();
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Transform::SetSiblingIndex(int index) {
  std::vector<Transform*>& siblings = Siblings();
  std::erase(siblings, this);
  const auto at = std::clamp(index, 0, static_cast<int>(siblings.size()));
  siblings.insert(siblings.begin() + at, this);
  if (_parent) World::NotifyChildrenChanged(*_parent->_object);
}

void Transform::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  _eulerField = ToEuler(_localRotation);
  fields("position", _localPosition);
  fields("rotation", _eulerField);
  fields("scale", _localScale);
}

void Transform::OnFieldsChanged() {
  if (_eulerField != ToEuler(_localRotation)) _localRotation = FromEuler(_eulerField);
  MarkMoved();
}

}  // namespace engine
