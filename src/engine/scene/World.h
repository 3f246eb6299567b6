#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// The living objects, and the order in which their components are called. Only the scene's own sources use it;
// everybody else goes through SceneObject, Scenes and Frame.
class World {
 public:
  static World& Get();

  std::vector<Transform*> roots;
  uint32_t treeVersion = 0;

  // Trees made outside the world join it at the places that they have: all wakes, then all enables.
  void Enter(const std::vector<SceneObject*>& trees);
  // Its own flag or its parent's activity changed.
  void UpdateActivity(SceneObject& tree);
  void UpdateEnabled(Component& component);
  // A component was added to an object that may be in the world.
  void Join(Component& component);

  void End(SceneObject& tree);
  void End(Component& component);
  // Lets go of a tree that never was in the world.
  void Discard(SceneObject& tree);

  // The steps of a frame.
  void RunStarts();
  void RunFrame();
  void RunLateFrame();
  // Calls one of the notices on every awake component of active objects.
  template <class Call>
  void Notify(const char* what, Call call) {
    for (size_t i = 0; i < _running.size(); ++i) {
      if (Component* component = _running[i]) Run(*component, what, call);
    }
  }
  // Runs a callback of a component; an exception is logged with its name.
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

  std::vector<Component*> _running;  // enabled ones in the order in which they came; gaps where one went
  std::vector<Ref<Component>> _starting;
  bool _hasGaps = false;
};

}  // namespace engine
