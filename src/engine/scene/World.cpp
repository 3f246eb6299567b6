#include "engine/scene/World.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Routines.h"

namespace engine {

namespace {

template <class Visit>
void EachObject(SceneObject& tree, Visit visit) {
  visit(tree);
  const std::vector<Transform*>& children = tree.transform()->children();
  for (size_t i = 0; i < children.size(); ++i) EachObject(*children[i]->object(), visit);
}

std::vector<Component*> AllComponents(SceneObject& tree) {
  std::vector<Component*> all;
  EachObject(tree, [&all](SceneObject& object) {
    all.insert(all.end(), object.components().begin(), object.components().end());
  });
  return all;
}

}  // namespace

World& World::Get() {
  static World world;
  return world;
}

void World::ReportFailure(Component& component, const char* what) {
  const std::string_view type = component._type ? ComponentType::NameOf(*component._type) : "";
  LogException(std::string(what) + " of " + std::string(type) + " on '" + component.name() + "'",
               std::current_exception());
}

void World::Enter(const std::vector<SceneObject*>& trees) {
  std::vector<Component*> changed;
  for (SceneObject* tree : trees) {
    const Ref<Transform> parent = tree->transform()->parent();
    if (parent && !parent->object()->_inWorld) continue;
    EachObject(*tree, [](SceneObject& object) { object._inWorld = true; });
    if (!parent) roots.push_back(tree->transform().get());
    Collect(*tree, !parent || parent->object()->isActiveInTree(), changed);
  }
  Activate(changed);
}

void World::Collect(SceneObject& tree, bool parentActive, std::vector<Component*>& changed) {
  const bool active = parentActive && tree._activeSelf;
  if (active == tree._activeInTree) return;  // nothing below has changed either
  tree._activeInTree = active;
  changed.insert(changed.end(), tree._components.begin(), tree._components.end());
  for (Transform* child : static_cast<Transform*>(tree._components.front())->children()) {
    Collect(*child->_object, active, changed);
  }
}

void World::UpdateActivity(SceneObject& tree) {
  if (!tree._inWorld || tree._ending) return;
  const Ref<Transform> parent = tree.transform()->parent();
  const bool parentActive = !parent || parent->object()->isActiveInTree();
  std::vector<Component*> changed;
  Collect(tree, parentActive, changed);
  if (changed.empty()) return;
  if (tree._activeInTree) {
    Activate(changed);
    return;
  }
  for (Component* component : changed) Disable(*component);
  for (Component* component : changed) Routines::StopAll(*component);
}

void World::Activate(const std::vector<Component*>& components) {
  for (Component* component : components) Wake(*component);
  for (Component* component : components) Enable(*component);
}

void World::Wake(Component& component) {
  if (!component.isLiving() || component._life != Component::Life::Asleep || !component._object->_activeInTree) return;
  component._life = Component::Life::Waking;
  Run(component, "OnWake", [](Component& c) { c.OnWake(); });
  component._life = Component::Life::Awake;
}

void World::Enable(Component& component) {
  if (!component.isLiving() || component._life != Component::Life::Awake || component._place >= 0) return;
  if (!component._enabled || !component._object->_activeInTree || component._object->_ending) return;
  ++treeVersion;
  component._place = static_cast<int32_t>(_running.size());
  _running.push_back(&component);
  if (!component._started) _starting.push_back(&component);
  Run(component, "OnEnable", [](Component& c) { c.OnEnable(); });
}

void World::Disable(Component& component) {
  if (component._place < 0) return;
  _running[static_cast<size_t>(component._place)] = nullptr;
  _hasGaps = true;
  ++treeVersion;
  component._place = -1;
  Run(component, "OnDisable", [](Component& c) { c.OnDisable(); });
}

void World::UpdateEnabled(Component& component) {
  if (component._enabled) {
    Enable(component);
  } else {
    Disable(component);
  }
}

void World::Join(Component& component) {
  if (!component._object->_inWorld) return;
  Wake(component);
  Enable(component);
}

void World::End(SceneObject& tree) {
  if (tree._ending || !tree.isLiving()) return;
  EachObject(tree, [](SceneObject& object) { object._ending = true; });
  // The callbacks may add to the tree, so each step lists its components again.
  for (Component* component : AllComponents(tree)) Disable(*component);
  for (Component* component : AllComponents(tree)) {
    if (component->_life == Component::Life::Asleep) continue;
    component->_life = Component::Life::Asleep;
    Run(*component, "OnDestroyed", [](Component& c) { c.OnDestroyed(); });
  }
  if (!tree.isLiving()) return;  // a callback has destroyed a parent, and this tree with it
  tree.transform()->Detach();
  LetGo(tree);
}

void World::End(Component& component) {
  if (!component.isLiving()) return;
  Disable(component);
  if (component._life != Component::Life::Asleep) {
    component._life = Component::Life::Asleep;
    Run(component, "OnDestroyed", [](Component& c) { c.OnDestroyed(); });
  }
  if (!component.isLiving()) return;
  Routines::StopAll(component);
  std::erase(component._object->_components, &component);
  Leftovers::Take(&component);
}

void World::Discard(SceneObject& tree) {
  tree.transform()->Detach();
  LetGo(tree);
}

void World::LetGo(SceneObject& tree) {
  std::vector<SceneObject*> objects;
  EachObject(tree, [&objects](SceneObject& object) { objects.push_back(&object); });
  for (SceneObject* object : objects) {
    object->_activeInTree = false;
    for (Component* component : object->_components) {
      Disable(*component);  // an OnDestroyed may have enabled the component again
      Routines::StopAll(*component);
      Leftovers::Take(component);
    }
    Leftovers::Take(object);
  }
}

void World::Compact() {
  if (!_hasGaps) return;
  _hasGaps = false;
  size_t kept = 0;
  for (Component* component : _running) {
    if (!component) continue;
    component->_place = static_cast<int32_t>(kept);
    _running[kept++] = component;
  }
  _running.resize(kept);
}

void World::RunStarts() {
  // OnStart may enable further components, which then start in the same loop, before their first OnFrame.
  for (size_t i = 0; i < _starting.size(); ++i) {
    const Ref<Component> component = _starting[i];
    if (!component || component->_started || component->_place < 0) continue;
    component->_started = true;
    Run(*component, "OnStart", [](Component& c) { c.OnStart(); });
  }
  _starting.clear();
}

void World::RunFrame() {
  Compact();
  const size_t count = _running.size();
  for (size_t i = 0; i < count; ++i) {
    Component* component = _running[i];
    if (component && component->_started) Run(*component, "OnFrame", [](Component& c) { c.OnFrame(); });
  }
}

void World::RunLateFrame() {
  const size_t count = _running.size();
  for (size_t i = 0; i < count; ++i) {
    Component* component = _running[i];
    if (component && component->_started) Run(*component, "OnLateFrame", [](Component& c) { c.OnLateFrame(); });
  }
}

template <class Call>
void World::Tell(SceneObject& object, const char* what, Call call) {
  for (size_t i = 0; i < object._components.size(); ++i) {
    Component* component = object._components[i];
    if (component->_life != Component::Life::Asleep) Run(*component, what, call);
  }
}

void World::NotifyRectChanged(SceneObject& object) {
  if (object._activeInTree) Tell(object, "OnRectChanged", [](Component& c) { c.OnRectChanged(); });
}

void World::NotifyChildrenChanged(SceneObject& parent) {
  ++Get().treeVersion;
  if (!parent._ending) Tell(parent, "OnChildrenChanged", [](Component& c) { c.OnChildrenChanged(); });
}

void World::NotifyParentChanged(SceneObject& tree) {
  EachObject(tree,
             [](SceneObject& object) { Tell(object, "OnParentChanged", [](Component& c) { c.OnParentChanged(); }); });
}

}  // namespace engine
