#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"

namespace engine {

void AnimatorController::Parameter::Fields(FieldVisitor& fields) {
  fields("name", name);
  fields("value", value);
}

void AnimatorController::Next::Fields(FieldVisitor& fields) {
  fields("state", state);
  fields("when", when);
  fields("atEnd", atEnd);
}

void AnimatorController::State::Fields(FieldVisitor& fields) {
  fields("name", name);
  fields("clip", clip);
  fields("speed", speed);
  fields("behaviour", behaviour);
  fields("next", next);
}

void AnimatorController::Layer::Fields(FieldVisitor& fields) {
  fields("start", start);
  fields("states", states);
}

void AnimatorController::Fields(FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("parameters", parameters);
  fields("layers", layers);
}

bool AnimatorController::hasClips() const {
  return std::any_of(layers.begin(), layers.end(), [](const Layer& layer) {
    return std::any_of(layer.states.begin(), layer.states.end(), [](const State& state) { return bool(state.clip); });
  });
}

ENGINE_DEFINITION(AnimatorController)

}  // namespace engine
