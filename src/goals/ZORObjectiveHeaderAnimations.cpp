#include "goals/ZORObjectiveHeaderAnimations.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORObjectiveHeaderAnimations)

void ZORObjectiveHeaderTiming::Fields(engine::FieldVisitor& fields) {
  fields("duration", duration);
  fields("delay", delay);
  fields("curve", curve);
}

void ZORObjectiveHeaderAnimations::Fields(engine::FieldVisitor& fields) {
  fields("transitionIn", transitionIn);
  fields("rise", rise);
  fields("challengeTextIn", challengeTextIn);
  fields("challengeTextOut", challengeTextOut);
  fields("complete", complete);
  fields("completedMessage", completedMessage);
  fields("extraDelayAtEnd", extraDelayAtEnd);
  fields("gleam", gleam);
  fields("scaleUp", scaleUp);
  fields("containerScaleUp", containerScaleUp);
  fields("scaleUpPlayStyle", scaleUpPlayStyle);
  fields("fastForwardTimeScale", fastForwardTimeScale);
}

}  // namespace ZOR
