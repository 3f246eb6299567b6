#pragma once

#include <unordered_map>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Makes deep copies of trees, outside the world. References to something inside the tree point into the copy.
class ObjectCopier {
 public:
  SceneObject* Copy(const SceneObject& original);
  // What a thing of the original became.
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
