#pragma once

#include "engine/scene/Transform.h"

// One part of a place changed, the others kept.
namespace ZOR::TransformExtensions {

void SetPositionX(engine::Transform& argTransform, float argX);
void SetPositionY(engine::Transform& argTransform, float argY);
void SetPositionZ(engine::Transform& argTransform, float argZ);
void SetLocalPositionX(engine::Transform& argTransform, float argX);
void SetLocalPositionY(engine::Transform& argTransform, float argY);
void SetLocalPositionZ(engine::Transform& argTransform, float argZ);

void ReverseChildOrdering(engine::Transform& argTransform);

}  // namespace ZOR::TransformExtensions
