#pragma once

#include "engine/scene/Transform.h"

// Changes one coordinate of a position and keeps the others.
namespace ZOR::TransformExtensions {

void SetPositionX(engine::Transform& argTransform, float argX);
void SetPositionY(engine::Transform& argTransform, float argY);
void SetPositionZ(engine::Transform& argTransform, float argZ);
void SetLocalPositionX(engine::Transform& argTransform, float argX);
void SetLocalPositionY(engine::Transform& argTransform, float argY);
void SetLocalPositionZ(engine::Transform& argTransform, float argZ);

void ReverseChildOrdering(engine::Transform& argTransform);

}  // namespace ZOR::TransformExtensions
