#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

namespace ZOR {

// Scales a piece of the interface as it was drawn, so that it just fits into its parent.
class ZORAspectRatioScaler : public engine::Component {
 public:
  // After its own size has changed.
  void ForceRecalculate();

 protected:
  void OnEnable() override { ForceRecalculate(); }
  void OnFrame() override;

 private:
  glm::vec2 ourSize{1.0f};
  glm::vec2 parentSize{0.0f};  // for which it is scaled
};

}  // namespace ZOR
