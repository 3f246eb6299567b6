#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

// A named object in a scene. Its transform places it in the tree, and its components say what it looks like and does.
class SceneObject final : public Object {
 public:
  // Makes an active object, as the parent's last child or as a new root. The object gets a RectTransform below a parent
  // that has one, or when `shape` asks for it.
  enum class Shape : uint8_t { AsParent, Rectangle };
  static Ref<SceneObject> Create(std::string name, Ref<Transform> parent = nullptr, Shape shape = Shape::AsParent);
  ~SceneObject() override;

  const std::string& name() const { return _name; }
  void name(std::string name) { _name = std::move(name); }

  Ref<Transform> transform() const;
  Ref<RectTransform> rectTransform() const;

  bool isActive() const { return _activeSelf; }  // the object's own flag
  bool isActiveInTree() const { return _activeInTree; }
  void SetActive(bool active);

  // The number of the object's layer, see Layers. Cameras, rays and lights choose objects by their layers.
  int layer() const { return _layer; }
  void layer(int layer) { _layer = layer; }
  void SetLayerOfTree(int layer);

  // Destroys the object with everything below it. OnDisable and OnDestroyed run first, while the whole tree still
  // works. References then test as missing, and the memory is freed at the end of the frame.
  void Destroy();
  // Keeps a root object when another scene is loaded.
  void KeepOverSceneLoads();

  template <class T>
  Ref<T> AddComponent() {
    return static_cast<T*>(Add(ComponentType::Of<T>()));
  }
  // `setUp` can change the component before it wakes.
  template <class T, class SetUp>
  Ref<T> AddComponent(SetUp setUp) {
    T* component = static_cast<T*>(AddIdle(ComponentType::Of<T>()));
    setUp(*component);
    Join(*component);
    return component;
  }
  // Adds a component of the class that has this name in files. Logs an error and returns null when there is no such
  // class.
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

  // Calls an operation by its name with one text (see Messages). False when no component of this object offers the
  // operation.
  bool SendMessage(std::string_view operation, const std::string& text);

 private:
  friend class Component;
  friend class FileReader;
  friend class ObjectCopier;
  friend class SceneMembers;
  friend class Transform;
  friend class World;

  SceneObject(std::string name, Shape shape);
  static SceneObject* MakeIdle(std::string name, Shape shape);  // isn't part of the scene yet, so no callbacks run
  Component* Add(const ComponentType& type);
  Component* AddIdle(const ComponentType& type);
  static void Join(Component& component);  // wakes and enables the component if its object is in the world

  std::string _name;
  std::string _scene;                   // for roots: path of the scene file
  std::vector<Component*> _components;  // the transform is the first
  int _layer = 0;
  bool _activeSelf = true;
  bool _activeInTree = false;
  bool _inWorld = false;  // false for templates, which never wake
  bool _ending = false;
  bool _kept = false;
};

// Names of layers, from assets/settings/layers.xml.
class Layers {
 public:
  static int FromName(std::string_view name);   // -1 when there is none
  static uint32_t Mask(std::string_view name);  // the bit of the layer; 0 when there is none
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
