#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// The living objects, and the order in which their components are called. Only the files of this folder use World; all
// others use SceneObject, Scenes and Frame.
class World {
 public:
  static World& Get();

  std::vector<Transform*> roots;
  uint32_t treeVersion = 0;

  // Adds trees that were made outside the world. All their components wake before the first one is enabled.
  void Enter(const std::vector<SceneObject*>& trees);
  // Called when an object was switched on or off, either itself or with its parent.
  void UpdateActivity(SceneObject& tree);
  void UpdateEnabled(Component& component);
  // Called when a component was added to an object, which may be outside the world.
  void Join(Component& component);

  void End(SceneObject& tree);
  void End(Component& component);
  // Destroys a tree that never was in the world.
  void Discard(SceneObject& tree);

  // Frame calls these in each frame.
  void RunStarts();
  void RunFrame();
  void RunLateFrame();
  // Calls a function such as OnPause on every enabled component of active objects.
  template <class Call>
  void Notify(const char* what, Call call) {
    for (size_t i = 0; i < _running.size(); ++i) {
      if (Component* component = _running[i]) Run(*component, what, call);
    }
  }
  // Calls a function of a component. An exception is logged with the component's name.
  template <class Call>
  static void Run(Component& component, const char* what, Call call) {
    try {
      call(component);
    } catch (...) {
      ReportFailure(component, what);
    }
  }

  static void NotifyRectChanged(SceneObject& object);
  static void NotifyParentChanged(SceneObject& tree);
  static void NotifyChildrenChanged(SceneObject& parent);

 private:
  template <class Call>
  static void Tell(SceneObject& object, const char* what, Call call);
  static void ReportFailure(Component& component, const char* what);
  void Collect(SceneObject& tree, bool parentActive, std::vector<Component*>& changed);
  void Wake(Component& component);
  void Enable(Component& component);
  void Disable(Component& component);
  void Activate(const std::vector<Component*>& components);
  void LetGo(SceneObject& tree);
  void Compact();

  std::vector<Component*> _running;  // in the order in which they were enabled; null where a component was disabled
  std::vector<Ref<Component>> _starting;
  bool _hasGaps = false;
};

}  // namespace engine
