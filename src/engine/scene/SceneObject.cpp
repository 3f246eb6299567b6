#include "engine/scene/SceneObject.h"

#include "engine/core/Log.h"
#include "engine/scene/Messages.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/World.h"

namespace engine {

SceneObject::SceneObject(std::string name, Shape shape) : _name(std::move(name)) {
  AddIdle(shape == Shape::Rectangle ? ComponentType::Of<RectTransform>() : ComponentType::Of<Transform>());
}

SceneObject::~SceneObject() = default;

SceneObject* SceneObject::MakeIdle(std::string name, Shape shape) {
  return new SceneObject(std::move(name), shape);
}

Ref<SceneObject> SceneObject::Create(std::string name, Ref<Transform> parent, Shape shape) {
  const bool isRectangle = shape == Shape::Rectangle || (parent && parent.As<RectTransform>());
  SceneObject* object = MakeIdle(std::move(name), isRectangle ? Shape::Rectangle : Shape::AsParent);
  if (parent) object->_layer = parent->object()->layer();
  object->transform()->Attach(parent.get());
  World::Get().Enter({object});
  return object;
}

Ref<Transform> SceneObject::transform() const {
  return static_cast<Transform*>(_components.front());
}

Ref<RectTransform> SceneObject::rectTransform() const {
  return dynamic_cast<RectTransform*>(_components.front());
}

void SceneObject::SetActive(bool active) {
  if (active == _activeSelf) return;
  _activeSelf = active;
  World::Get().UpdateActivity(*this);
  if (const Ref<Transform> parent = transform()->parent()) World::NotifyChildrenChanged(*parent->object());
}

void SceneObject::SetLayerOfTree(int layer) {
  _layer = layer;
  for (Transform* child : transform()->children()) child->object()->SetLayerOfTree(layer);
}

void SceneObject::Destroy() {
  World::Get().End(*this);
}

void SceneObject::KeepOverSceneLoads() {
  _kept = true;
}

Ref<Component> SceneObject::AddComponent(std::string_view typeName) {
  const ComponentType* type = ComponentType::Find(typeName);
  if (!type) {
    LogError("There is no component " + std::string(typeName));
    return nullptr;
  }
  return Add(*type);
}

Component* SceneObject::Add(const ComponentType& type) {
  Component* component = AddIdle(type);
  Join(*component);
  return component;
}

void SceneObject::Join(Component& component) {
  World::Get().Join(component);
}

Component* SceneObject::AddIdle(const ComponentType& type) {
  Component* component = type.make();
  component->_object = this;
  component->_type = &type;
  _components.push_back(component);
  return component;
}

bool SceneObject::SendMessage(std::string_view operation, const std::string& text) {
  for (size_t i = 0; i < _components.size(); ++i) {
    if (Messages::Deliver(*_components[i], operation, text)) return true;
  }
  return false;
}

}  // namespace engine
