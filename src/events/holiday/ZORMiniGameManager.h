#pragma once

#include <glm/vec3.hpp>

#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// Runs the small game that lies over the table.
class ZORMiniGameManager : public ZORSingletonBehaviour<ZORMiniGameManager> {
 public:
  virtual bool IsMiniGameActive() const = 0;
  virtual void OnTouchStarted(glm::vec3 touchWorldCoord) = 0;
  virtual void OnTouchEnded(glm::vec3 touchWorldCoord) = 0;
};

}  // namespace ZOR
