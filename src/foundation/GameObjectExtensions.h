#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace ZOR::GameObjectExtensions {

template <class T>
engine::Ref<T> AddOrGetComponentIfExists(engine::SceneObject& argGO) {
  const engine::Ref<T> component = argGO.GetComponent<T>();
  return component ? component : argGO.AddComponent<T>();
}

// Puts the object and all its descendants on the layer. If an object is on the layer already, its descendants are left
// as they are.
void SetLayerRecursively(engine::SceneObject& argGO, const std::string& argNewLayer);
void DestroyAllChildren(engine::SceneObject& argGO);

}  // namespace ZOR::GameObjectExtensions
