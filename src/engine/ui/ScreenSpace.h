#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {

class Camera;
class RectTransform;
class Transform;

// Whether a rectangle covers a point of the screen, as a camera shows it.
bool ContainsScreenPoint(const RectTransform& rectangle, glm::vec2 screenPoint, const Ref<Camera>& camera);

// The point of a rectangle's plane that a camera shows at a point of the screen, in the rectangle's own space. Nothing
// when the line of sight misses the plane.
std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rectangle, glm::vec2 screenPoint,
                                            const Ref<Camera>& camera);

// The smallest rectangle round the rectangles of a whole active tree, in the space of another object.
Rect BoundsWithin(const Transform& space, const Transform& tree);

}  // namespace engine
