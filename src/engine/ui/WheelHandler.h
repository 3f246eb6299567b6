#pragma once

#include <glm/vec2.hpp>

namespace engine {

// A component that reacts to the mouse wheel implements this interface. The wheel moves the topmost object under the
// mouse, or else the nearest object above that has a WheelHandler.
class WheelHandler {
 public:
  virtual ~WheelHandler() = default;
  virtual void OnWheel(glm::vec2 lines) = 0;
};

}  // namespace engine
