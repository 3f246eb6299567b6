#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

namespace ZOR {

// Scales its object until the object just fits into its parent, without changing the proportions.
// This game doesn't use the class.
class ZORAspectRatioScaler : public engine::Component {
 public:
  // Call it when the object's own size has changed.
  void ForceRecalculate();

 protected:
  void OnEnable() override { ForceRecalculate(); }
  void OnFrame() override;

 private:
  glm::vec2 ourSize{1.0f};
  glm::vec2 parentSize{0.0f};  // the parent's size at the last scaling
};

}  // namespace ZOR
