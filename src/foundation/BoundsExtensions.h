#pragma once

#include "engine/core/Bounds.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {
class Camera;
}

// This game doesn't use the functions.
namespace ZOR::BoundsExtensions {

// The rectangle that a box covers on the screen, in pixels from the upper left, y down. Without a camera, the main
// camera is used.
engine::Rect ToScreenSpace(const engine::Bounds& bounds, engine::Ref<engine::Camera> camera = nullptr);
// The smallest box that has its centre at the origin and contains `bounds`.
engine::Bounds ExpandToZeroCenter(const engine::Bounds& bounds);

}  // namespace ZOR::BoundsExtensions
