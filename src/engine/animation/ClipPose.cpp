#include "engine/animation/ClipPose.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// Cuts the first piece off a text such as "Image.color.a", and returns this piece.
std::string_view TakePiece(std::string_view& text) {
  const size_t end = std::min(text.find('.'), text.size());
  const std::string_view piece = text.substr(0, end);
  text.remove_prefix(std::min(end + 1, text.size()));
  return piece;
}

Component* FindComponent(const SceneObject& object, std::string_view typeName) {
  const ComponentType* type = ComponentType::Find(typeName);
  for (Component* component : object.components()) {
    if (type && component->componentType() == type) return component;
  }
  return nullptr;
}

// Turns the name of a part into its index in the value: x and r give 0, y and g give 1. -1 when there is no such part.
int FindPart(std::string_view name) {
  if (name.size() != 1) return -1;
  const size_t place = std::string_view("xyzwrgba").find(name[0]);
  return place == std::string_view::npos ? -1 : static_cast<int>(place % 4);
}

}  // namespace

ClipPose::ClipPose(Ref<AnimationClip> clip, Ref<Transform> root) : _clip(clip) {
  for (size_t i = 0; i < clip->curves.size(); ++i) {
    if (Tie(i, *root)) continue;
    const AnimationClip::FieldCurve& curve = clip->curves[i];
    LogError("Clip " + clip->name() + " moves " + curve.object + ":" + curve.field + ", which " + root->name() +
             " doesn't have");
  }
}

bool ClipPose::Tie(size_t curve, Transform& root) {
  const AnimationClip::FieldCurve& moved = _clip->curves[curve];
  const Ref<Transform> place = moved.object.empty() ? Ref<Transform>(&root) : root.Find(moved.object);
  if (!place) return false;

  // Names of components begin with a capital, those of fields don't.
  std::string_view rest = moved.field;
  std::string_view piece = TakePiece(rest);
  Component* component = place.get();
  if (!piece.empty() && std::isupper(static_cast<unsigned char>(piece[0]))) {
    component = FindComponent(*place->object(), piece);
    piece = TakePiece(rest);
  }
  if (!component) return false;

  const FieldList fields(*component);
  const Field* field = fields.Find(piece);
  if (!field || field->type->numbers == 0) return false;
  MovedField tied{static_cast<size_t>(field - fields.fields().data()), 0, field->type->numbers, curve};
  if (!rest.empty()) {
    tied.firstPart = FindPart(rest);
    tied.partCount = 1;
    if (tied.firstPart < 0 || tied.firstPart >= field->type->numbers) return false;
  }

  const auto known = std::find_if(_components.begin(), _components.end(),
                                  [&](const MovedComponent& one) { return one.component == component; });
  MovedComponent& owner = known != _components.end() ? *known : _components.emplace_back(MovedComponent{component, {}});
  owner.fields.push_back(tied);
  return true;
}

void ClipPose::Show(float time) {
  const float inside = _clip->TimeInside(time);
  for (const MovedComponent& moved : _components) {
    Component* component = moved.component.get();
    if (!component) continue;
    _fields.Read(*component);
    for (const MovedField& tied : moved.fields) {
      const Field& field = _fields.fields()[tied.field];
      const float value = _clip->curves[tied.curve].keys.Evaluate(inside);
      for (int i = 0; i < tied.partCount; ++i) field.type->setNumber(field.value, tied.firstPart + i, value);
    }
    component->OnFieldsChanged();
  }
}

}  // namespace engine
