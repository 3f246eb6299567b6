#include "ui/framework/views/ZORPresentationParams.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORPresentationParams)

float ZORPresentationParameter::GetDuration() const {
  return animationType == AnimationType::AnimationClip && animClip ? animClip->length() : tweenDuration;
}

void ZORPresentationParameter::Fields(engine::FieldVisitor& fields) {
  fields("easingStyle", easingStyle);
  fields("tweenCurve", tweenCurve);
  fields("tweenEasing", tweenEasing);
  fields("animationType", animationType);
  fields("tweenDuration", tweenDuration);
  fields("fromDirection", fromDirection);
  fields("toDirection", toDirection);
  fields("animClip", animClip);
}

void ZORPresentationParams::Fields(engine::FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("presentParameters", _presentParameters);
  fields("dismissParameters", _dismissParameters);
}

}  // namespace ZOR
