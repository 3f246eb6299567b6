#include "foundation/TransformExtensions.h"

namespace ZOR::TransformExtensions {

void SetPositionX(engine::Transform& argTransform, float argX) {
  const glm::vec3 before = argTransform.position();
  argTransform.position({argX, before.y, before.z});
}

void SetPositionY(engine::Transform& argTransform, float argY) {
  const glm::vec3 before = argTransform.position();
  argTransform.position({before.x, argY, before.z});
}

void SetPositionZ(engine::Transform& argTransform, float argZ) {
  const glm::vec3 before = argTransform.position();
  argTransform.position({before.x, before.y, argZ});
}

void SetLocalPositionX(engine::Transform& argTransform, float argX) {
  const glm::vec3 before = argTransform.localPosition();
  argTransform.localPosition({argX, before.y, before.z});
}

void SetLocalPositionY(engine::Transform& argTransform, float argY) {
  const glm::vec3 before = argTransform.localPosition();
  argTransform.localPosition({before.x, argY, before.z});
}

void SetLocalPositionZ(engine::Transform& argTransform, float argZ) {
  const glm::vec3 before = argTransform.localPosition();
  argTransform.localPosition({before.x, before.y, argZ});
}

void ReverseChildOrdering(engine::Transform& argTransform) {
  for (int i = 0; i < argTransform.childCount(); ++i) argTransform.children().back()->SetSiblingIndex(i);
}

}  // namespace ZOR::TransformExtensions
