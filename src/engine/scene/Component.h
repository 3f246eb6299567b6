#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/ComponentType.h"

namespace engine {

class FieldVisitor;
class RectTransform;
class Routine;
class RoutineHandle;
class SceneObject;
class Transform;

// Where a search for components looks. The object itself always comes first, then the rest, depth first.
enum class Scope : uint8_t { Own, Parents, Children };
// Whether it also looks at objects that are inactive in the tree.
enum class Among : uint8_t { Active, All };

// A part of a scene object: what it looks like, how it behaves. Made by SceneObject::AddComponent, by a scene or
// template file, or by copying; never by hand. The constructor only sets defaults: there is no object yet.
class Component : public Object {
 public:
  ~Component() override;

  Ref<SceneObject> object() const;
  Ref<Transform> transform() const;
  // Missing when the object has a plain transform.
  Ref<RectTransform> rectTransform() const;
  const std::string& name() const;  // the object's
  const ComponentType* componentType() const { return _type; }

  // Its own switch. Enable and disable follow it and the object's activity in the tree.
  bool enabled() const { return _enabled; }
  void enabled(bool enabled);
  bool isActiveAndEnabled() const;

  // Takes only this component off its object; disable and destroyed run inside the call.
  void Destroy();

  // By class or by interface.
  template <class T>
  Ref<T> GetComponent() const {
    return First<T>(Scope::Own, Among::All);
  }
  template <class T>
  Ref<T> GetComponentInParent(Among among = Among::Active) const {
    return First<T>(Scope::Parents, among);
  }
  template <class T>
  Ref<T> GetComponentInChildren(Among among = Among::Active) const {
    return First<T>(Scope::Children, among);
  }
  template <class T>
  std::vector<Ref<T>> GetComponents(Scope scope = Scope::Own, Among among = Among::All) const {
    std::vector<Ref<T>> found;
    Each(scope, among, [&found](Component& component) {
      if (T* fitting = dynamic_cast<T*>(&component)) found.push_back(fitting);
      return false;
    });
    return found;
  }

  // Runs a coroutine until it ends, is stopped, or the object is destroyed or goes inactive.
  RoutineHandle StartRoutine(Routine routine);

  // The fields that files set, copies share and clips move. See FieldVisitor.
  virtual void Fields(FieldVisitor& fields);
  // Values were written past their setters: after loading, after copying and after each step of a clip.
  virtual void OnFieldsChanged() {}

 protected:
  Component();

  virtual void OnWake() {}  // once, at creation or first activation; all of a tree's before its enables
  virtual void OnEnable() {}
  virtual void OnStart() {}  // once, before the first frame callback
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}  // after all frame callbacks
  virtual void OnDisable() {}
  virtual void OnDestroyed() {}  // everything in the tree still works; only for what has woken
  virtual void OnPause(bool paused) {}
  virtual void OnFocus(bool focused) {}
  virtual void OnQuit() {}
  virtual void OnLowMemory() {}
  virtual void OnRectChanged() {}    // the size of the object's rectangle
  virtual void OnParentChanged() {}  // the object or one above it has another parent
  // A direct child came, went, moved among its siblings, or changed its own active flag.
  virtual void OnChildrenChanged() {}

 private:
  friend class FileReader;
  friend class Frame;
  friend class ObjectCopier;
  friend class SceneObject;
  friend class Transform;
  friend class World;

  template <class T>
  Ref<T> First(Scope scope, Among among) const {
    T* found = nullptr;
    Each(scope, among, [&found](Component& component) { return (found = dynamic_cast<T*>(&component)) != nullptr; });
    return found;
  }
  template <class Visit>
  void Each(Scope scope, Among among, Visit visit) const {
    EachComponent(
        scope, among, [](Component& component, void* state) { return (*static_cast<Visit*>(state))(component); },
        &visit);
  }
  // Stops when the visitor answers true.
  void EachComponent(Scope scope, Among among, bool (*visit)(Component&, void*), void* state) const;

  enum class Life : uint8_t { Asleep, Waking, Awake };

  SceneObject* _object = nullptr;
  const ComponentType* _type = nullptr;
  int32_t _place = -1;  // among the running ones of the world; -1 when disabled
  Life _life = Life::Asleep;
  bool _enabled = true;
  bool _started = false;
};

}  // namespace engine
