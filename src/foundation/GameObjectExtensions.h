#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace ZOR::GameObjectExtensions {

template <class T>
engine::Ref<T> AddOrGetComponentIfExists(engine::SceneObject& argGO) {
  const engine::Ref<T> component = argGO.GetComponent<T>();
  return component ? component : argGO.AddComponent<T>();
}

// Puts the object and everything below it on the layer. An object that is on the layer already is skipped, with
// everything below it.
void SetLayerRecursively(engine::SceneObject& argGO, const std::string& argNewLayer);
void DestroyAllChildren(engine::SceneObject& argGO);

}  // namespace ZOR::GameObjectExtensions
