#pragma once

#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"

namespace engine {

// Finds the fields that an animation clip moves, on an object and its children, and sets their values. Missing fields
// are logged and left out.
class ClipPose {
 public:
  ClipPose(Ref<AnimationClip> clip, Ref<Transform> root);

  const Ref<AnimationClip>& clip() const { return _clip; }
  // Sets the fields to their values at a time since the clip's start.
  void Show(float time);

 private:
  struct MovedField {
    size_t field;  // index of the field among those of the component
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
