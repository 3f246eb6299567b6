#pragma once

#include <glm/vec2.hpp>

namespace engine {

// A component that reacts to the mouse wheel implements this interface. The event goes to the topmost object under the
// mouse, or else to the nearest parent that has a WheelHandler.
class WheelHandler {
 public:
  virtual ~WheelHandler() = default;
  virtual void OnWheel(glm::vec2 lines) = 0;
};

}  // namespace engine
