#include "engine/scene/ObjectCopier.h"

#include "engine/scene/RectTransform.h"

namespace engine {

SceneObject* ObjectCopier::Copy(const SceneObject& original) {
  SceneObject* copy = CopyShape(original, nullptr);
  FieldList from, to;
  for (const Pair& pair : _components) {
    from.Read(*pair.original);
    to.Read(*pair.copy);
    CopyFields(from.fields(), to.fields());
  }
  for (const Pair& pair : _components) pair.copy->OnFieldsChanged();
  return copy;
}

Object* ObjectCopier::CopyOf(const Object* original) const {
  const auto found = _copies.find(original);
  return found == _copies.end() ? nullptr : found->second;
}

SceneObject* ObjectCopier::CopyShape(const SceneObject& original, Transform* parent) {
  const bool isRectangle = static_cast<bool>(original.rectTransform());
  SceneObject* copy =
      SceneObject::MakeIdle(original._name, isRectangle ? SceneObject::Shape::Rectangle : SceneObject::Shape::AsParent);
  copy->_layer = original._layer;
  copy->_activeSelf = original._activeSelf;
  if (parent) copy->transform()->Attach(parent);
  _copies.emplace(&original, copy);
  for (size_t i = 0; i < original._components.size(); ++i) {
    Component* component = original._components[i];
    Component* twin = i == 0 ? copy->_components.front() : copy->AddIdle(*component->_type);
    twin->_enabled = component->_enabled;
    _copies.emplace(component, twin);
    _components.push_back({component, twin});
  }
  for (const Transform* child : original.transform()->children()) {
    CopyShape(*child->object(), copy->transform().get());
  }
  return copy;
}

void ObjectCopier::CopyFields(const std::vector<Field>& from, const std::vector<Field>& to) {
  for (size_t i = 0; i < from.size(); ++i) CopyField(from[i].value, to[i].value, *from[i].type);
}

void ObjectCopier::CopyField(const void* from, void* to, const FieldType& type) {
  switch (type.kind) {
    case FieldType::Kind::Value:
      type.copy(from, to);
      return;
    case FieldType::Kind::Reference: {
      type.copy(from, to);
      Object* target = type.point ? type.target(from) : nullptr;
      if (Object* inside = target ? CopyOf(target) : nullptr) type.point(to, inside);
      return;
    }
    case FieldType::Kind::Record: {
      FieldList fromFields, toFields;
      fromFields.ReadRecord(const_cast<void*>(from), type);
      toFields.ReadRecord(to, type);
      CopyFields(fromFields.fields(), toFields.fields());
      return;
    }
    case FieldType::Kind::List: {
      if (type.element->kind == FieldType::Kind::Value) {
        type.copy(from, to);
        return;
      }
      const size_t size = type.size(from);
      type.resize(to, size);
      for (size_t i = 0; i < size; ++i) {
        CopyField(type.at(const_cast<void*>(from), i), type.at(to, i), *type.element);
      }
      return;
    }
  }
}

}  // namespace engine
