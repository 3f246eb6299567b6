#pragma once

#include <glm/vec2.hpp>

namespace engine {

// What a component implements to be moved by the wheel of a mouse. The topmost object under the mouse is asked or, when
// it has no use for the wheel, its nearest ancestor that does.
class WheelHandler {
 public:
  virtual ~WheelHandler() = default;
  virtual void OnWheel(glm::vec2 lines) = 0;
};

}  // namespace engine
