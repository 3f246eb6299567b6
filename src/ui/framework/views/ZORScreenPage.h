#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

namespace ZOR {

// Fits a page into its parent. The page grows with its parent up to its largest size. When the parent is smaller than
// the page's smallest size, the whole page is scaled down.
class ZORScreenPage final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnFrame() override;

 private:
  glm::vec2 smallest{1.0f};
  glm::vec2 largest{1.0f};
  glm::vec2 room{0.0f};  // the parent's size at the last fitting
};

}  // namespace ZOR
