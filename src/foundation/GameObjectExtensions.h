#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace ZOR::GameObjectExtensions {

template <class T>
engine::Ref<T> AddOrGetComponentIfExists(engine::SceneObject& argGO) {
  const engine::Ref<T> component = argGO.GetComponent<T>();
  return component ? component : argGO.AddComponent<T>();
}

// Down the tree, but not below objects that are on the layer already.
void SetLayerRecursively(engine::SceneObject& argGO, const std::string& argNewLayer);
void DestroyAllChildren(engine::SceneObject& argGO);

}  // namespace ZOR::GameObjectExtensions
