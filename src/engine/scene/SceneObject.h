#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

// A named thing in a scene: a transform, which places it in the tree, and components, which make it what it is.
class SceneObject final : public Object {
 public:
  // A new active object at the end of the parent's children, or a new root. Below a rectangle, or when asked, it gets a
  // rectangle transform.
  enum class Shape : uint8_t { AsParent, Rectangle };
  static Ref<SceneObject> Create(std::string name, Ref<Transform> parent = nullptr, Shape shape = Shape::AsParent);
  ~SceneObject() override;

  const std::string& name() const { return _name; }
  void name(std::string name) { _name = std::move(name); }

  Ref<Transform> transform() const;
  Ref<RectTransform> rectTransform() const;

  bool isActive() const { return _activeSelf; }  // its own flag
  bool isActiveInTree() const { return _activeInTree; }
  void SetActive(bool active);

  // An index of Layers. Cameras, rays and lights pick by layer.
  int layer() const { return _layer; }
  void layer(int layer) { _layer = layer; }
  void SetLayerOfTree(int layer);

  // Runs disable and destroyed for the whole subtree inside the call, while everything in it still works. From then on
  // references to it test as missing. The memory stays until the end of the frame.
  void Destroy();
  // Survives the loading of other scenes. Only for roots.
  void KeepOverSceneLoads();

  template <class T>
  Ref<T> AddComponent() {
    return static_cast<T*>(Add(ComponentType::Of<T>()));
  }
  // Sets it up before it wakes.
  template <class T, class SetUp>
  Ref<T> AddComponent(SetUp setUp) {
    T* component = static_cast<T*>(AddIdle(ComponentType::Of<T>()));
    setUp(*component);
    Join(*component);
    return component;
  }
  // By the name that files use. Missing, and an error, when there is none.
  Ref<Component> AddComponent(std::string_view typeName);

  template <class T>
  Ref<T> GetComponent() const;
  template <class T>
  Ref<T> GetComponentInParent(Among among = Among::Active) const;
  template <class T>
  Ref<T> GetComponentInChildren(Among among = Among::Active) const;
  template <class T>
  std::vector<Ref<T>> GetComponents(Scope scope = Scope::Own, Among among = Among::All) const;
  const std::vector<Component*>& components() const { return _components; }

  // Calls an operation that was offered by name (see Messages) with one text. False when no component here takes it.
  bool SendMessage(std::string_view operation, const std::string& text);

 private:
  friend class Component;
  friend class FileReader;
  friend class ObjectCopier;
  friend class SceneMembers;
  friend class Transform;
  friend class World;

  SceneObject(std::string name, Shape shape);
  static SceneObject* MakeIdle(std::string name, Shape shape);  // outside the world, without callbacks
  Component* Add(const ComponentType& type);
  Component* AddIdle(const ComponentType& type);
  static void Join(Component& component);  // the world, if its object is in it

  std::string _name;
  std::string _scene;                   // for roots: the file it came from
  std::vector<Component*> _components;  // the transform is the first
  int _layer = 0;
  bool _activeSelf = true;
  bool _activeInTree = false;
  bool _inWorld = false;  // false for templates: nothing in them ever wakes
  bool _ending = false;
  bool _kept = false;
};

// Names of layers, from assets/settings/layers.xml.
class Layers {
 public:
  static int FromName(std::string_view name);   // -1 when there is none
  static uint32_t Mask(std::string_view name);  // one bit, or none
};

template <class T>
Ref<T> SceneObject::GetComponent() const {
  return _components.front()->GetComponent<T>();
}
template <class T>
Ref<T> SceneObject::GetComponentInParent(Among among) const {
  return _components.front()->GetComponentInParent<T>(among);
}
template <class T>
Ref<T> SceneObject::GetComponentInChildren(Among among) const {
  return _components.front()->GetComponentInChildren<T>(among);
}
template <class T>
std::vector<Ref<T>> SceneObject::GetComponents(Scope scope, Among among) const {
  return _components.front()->GetComponents<T>(scope, among);
}

}  // namespace engine
