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

// Where a search for components looks: the object itself first, then its parents or everything below it.
enum class Scope : uint8_t { Own, Parents, Children };
// Whether a search also looks at inactive objects.
enum class Among : uint8_t { Active, All };

// A part of a scene object that says how the object looks or behaves. Components are made by SceneObject::AddComponent,
// by a scene or template file, or by copying. The constructor only sets defaults, because the object isn't there yet.
class Component : public Object {
 public:
  ~Component() override;

  Ref<SceneObject> object() const;
  Ref<Transform> transform() const;
  // Missing when the object has a plain transform.
  Ref<RectTransform> rectTransform() const;
  const std::string& name() const;  // name of the object
  const ComponentType* componentType() const { return _type; }

  // The component's own switch. OnEnable and OnDisable depend on this switch and on whether the object is active in the
  // tree.
  bool enabled() const { return _enabled; }
  void enabled(bool enabled);
  bool isActiveAndEnabled() const;

  // Removes only this component from its object. OnDisable and OnDestroyed run before this call returns.
  void Destroy();

  // Searches find components by a class or an interface.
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

  // Runs a coroutine until it ends or is stopped, or until the object is destroyed or becomes inactive.
  RoutineHandle StartRoutine(Routine routine);

  // Names the fields that files can set, that copies take over and that animations can change. See FieldVisitor.
  virtual void Fields(FieldVisitor& fields);
  // Called after fields were written without their setters: after loading, after copying and in each step of an
  // animation.
  virtual void OnFieldsChanged() {}

 protected:
  Component();

  virtual void OnWake() {}  // called once, at creation or first activation; a whole tree wakes before any OnEnable
  virtual void OnEnable() {}
  virtual void OnStart() {}  // called once, before the first OnFrame
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}  // called after every component's OnFrame
  virtual void OnDisable() {}
  virtual void OnDestroyed() {}  // called while the whole tree still works; not called if OnWake never ran
  virtual void OnPause(bool paused) {}
  virtual void OnFocus(bool focused) {}
  virtual void OnQuit() {}
  virtual void OnLowMemory() {}
  virtual void OnRectChanged() {}    // the size of the object's rectangle has changed
  virtual void OnParentChanged() {}  // the object, or an object above it, has got another parent
  // A direct child was added, removed, moved among its siblings, or switched on or off.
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
  // Stops when `visit` returns true.
  void EachComponent(Scope scope, Among among, bool (*visit)(Component&, void*), void* state) const;

  enum class Life : uint8_t { Asleep, Waking, Awake };

  SceneObject* _object = nullptr;
  const ComponentType* _type = nullptr;
  int32_t _place = -1;  // index in World's list of enabled components; -1 while disabled
  Life _life = Life::Asleep;
  bool _enabled = true;
  bool _started = false;
};

}  // namespace engine
