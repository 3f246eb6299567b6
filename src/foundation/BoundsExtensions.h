#pragma once

#include "engine/core/Bounds.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {
class Camera;
}

namespace ZOR::BoundsExtensions {

// What a box covers of the screen, in pixels from the upper left, y down. The main camera shows it unless one is given.
engine::Rect ToScreenSpace(const engine::Bounds& bounds, engine::Ref<engine::Camera> camera = nullptr);
// The smallest box around the origin that holds it.
engine::Bounds ExpandToZeroCenter(const engine::Bounds& bounds);

}  // namespace ZOR::BoundsExtensions
