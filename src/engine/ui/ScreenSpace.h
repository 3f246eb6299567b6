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

// Whether a rectangle covers a point of the screen, as a camera shows it; without a camera, as an overlay.
bool ContainsScreenPoint(const RectTransform& rectangle, glm::vec2 screenPoint, const Ref<Camera>& camera);

// The point of a rectangle's plane that shows at a point of the screen, in the rectangle's own space. Nothing when the
// line of sight misses the plane.
std::optional<glm::vec2> ScreenPointToLocal(const RectTransform& rectangle, glm::vec2 screenPoint,
                                            const Ref<Camera>& camera);

// How far along a rectangle a finger is: 0 at its left or lower edge, 1 at the other.
std::optional<float> ShareAt(const RectTransform& rectangle, Axis axis, const PointerEvent& event);

// The smallest rectangle round those of a whole active tree, in the space of another object.
Rect BoundsWithin(const Transform& space, const Transform& tree);

}  // namespace engine
