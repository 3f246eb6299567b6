#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

namespace ZOR {

// Fits a page into its parent. It fills it up to its largest size; where there is less room than for its smallest one,
// it is shown smaller as a whole. So a screen that was drawn for one shape serves all others.
class ZORScreenPage final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnFrame() override;

 private:
  glm::vec2 smallest{1.0f};
  glm::vec2 largest{1.0f};
  glm::vec2 room{0.0f};  // to which it is fitted
};

}  // namespace ZOR
