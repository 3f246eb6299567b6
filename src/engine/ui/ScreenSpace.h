#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {

class Camera;
class RectTransform;
class Transform;
enum class Axis : int32_t;
struct PointerEvent;

// Whether a rectangle covers a point of the screen in a camera's picture. Without a camera, the rectangle is part of an
// overlay.
bool ContainsScreenPoint(const RectTransform& rectangle, glm::vec2 screenPoint, const Ref<Camera>& camera);

// Finds the point on a rectangle's plane that is shown at a point of the screen, in the rectangle's own space. None
// when the camera sees no such point.
std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rectangle, glm::vec2 screenPoint,
                                            const Ref<Camera>& camera);

// The place of a finger along a rectangle: 0 at the left or lower edge, 1 at the opposite edge.
std::optional<float> ShareAt(const RectTransform& rectangle, Axis axis, const PointerEvent& event);

// The smallest rectangle around a tree's active rectangles, in the space of another object.
Rect BoundsWithin(const Transform& space, const Transform& tree);

}  // namespace engine
