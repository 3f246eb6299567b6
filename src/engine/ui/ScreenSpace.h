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

// Whether a rectangle covers a point of the screen. `camera` is the camera that shows the rectangle, or null for an
// overlay.
bool ContainsScreenPoint(const RectTransform& rectangle, glm::vec2 screenPoint, const Ref<Camera>& camera);

// Converts a point of the screen to the rectangle's own space. None when the camera sees only the rectangle's edge.
std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rectangle, glm::vec2 screenPoint,
                                            const Ref<Camera>& camera);

// The place of a finger along a rectangle: 0 at the left or lower edge, 1 at the opposite edge.
std::optional<float> ShareAt(const RectTransform& rectangle, Axis axis, const PointerEvent& event);

// The smallest rectangle around a tree's active rectangles, in the space of another object.
Rect BoundsWithin(const Transform& space, const Transform& tree);

}  // namespace engine
