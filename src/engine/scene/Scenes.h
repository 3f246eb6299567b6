#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// Opens and closes scenes, which are files that list objects. Several scenes can be open together, and searches look
// through all of them.
class Scenes {
 public:
  // Closes all open scenes and opens another one. Objects marked by KeepOverSceneLoads stay. False, with a logged
  // error, when the file can't be read.
  static bool Load(const std::string& path);
  // Opens a scene and keeps the others open.
  static bool LoadBeside(const std::string& path);
  static void Unload(const std::string& path);
  // Tells all components that the app ends, then destroys every object.
  static void CloseAll();

  static const std::vector<Transform*>& Roots();
  static Ref<SceneObject> FindObject(std::string_view name, Among among = Among::All);
  template <class T>
  static std::vector<Ref<T>> FindComponents(Among among = Among::All) {
    std::vector<Ref<T>> found;
    for (Transform* root : Roots()) {
      for (const Ref<T>& one : AsComponent(root).template GetComponents<T>(Scope::Children, among))
        found.push_back(one);
    }
    return found;
  }
  template <class T>
  static Ref<T> FindComponent(Among among = Among::All) {
    for (Transform* root : Roots()) {
      if (Ref<T> one = AsComponent(root).template GetComponentInChildren<T>(among)) return one;
    }
    return nullptr;
  }

 private:
  static const Component& AsComponent(Transform* root);
};

// Makes a deep copy of a template or of an object in the scene. References inside the copied tree point into the copy,
// assets stay shared, and "(Clone)" is appended to the name. An active copy has woken and is enabled when this returns.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<Transform> parent = nullptr, Keep keep = Keep::LocalValues);

// Copies the object of a component, and returns the same component of the copy.
Component* InstantiateByComponent(const Object* original, Ref<Transform> parent, Keep keep);

template <class T>
requires(!std::is_same_v<T, SceneObject>) Ref<T> Instantiate(Ref<T> original, Ref<Transform> parent = nullptr,
                                                             Keep keep = Keep::LocalValues) {
  if constexpr (std::is_base_of_v<Component, T>) {
    return static_cast<T*>(InstantiateByComponent(&*original, parent, keep));
  } else {
    return dynamic_cast<T*>(InstantiateByComponent(dynamic_cast<const Object*>(&*original), parent, keep));
  }
}

}  // namespace engine
