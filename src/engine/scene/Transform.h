#pragma once

#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

enum class Keep : uint8_t { WorldPlacement, LocalValues };

// Places an object in space and in the tree. Space is left-handed: y points up, and the viewer looks along +z.
class Transform : public Component {
 public:
  glm::vec3 localPosition() const;
  void localPosition(glm::vec3 position);
  glm::quat localRotation() const { return _localRotation; }
  void localRotation(glm::quat rotation);
  // In degrees, applied about z, then x, then y. Angles are read back as 0 to 360.
  glm::vec3 localEulerAngles() const;
  void localEulerAngles(glm::vec3 degrees);
  glm::vec3 localScale() const { return _localScale; }
  void localScale(glm::vec3 scale);

  glm::vec3 position() const;
  void position(glm::vec3 position);
  glm::quat rotation() const;
  void rotation(glm::quat rotation);
  glm::vec3 eulerAngles() const;
  void eulerAngles(glm::vec3 degrees);
  glm::vec3 lossyScale() const;

  glm::vec3 right() const;
  glm::vec3 up() const;
  glm::vec3 forward() const;

  const glm::mat4& localToWorld() const;
  glm::mat4 worldToLocal() const;
  glm::vec3 TransformPoint(glm::vec3 local) const;
  glm::vec3 InverseTransformPoint(glm::vec3 world) const;
  glm::vec3 TransformVector(glm::vec3 local) const;  // turns and scales without moving
  glm::vec3 InverseTransformVector(glm::vec3 world) const;
  // A number that changes whenever the object's place in the world changes. Caches compare this number.
  uint32_t placementVersion() const;

  Ref<Transform> parent() const;
  void SetParent(Ref<Transform> parent, Keep keep = Keep::WorldPlacement);
  bool IsChildOf(Ref<Transform> ancestor) const;  // also true for the object itself
  Ref<Transform> root() const;

  int childCount() const { return static_cast<int>(_children.size()); }
  Ref<Transform> GetChild(int index) const;  // missing when there is none
  const std::vector<Transform*>& children() const { return _children; }
  // Finds a child by its name, or something further down by names with "/" between them. Missing when there is none.
  Ref<Transform> Find(std::string_view path) const;

  int GetSiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetAsFirstSibling() { SetSiblingIndex(0); }
  void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

  // A number that changes whenever any object or component anywhere is added, removed, moved in the tree, or switched
  // on or off. An idle screen compares this number and does nothing.
  static uint32_t treeVersion();

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  // The place that the object gets in its parent. A RectTransform works this out from its anchors.
  virtual glm::vec3 PlacementInParent() const { return _localPosition; }
  virtual void StorePlacement(glm::vec3 localPosition) { _localPosition = localPosition; }
  virtual void OnParentRectChanged() {}
  void MarkMoved();
  const Transform* parentTransform() const { return _parent; }

  glm::vec3 _localPosition{0.0f};

 private:
  friend class Component;
  friend class ObjectCopier;
  friend class FileReader;
  friend class RectTransform;
  friend class SceneObject;
  friend class World;

  void Attach(Transform* parent);
  void Detach();
  std::vector<Transform*>& Siblings() const;

  glm::quat _localRotation{1.0f, 0.0f, 0.0f, 0.0f};
  glm::vec3 _localScale{1.0f};
  glm::vec3 _eulerField{0.0f};  // the rotation in degrees, for files and animation clips
  Transform* _parent = nullptr;
  std::vector<Transform*> _children;
  mutable glm::mat4 _localToWorld{1.0f};
  mutable uint32_t _version = 0;
  mutable bool _moved = true;  // the matrix is out of date
};

// Converts between degrees and a rotation, applied about z, then x, then y.
glm::quat FromEuler(glm::vec3 degrees);
glm::vec3 ToEuler(glm::quat rotation);
// The rotation that turns +z into the direction `forward`.
glm::quat LookRotation(glm::vec3 forward, glm::vec3 up = {0.0f, 1.0f, 0.0f});
// The shortest rotation from one direction to another.
glm::quat FromToRotation(glm::vec3 from, glm::vec3 to);

}  // namespace engine
