#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// Scenes are files that list objects; several can live side by side. Everything that looks through all of them is here.
class Scenes {
 public:
  // Ends the living scenes, but for what is kept, and opens another. False, and an error, when it can't be read.
  static bool Load(const std::string& path);
  // Opens one beside the living ones.
  static bool LoadBeside(const std::string& path);
  static void Unload(const std::string& path);
  // Ends everything, kept or not, with quit callbacks before.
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

// Makes a deep copy of a template or a living object. References inside the copied tree point into the copy, assets
// stay shared, "(Clone)" is appended to the name. Wake and enable have run when it returns, if the copy is active.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<Transform> parent = nullptr, Keep keep = Keep::LocalValues);

// The same by one of its components; answers that component of the copy.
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
