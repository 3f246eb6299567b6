#pragma once

#include <unordered_map>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Copies an object with its components and children. References from one part of the original to another become
// references between the copies.
class ObjectCopier {
 public:
  SceneObject* Copy(const SceneObject& original);
  // Finds the copy of an object or component.
  Object* CopyOf(const Object* original) const;

 private:
  SceneObject* CopyShape(const SceneObject& original, Transform* parent);
  void CopyFields(const std::vector<Field>& from, const std::vector<Field>& to);
  void CopyField(const void* from, void* to, const FieldType& type);

  struct Pair {
    Component* original;
    Component* copy;
  };
  std::vector<Pair> _components;
  std::unordered_map<const Object*, Object*> _copies;
};

}  // namespace engine
