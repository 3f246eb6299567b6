#pragma once

#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"

namespace engine {

// A clip tied to the fields that it moves below one object. It finds them once; what is missing is logged and left out.
class ClipPose {
 public:
  ClipPose(Ref<AnimationClip> clip, Ref<Transform> root);

  const Ref<AnimationClip>& clip() const { return _clip; }
  // Writes the values of a time since the clip's start.
  void Show(float time);

 private:
  struct MovedField {
    size_t field;  // place among the component's fields
    int firstPart;
    int partCount;
    size_t curve;
  };
  struct MovedComponent {
    Ref<Component> component;
    std::vector<MovedField> fields;
  };

  bool Tie(size_t curve, Transform& root);

  Ref<AnimationClip> _clip;
  std::vector<MovedComponent> _components;
  FieldList _fields;  // of the component that is being moved
};

}  // namespace engine
