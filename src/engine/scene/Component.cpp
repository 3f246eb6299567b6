#include "engine/scene/Component.h"

#include "engine/scene/RectTransform.h"
#include "engine/scene/Routines.h"
#include "engine/scene/World.h"

namespace engine {

Component::Component() = default;
Component::~Component() = default;

Ref<SceneObject> Component::object() const {
  return _object;
}

Ref<Transform> Component::transform() const {
  return static_cast<Transform*>(_object->_components.front());
}

Ref<RectTransform> Component::rectTransform() const {
  return dynamic_cast<RectTransform*>(_object->_components.front());
}

const std::string& Component::name() const {
  return _object->_name;
}

void Component::enabled(bool enabled) {
  if (enabled == _enabled) return;
  _enabled = enabled;
  World::Get().UpdateEnabled(*this);
}

bool Component::isActiveAndEnabled() const {
  return _enabled && _object->_activeInTree && isLiving();
}

void Component::Destroy() {
  if (this == _object->_components.front()) {
    _object->Destroy();  // an object can't exist without its transform
    return;
  }
  World::Get().End(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
  return Routines::Start(*this, std::move(routine));
}

void Component::Fields(FieldVisitor&) {}

void Component::EachComponent(Scope scope, Among among, bool (*visit)(Component&, void*), void* state) const {
  const auto looksAt = [among](const SceneObject& object) {
    return among == Among::All || object._activeInTree || (!object._inWorld && object._activeSelf);
  };
  const auto visitObject = [visit, state](SceneObject& object) {
    for (size_t i = 0; i < object._components.size(); ++i) {
      if (visit(*object._components[i], state)) return true;
    }
    return false;
  };
  if (scope == Scope::Parents) {
    for (const Transform* at = static_cast<Transform*>(_object->_components.front()); at; at = at->parentTransform()) {
      if (looksAt(*at->_object) && visitObject(*at->_object)) return;
    }
    return;
  }
  if (!looksAt(*_object) || visitObject(*_object) || scope == Scope::Own) return;
  const auto descend = [&](const auto& self, const SceneObject& object) -> bool {
    const std::vector<Transform*>& children = static_cast<Transform*>(object._components.front())->children();
    for (size_t i = 0; i < children.size(); ++i) {
      SceneObject& child = *children[i]->_object;
      if (looksAt(child) && (visitObject(child) || self(self, child))) return true;
    }
    return false;
  };
  descend(descend, *_object);
}

}  // namespace engine
