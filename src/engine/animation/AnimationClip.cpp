#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/DefinitionType.h"

namespace engine {

void AnimationClip::FieldCurve::Fields(FieldVisitor& fields) {
  fields("object", object);
  fields("field", field);
  fields("keys", keys);
}

std::string_view AnimationClip::clipName() const {
  const std::string_view path = name();
  return path.substr(path.rfind('/') + 1);
}

float AnimationClip::TimeInside(float time) const {
  if (time >= 0.0f && time <= _length) return time;
  if (_length <= 0.0f || wrapMode == ClipWrapMode::Once || wrapMode == ClipWrapMode::Hold) {
    return std::clamp(time, 0.0f, _length);
  }
  const float passes = time / _length;
  const float share = passes - std::floor(passes);
  const bool isWayBack = wrapMode == ClipWrapMode::PingPong && std::fmod(std::floor(passes), 2.0f) != 0.0f;
  return _length * (isWayBack ? 1.0f - share : share);
}

void AnimationClip::Fields(FieldVisitor& fields) {
  Definition::Fields(fields);
  fields("wrapMode", wrapMode);
  fields("curves", curves);
}

void AnimationClip::OnFieldsChanged() {
  _length = 0.0f;
  for (const FieldCurve& curve : curves) _length = std::max(_length, curve.keys.endTime());
}

ENGINE_DEFINITION(AnimationClip)

}  // namespace engine
